using System.Numerics;

namespace Tarnwick.Engine;

public sealed record ButtonStyle : PanelStyle
{
    public TextStyle Text { get; init; } = new(44, 700);

    /// <summary>The colour of a white icon.</summary>
    public Colour Icon { get; init; } = Colour.White;

    /// <summary>0 is a little higher than the text.</summary>
    public float IconSize { get; init; }

    /// <summary>For what a form is there for: Enter in its last text presses it.</summary>
    public bool IsMain { get; init; }
}

/// <summary>Something to press: a text, an icon at its right, or any other content in a row.</summary>
public class Button : Control<ButtonStyle>, IPressed, IClicked
{
    readonly Image icon = new() { Active = false };
    readonly Label label = new() { Side = TextSide.Centre };
    Tween? rising;
    float held;

    public Button(string text = "") : base(Theme.Now.Button)
    {
        Add(icon);
        Add(label);
        Along = Along.Centre;
        Spacing = 20;
        Text = text;
        Restyle();
    }

    /// <summary>Who is told of a press, in the order of adding: <c>=</c> replaces all, <c>+=</c> and <c>-=</c> add and remove one, null removes all.</summary>
    public Action? Pressed { get; set; }

    /// <summary>Told when a finger holds it down, and when it lets go.</summary>
    public Action<bool>? Held { get; set; }

    public string Text
    {
        get => label.Text;
        set
        {
            label.Text = value;
            label.Active = value.Length > 0;
        }
    }

    /// <summary>The name of a picture.</summary>
    public string? Icon
    {
        get => icon.Picture;
        set
        {
            icon.Picture = value;
            icon.Active = value is not null;
        }
    }

    public bool IconAbove { get => Upright; set => Upright = value; }

    /// <summary>Tells the listeners as if a finger had pressed it, even while none can.</summary>
    public void Press() => Pressed?.Invoke();

    protected override void Restyle()
    {
        label.Style = Style.Text;
        icon.Tint = Style.Icon;
        icon.Size = new(Style.IconSize > 0 ? Style.IconSize : Style.Text.Size * 1.25f);
    }

    void IClicked.OnClick(Pointer pointer)
    {
        if (!Interactable) return;
        Theme.Now.Pressed?.Invoke();
        Press();
        Get<IClicked>()?.OnClick(pointer);
    }

    // Down at once and up softly, so that the shortest tap is seen.

    void IPressed.OnPress(Pointer pointer)
    {
        if (!Interactable) return;
        rising?.Stop();
        Sink(1);
        Held?.Invoke(true);
    }

    void IPressed.OnRelease(Pointer pointer)
    {
        if (held <= 0) return;
        rising = this.Animate(nameof(held), held, 0, .15, Sink);
        Held?.Invoke(false);
    }

    void Sink(float depth)
    {
        held = depth;
        Changed();
    }

    protected override float Sunk => held * Style.Edge.Width;

    /// <summary>A thick button sinks into its edge, a flat one becomes a little smaller.</summary>
    protected override void Paint(Painter painter, Vector2 size)
    {
        var isThick = Style.Edge.Width > 0;
        painter.Push(new(0, Sunk), scale: held > 0 && !isThick ? new(1 - held * .05f) : null, pivot: size / 2);
        base.Paint(painter, size);
    }

    protected override void PaintOver(Painter painter, Vector2 size)
    {
        if (held > 0) painter.Box(Surface.Face(Style, size), Colour.Of(0, held * .16f), Surface.Rounding(Style, size));
        base.PaintOver(painter, size);
        painter.Pop();
    }
}
