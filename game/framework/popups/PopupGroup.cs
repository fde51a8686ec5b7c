namespace Tarnwick.Framework;

/// <summary>The window for one kind of popup, with the widgets that a popup fills. It belongs to the view that it shows.</summary>
public class PopupGroup : Component, IClicked
{
    Action? close;

    public required PopupGroupName groupName { get; init; }

    /// <summary>Title, body, and further texts of this kind.</summary>
    public IReadOnlyList<Label> texts { get; init; } = [];
    public IReadOnlyList<Image> images { get; init; } = [];

    /// <summary>The panel for buttons, and styles for the first one, for the others, and for a first one that loses something.</summary>
    public Panel? buttons { get; init; }
    public ButtonStyle[] buttonStyles { get; init; } = [];

    /// <summary>Shown if a touch closes the popup, because it has no buttons.</summary>
    public Widget? hint { get; init; }

    public IReadOnlyList<AudioSource> audioPlayers { get; init; } = [];
    public IReadOnlyList<VideoPlayer> videoPlayers { get; init; } = [];

    /// <summary>Further data of the present popup, for kinds that need more than texts.</summary>
    public CustomDynamicDataHandler? CustomDynamicDataHandler { get; set; }

    /// <summary>The present popup, until it is answered.</summary>
    public BasePopupRequest? Request { get; private set; }

    public View View => (View)Object;

    /// <summary>Empties the window for the next popup.</summary>
    public void Clear()
    {
        Hide();
        View.HideNow();
        CustomDynamicDataHandler = null;
        foreach (var player in audioPlayers) player.Clip = null;
        foreach (var player in videoPlayers) player.Clip = null;
        foreach (var place in texts.Concat<Widget>(images)) place.Active = false;
        // Removed at once, because the next popup may be drawn in this frame.
        foreach (var button in buttons?.Children.ToArray() ?? []) button.DestroyNow();
        buttons?.Active = false;
        hint?.Active = false;
    }

    /// <param name="loses">Whether the player loses something by it.</param>
    /// <param name="closes">Whether it does nothing but close the popup.</param>
    /// <param name="byHand">Whether Enter doesn't press it.</param>
    public void AddButton(string? text, Action pressed, string? icon = null, bool loses = false, bool closes = false, bool byHand = false)
    {
        if (buttons is null) return;
        var isFirst = buttons.Children.Count == 0;
        var style = buttonStyles[Math.Min(closes || !isFirst ? 1 : loses ? 2 : 0, buttonStyles.Length - 1)];
        style = style with { IsMain = isFirst && !byHand && (style.IsMain || closes) };
        buttons.Add(new Button(ExtLocalizeInCodeSetting.GetText(text ?? "باشد")) { Style = style, Icon = icon, Grow = 1, Pressed = pressed });
        buttons.Active = true;
    }

    /// <summary>Shows the filled window. If it can be closed without an answer, a touch beside it does so.</summary>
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
        if (View.IsUnread) return;
        // A touch while letters are still appearing shows the whole text.
        if (texts.Any(static text => text.Get<LetterByLetterAppearAnim>()?.Finish() == true)) return;
        // Without buttons, a touch on the popup itself closes it, too.
        if (pointer.Target == Object || buttons is not { Active: true }) PressBackground();
    }
}
