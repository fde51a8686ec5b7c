namespace Tarnwick.Framework;

/// <summary>The window of one kind of popup, and the places in it that a popup fills. It sits on the view that it shows.</summary>
public class PopupGroup : Component, IClicked
{
    Action? close;

    public required PopupGroupName groupName { get; init; }

    /// <summary>The title, the body, and whatever else a kind tells.</summary>
    public IReadOnlyList<Label> texts { get; init; } = [];
    public IReadOnlyList<Image> images { get; init; } = [];

    /// <summary>The panel for the buttons, and the styles of the first one, of the others, and of a first one that loses something.</summary>
    public Panel? buttons { get; init; }
    public ButtonStyle[] buttonStyles { get; init; } = [];

    /// <summary>Tells that a touch closes the popup, where there are no buttons to do so.</summary>
    public Widget? hint { get; init; }

    public IReadOnlyList<AudioSource> audioPlayers { get; init; } = [];
    public IReadOnlyList<VideoPlayer> videoPlayers { get; init; } = [];

    /// <summary>The data of the popup that is shown, for kinds that need more than texts.</summary>
    public CustomDynamicDataHandler? CustomDynamicDataHandler { get; set; }

    /// <summary>The popup that is shown and not answered yet.</summary>
    public BasePopupRequest? Request { get; private set; }

    public View View => (View)Object;

    /// <summary>Makes the window ready for a popup. Whatever it showed is over, with its data.</summary>
    public void Clear()
    {
        Hide();
        View.HideNow();
        CustomDynamicDataHandler = null;
        foreach (var player in audioPlayers) player.Clip = null;
        foreach (var player in videoPlayers) player.Clip = null;
        foreach (var place in texts.Concat<Widget>(images)) place.Active = false;
        // Removed at once: the next popup may be drawn in this frame.
        foreach (var button in buttons?.Children.ToArray() ?? []) button.DestroyNow();
        buttons?.Active = false;
        hint?.Active = false;
    }

    /// <param name="loses">Whether something is lost by it.</param>
    public void AddButton(string? text, Action pressed, string? icon = null, bool loses = false)
    {
        if (buttons is null) return;
        var style = buttonStyles[Math.Min(buttons.Children.Count > 0 ? 1 : loses ? 2 : 0, buttonStyles.Length - 1)];
        buttons.Add(new Button(ExtLocalizeInCodeSetting.GetText(text ?? "باشد")) { Style = style, Icon = icon, Grow = 1, Pressed = pressed });
        buttons.Active = true;
    }

    /// <summary>Shows what it was filled with. If it may be closed without an answer, a touch beside it does that.</summary>
    public void Show(BasePopupRequest request, Action? closing)
    {
        (Request, close, View.Escaped) = (request, closing, closing);
        hint?.Active = closing is not null && buttons is not { Active: true };
        View.Show();
        foreach (var player in audioPlayers) player.Play();
    }

    public void Hide()
    {
        var over = Request;
        (Request, close, View.Escaped) = (null, null, null);
        foreach (var player in audioPlayers) player.Stop();
        View.Hide();
        over?.Closed?.Invoke();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Request?.Closed?.Invoke();
    }

    /// <summary>Acts as if the player had touched the background.</summary>
    public void PressBackground() => close?.Invoke();

    void IClicked.OnClick(Pointer pointer)
    {
        // A touch on a text that is still coming shows all of it.
        if (texts.Any(static text => text.Get<LetterByLetterAppearAnim>()?.Finish() == true)) return;
        // Where nothing else can be answered, the popup itself may be touched too.
        if (pointer.Target == Object || buttons is not { Active: true }) PressBackground();
    }
}
