namespace Tarnwick.Engine;

public sealed record TextInputStyle : PanelStyle
{
    public TextStyle Text { get; init; } = new();
    public Colour Caret { get; init; } = Colour.White;
    public Colour Selection { get; init; }

    /// <summary>The border while the input has the focus.</summary>
    public Border Focus { get; init; }
}
