namespace Tarnwick.Lobby;

/// <summary>Asks for a single text. Stays open until it was accepted.</summary>
public abstract class FormSheet : LobbySheet
{
    readonly Button buttonConfirm, buttonClose;
    readonly OneAtATime turn = new();

    readonly Label explanation;

    protected readonly TextInput input;

    /// <summary>The text below the title.</summary>
    protected string Explanation { set => explanation.Text = value; }

    /// <param name="hint">Shown in the input while it is empty.</param>
    /// <param name="above">Widgets above the input, to help with typing.</param>
    protected FormSheet(string name, string title, string text, string hint, string confirm, params Widget[] above) : base(name)
    {
        explanation = Text(text);
        input = new()
        {
            Name = $"{name} input", Placeholder = hint, Side = TextSide.Centre, Submitted = _ => Submit(), Escaped = () => Escaped?.Invoke(),
        };
        buttonConfirm = new(confirm) { Name = $"{name} confirm", Style = Buttons.Primary, Grow = 1, Pressed = Submit };
        ClosedBy = buttonClose = new("بی‌خیال") { Name = $"{name} close", Style = Buttons.Quiet, Grow = 1 };
        buttonClose.Pressed = () =>
        {
            Cancelled();
            Hide();
        };
        Things =
        [
            Title(title), explanation, .. above, input, new Row { Spacing = 20, Across = Across.Stretch, Children = [buttonConfirm, buttonClose] },
        ];
        Add(new Ready(input));
    }

    /// <summary>Handles the text; false if it was refused, after telling the player why.</summary>
    protected abstract Task<bool> Confirmed(string typed);

    /// <summary>Called when the player closes the sheet without an answer.</summary>
    protected virtual void Cancelled() { }

    void Submit() => turn.Do(Confirm).Detach(Name);

    async Task Confirm()
    {
        if (string.IsNullOrWhiteSpace(input.Text) || !await Confirmed(input.Text.Trim()) || IsDestroyed) return;
        input.Text = "";
        Hide();
    }

    /// <summary>Lets the player type as soon as the sheet opens.</summary>
    sealed class Ready(TextInput input) : Component
    {
        protected override void OnEnabled() => input.Focus();
    }
}
