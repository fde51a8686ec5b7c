namespace Tarnwick.Lobby;

/// <summary>Asks for one thing that the player types. It stays until that went well.</summary>
public abstract class FormSheet : LobbySheet
{
    readonly Button buttonConfirm, buttonClose;
    readonly OneAtATime turn = new();

    readonly Label explanation;

    protected readonly TextInput input;

    /// <summary>The text below the title.</summary>
    protected string Explanation { set => explanation.Text = value; }

    /// <param name="hint">What stands in the input while it is empty.</param>
    /// <param name="above">What helps with typing.</param>
    protected FormSheet(string name, string title, string text, string hint, string confirm, params Widget[] above) : base(name)
    {
        explanation = Text(text);
        input = new() { Name = $"{name} input", Placeholder = hint, Side = TextSide.Centre, Submitted = _ => Submit() };
        buttonConfirm = new(confirm) { Name = $"{name} confirm", Style = Buttons.Primary, Grow = 1, Pressed = Submit };
        ClosedBy = buttonClose = new("بی‌خیال") { Name = $"{name} close", Style = Buttons.Quiet, Grow = 1 };
        buttonClose.Pressed = () =>
        {
            Left();
            Hide();
        };
        Things =
        [
            Title(title), explanation, .. above, input, new Row { Spacing = 20, Across = Across.Stretch, Children = [buttonConfirm, buttonClose] },
        ];
    }

    /// <summary>Whether it went well. Whoever refuses tells the player why.</summary>
    protected abstract Task<bool> Confirmed(string typed);

    /// <summary>The player has closed the sheet without sending it.</summary>
    protected virtual void Left() { }

    void Submit() => turn.Do(Confirm).Detach(Name);

    async Task Confirm()
    {
        if (string.IsNullOrWhiteSpace(input.Text) || !await Confirmed(input.Text.Trim()) || IsDestroyed) return;
        input.Text = "";
        Hide();
    }
}
