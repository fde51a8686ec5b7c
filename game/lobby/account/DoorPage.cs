namespace Tarnwick.Lobby;

/// <summary>A page of the door. All lie on one counter, so pages change without a movement.</summary>
public class DoorPage : View
{
    public DoorPage(string name, params Widget[] things) : base(name)
    {
        Transition = new(0);
        if (things.Length > 0) Fill(things);
    }

    /// <summary>Puts things below each other.</summary>
    protected void Fill(params Widget[] things) => Add(new Column { Anchor = Anchor.Fill, Spacing = 24, Children = things });

    protected static Label Title(string text) => new(text) { Style = Styles.Heading, Side = TextSide.Centre };
    protected static Label Hint(string text) => new(text) { Style = Styles.Body with { Colour = Palette.CreamMuted }, Side = TextSide.Centre };
    protected static Button Other(string name, string text) => new(text) { Name = name, Style = Buttons.Quiet, Grow = 1 };
    protected static Row Line(params Widget[] things) => new() { Spacing = 20, Across = Across.Stretch, Children = things };
}
