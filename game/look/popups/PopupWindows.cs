using Tarnwick.Look;

namespace Tarnwick.Look;

/// <summary>The windows in which a scene shows popups, one for each kind. Answers are wanted above a curtain; news leaves the table free.</summary>
public static class PopupWindows
{
    static readonly ButtonStyle[] answers = [Buttons.Primary, Buttons.Quiet];

    /// <summary>Those that every scene needs.</summary>
    public static PopupGroup[] Usual() => [Message(), List(), Notice(), Waiter()];

    /// <summary>Puts the windows of a scene above all else.</summary>
    public static Canvas Show(IEnumerable<PopupGroup> groups) => new("Popups") { Order = 20, Children = [.. groups.Select(static group => group.View)] };

    /// <summary>A message or a question.</summary>
    public static PopupGroup Message()
    {
        var (title, body, hint) = (Title(), Body(), Hint());
        var buttons = new Row { Spacing = 28, Wraps = true };
        return Curtained(new PopupGroup
        {
            groupName = PopupGroupName.Message, texts = [title, body], buttons = buttons, buttonStyles = answers, hint = hint,
        }, new Column { Style = Panels.Popup, Size = new(920, 0), Spacing = 36, Children = [title, Divider(), body, buttons, hint] });
    }

    /// <summary>What the store has to sell, with its price on the button.</summary>
    public static PopupGroup StoreProductPurchase()
    {
        var (title, body, hint) = (Title(), Body(), Hint());
        var icon = new Image { Size = new(0, 320) };
        var buttons = new Row { Spacing = 28 };
        return Curtained(new PopupGroup
        {
            groupName = PopupGroupName.StoreProductPurchase, texts = [title, body], images = [icon], buttons = buttons, buttonStyles = answers, hint = hint,
        }, new Column { Style = Panels.Popup, Size = new(860, 0), Spacing = 36, Children = [title, Divider(), icon, body, buttons, hint] });
    }

    /// <summary>Choices beside the place that was touched, headed by what they are about.</summary>
    public static PopupGroup List()
    {
        var title = new Label { Style = Styles.Caption, AsWritten = true, MaxLines = 1, Inset = new(20, 6) };
        var buttons = new Column { Spacing = 8 };
        var panel = new Column { Style = Panels.Card, Padding = new(28), Spacing = 12, Size = new(520, 0), Children = [title, buttons] };
        return Curtained(new PopupGroupList
        {
            groupName = PopupGroupName.ListBox, panelList = panel, texts = [title], buttons = buttons, buttonStyles = [Buttons.Bare],
        }, panel);
    }

    /// <summary>Something that stands until it is over.</summary>
    public static PopupGroup Notice()
    {
        var (title, body) = (Title(), Body());
        return Curtained(new PopupGroup { groupName = PopupGroupName.Notice, texts = [title, body] },
            new Column { Style = Panels.Popup, Size = new(920, 0), Spacing = 36, Children = [title, Divider(), body] });
    }

    public static PopupGroup Waiter()
    {
        var text = Body();
        return Curtained(new PopupGroup { groupName = PopupGroupName.Waiter, texts = [text] },
            new Column
            {
                Style = Panels.Card, MaxSize = new(700, 900), Spacing = 24, Across = Across.Centre,
                Children = [new Image("icons/hourglass") { Size = new(110), Tint = Palette.SaffronLight }, text],
            });
    }

    /// <summary>What the narrator says stands under the lamp, above everybody's head, and goes once it can have been read.</summary>
    public static PopupGroup Narration(PopupGroupName kind, string emblem, Colour colour)
    {
        var title = new Label { Style = Styles.Heading with { Colour = colour } };
        var body = new Label { Style = Styles.Body };
        var background = new Image(emblem) { Size = new(130) };
        var next = new Image("icons/next") { Size = new(60), Tint = colour };
        var figure = new Image { Size = new(0, 130) };
        return new View(kind.ToString())
        {
            Anchor = Anchor.TopCentre, Offset = new(0, 170), Size = new(980, 0), Transition = Transition.Rise with { From = new(0, -120) },
        }.With(new PopupGroupHasTimer { groupName = kind, texts = [title, body], images = [figure, background, next] },
            new Row
            {
                Anchor = Anchor.Fill, Style = Panels.Popup with { Tint = colour, Padding = new(64, 48) }, Spacing = 32,
                Children = [background, figure, new Column { Spacing = 4, Grow = 1, Children = [title, body] }, next],
            });
    }

    static PopupGroup Curtained(PopupGroup group, Widget window) =>
        new View(group.groupName.ToString()) { Anchor = Anchor.Fill, Style = Panels.Curtain, Transition = Transition.Pop }.With(group, window);

    static PopupGroup With(this View view, PopupGroup group, Widget window)
    {
        view.Add(group);
        view.Add(window);
        return group;
    }

    static Label Title() => new() { Style = Styles.Title with { Size = 60 }, Side = TextSide.Centre };
    static Label Body() => new() { Style = Styles.Body, Side = TextSide.Centre };
    static Image Divider() => new("ornament/divider") { Tint = Palette.Brass, Size = new(0, 40) };
    static Label Hint() => new("برای بستن لمس کن") { Style = Styles.Small, Side = TextSide.Centre };
}
