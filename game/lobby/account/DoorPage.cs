namespace Tarnwick.Lobby;

/// <summary>A page of the sign-in. All pages lie on the same counter, so they change without an animation.</summary>
public class DoorPage : View
{
    public DoorPage(string name, params Widget[] things) : base(name)
    {
        Transition = new(0);
        if (things.Length > 0) Fill(things);
    }

    /// <summary>Arranges widgets in a column.</summary>
    protected void Fill(params Widget[] things) => Add(new Column { Anchor = Anchor.Fill, Spacing = 24, Children = things });

    protected static Label Title(string text) => new(text) { Style = Styles.Heading, Side = TextSide.Centre };
    protected static Label Hint(string text) => new(text) { Style = Styles.Body with { Colour = Palette.CreamMuted }, Side = TextSide.Centre };
    protected static Button Other(string name, string text) => new(text) { Name = name, Style = Buttons.Quiet, Grow = 1 };
    protected static Row Line(params Widget[] things) => new() { Spacing = 20, Across = Across.Stretch, Children = things };
}
