namespace Tarnwick.Lobby;

/// <summary>A panel that rises from the bottom of the screen, with something to read and buttons.</summary>
public abstract class LobbySheet : View
{
    readonly Column sheet = new() { MaxSize = LobbyLooks.Readable, Spacing = 28 };

    protected LobbySheet(string name) : base(name)
    {
        Anchor = Anchor.Fill;
        Style = Panels.Curtain;
        Transition = Transition.Rise;
        Components = [new Uppermost()];
        Children = [sheet.AsSheet()];
    }

    /// <summary>The sheet's widgets from top to bottom.</summary>
    protected IEnumerable<Widget> Things
    {
        init
        {
            foreach (var thing in value) sheet.Add(thing);
        }
    }

    /// <summary>Creates the button that closes the sheet. Escape presses it, too.</summary>
    protected Button Close(string name, string text, ButtonStyle style, float grow = 0)
    {
        var close = new Button(text) { Name = name, Style = style, Grow = grow, Pressed = Hide };
        ClosedBy = close;
        return close;
    }

    protected static Label Title(string text = "") => new(text) { Style = Styles.Heading, Side = TextSide.Centre };
    protected static Label Text(TextStyle? style = null) => new() { Style = style ?? Styles.Body, Side = TextSide.Centre };
    protected static Label Text(string text) => new(text) { Style = Styles.Body, Side = TextSide.Centre };
}
