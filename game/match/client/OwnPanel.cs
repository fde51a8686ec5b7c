namespace Tarnwick.Match.Client;

/// <summary>A card at the foot of the screen with what the player can do now. It must not cover the names of the two nearest seats.</summary>
public abstract class OwnPanel : Column
{
    protected OwnPanel(string name) : base(name)
    {
        Style = Panels.Card;
        Padding = new(40, 20);
        Spacing = 8;
        Across = Across.Stretch;
    }

    /// <summary>A text with the buttons that answer it: beside it on a phone, where height is scarce, else below it.</summary>
    protected static Row InOneRow(Widget text, params Button[] buttons) =>
        new Row { Spacing = 16, Children = [text, .. buttons] }.Shaped(static (row, isWide) =>
            (row.Upright, row.Across) = (isWide, isWide ? Across.Stretch : Across.Centre));

    /// <summary>A button that leaves room for the text beside it.</summary>
    protected static ButtonStyle Beside(ButtonStyle style) => style with { Padding = new(28, 18), Text = style.Text with { Size = 40 } };
}
