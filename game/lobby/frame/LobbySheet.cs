namespace Tarnwick.Lobby;

/// <summary>Comes up from the foot of the screen, before whatever opened it: something to read, and what to do about it.</summary>
public abstract class LobbySheet : View
{
    protected LobbySheet(string name, params Widget[] things) : base(name)
    {
        (Anchor, Style, Transition) = (Anchor.Fill, Panels.Curtain, Transition.Rise);
        Components = [new Uppermost()];
        Children =
        [
            new Column
            {
                Anchor = Anchor.AcrossBottom, Inset = new(0, 0, 0, -64), MaxSize = LobbyLooks.Readable, Style = Panels.Sheet, Spacing = 28, Children = things,
            },
        ];
    }

    protected static Label Title(string text = "") => new(text) { Style = Styles.Heading, Side = TextSide.Centre };
    protected static Label Text(TextStyle? style = null) => new() { Style = style ?? Styles.Body, Side = TextSide.Centre };
}
