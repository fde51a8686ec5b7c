using System.Numerics;
using SkiaSharp;
using Topten.RichTextKit;

namespace Tarnwick.Engine;

public enum TextSide { Start, Centre, End }

/// <summary>How a text looks. Sizes are units of the canvas.</summary>
public sealed record TextStyle(float Size = 44, int Weight = 400, Colour? Colour = null)
{
    public float LineHeight { get; init; } = 1.15f;
}

/// <summary>A text as people read it here: from right to left, with Eastern Arabic digits.</summary>
public class Label(string text = "") : Widget
{
    TextBlock? block;

    public string Text { get; set { field = value; Rewritten(); } } = text;
    public TextStyle Style { get; set { field = value; Rewritten(); } } = new();
    public TextSide Side { get; set { field = value; Rewritten(); } } = TextSide.Start;

    void Rewritten()
    {
        block = null;
        Relayout();
    }

    TextBlock Laid(float width)
    {
        if (block is null)
        {
            block = new TextBlock { FontMapper = GameProcess.Current.The<Fonts>(), BaseDirection = TextDirection.RTL };
            block.AddText(Text, new Style
            {
                FontSize = Style.Size,
                FontWeight = Style.Weight,
                LineHeight = Style.LineHeight,
                TextColor = (Style.Colour ?? Colour.White).ToSk(),
            });
        }
        block.MaxWidth = float.IsFinite(width) ? width : null;
        block.Alignment = Side switch { TextSide.Start => TextAlignment.Right, TextSide.End => TextAlignment.Left, _ => TextAlignment.Center };
        return block;
    }

    protected override Vector2 MeasureContent(Vector2 room)
    {
        var laid = Laid(room.X);
        return new(MathF.Ceiling(laid.MeasuredWidth), laid.MeasuredHeight);
    }

    protected override void Paint(Painter painter, Vector2 size) =>
        Laid(size.X).Paint(painter.Canvas, new SKPoint(0, (size.Y - Laid(size.X).MeasuredHeight) / 2));
}
