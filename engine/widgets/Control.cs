using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>A widget for user input, whatever its style.</summary>
interface IControl
{
    bool Interactable { get; }
}

/// <summary>A widget for user input. Its style describes a surface and whatever the kind of control adds.</summary>
public abstract class Control<TStyle>(TStyle style) : Row, IControl where TStyle : PanelStyle
{
    public new TStyle Style
    {
        get;
        set
        {
            field = value;
            Restyle();
            Relayout();
        }
    } = style;

    /// <summary>Whether the control can be used. Otherwise it looks faded.</summary>
    public bool Interactable { get; set { field = value; Changed(); } } = true;

    protected sealed override PanelStyle Look => Style;
    protected override bool IsSolid => true;
    protected override float Fingertip => 88;

    /// <summary>Passes the style on to the control's parts.</summary>
    protected abstract void Restyle();

    protected override void Paint(Painter painter, Vector2 size)
    {
        if (Interactable) painter.Push(Vector2.Zero);
        else painter.PushDisabled(new Rect(Vector2.Zero, size).Less(new Edges(-Style.Shadow.Blur - Style.Shadow.Drop - 24)));
        base.Paint(painter, size);
    }

    protected override void PaintOver(Painter painter, Vector2 size)
    {
        base.PaintOver(painter, size);
        painter.Pop();
    }
}
