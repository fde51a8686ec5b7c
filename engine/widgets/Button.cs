using System.Numerics;

namespace Tarnwick.Engine;

public sealed record ButtonStyle : PanelStyle
{
    public TextStyle Text { get; init; } = new(44, 700);

    /// <summary>Colour for white icons.</summary>
    public Colour Icon { get; init; } = Colour.White;

    /// <summary>0 for slightly more than the text's height.</summary>
    public float IconSize { get; init; }

    /// <summary>The main button of a view: Enter presses it, in a form after the last text input. Not for what costs the player something.</summary>
    public bool IsMain { get; init; }
}

/// <summary>A button with a text, an icon to its right, or any other content in a row.</summary>
public class Button : Control<ButtonStyle>, IPressed, IClicked
{
    readonly Image icon = new() { Active = false };
    readonly Label label = new() { Side = TextSide.Centre };
    Tween? rising;
    float pressDepth;

    public Button(string text = "") : base(Theme.Now.Button)
    {
        Add(icon);
        Add(label);
        Along = Along.Centre;
        Spacing = 20;
        Text = text;
        Restyle();
    }

    /// <summary>
    /// Called when the button is pressed, in the order of adding. <c>=</c> replaces all listeners, <c>+=</c> and <c>-=</c> add and remove one, null removes
    /// all.
    /// </summary>
    public Action? Pressed { get; set; }

    /// <summary>Called with true when a finger holds the button down, and with false when it lets go.</summary>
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

    /// <summary>The icon's picture, by name.</summary>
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

    /// <summary>Calls the listeners as if the button had been pressed, even if it is disabled.</summary>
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

    // Sinks at once and rises gradually, so that even a short tap is visible.

    void IPressed.OnPress(Pointer pointer)
    {
        if (!Interactable) return;
        rising?.Stop();
        Sink(1);
        Held?.Invoke(true);
    }

    void IPressed.OnRelease(Pointer pointer)
    {
        if (pressDepth <= 0) return;
        rising = this.Animate(nameof(pressDepth), pressDepth, 0, .15, Sink);
        Held?.Invoke(false);
    }

    void Sink(float depth)
    {
        pressDepth = depth;
        Changed();
    }

    protected override float Sunk => pressDepth * Style.Edge.Width;

    /// <summary>A thick button sinks into its edge; a flat one gets slightly smaller.</summary>
    protected override void Paint(Painter painter, Vector2 size)
    {
        var isThick = Style.Edge.Width > 0;
        painter.Push(new(0, Sunk), scale: pressDepth > 0 && !isThick ? new(1 - pressDepth * .05f) : null, pivot: size / 2);
        base.Paint(painter, size);
    }

    protected override void PaintOver(Painter painter, Vector2 size)
    {
        if (pressDepth > 0) painter.Box(Surface.Face(Style, size), Colour.Of(0, pressDepth * .16f), Surface.Rounding(Style, size));
        base.PaintOver(painter, size);
        painter.Pop();
    }
}
