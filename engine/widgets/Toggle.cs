using System.Numerics;

namespace Tarnwick.Engine;

public enum ToggleKind { Switch, Check }

public sealed record ToggleStyle : PanelStyle
{
    public Colour On { get; init; }
    public Colour Off { get; init; }

    public Colour Knob { get; init; } = Colour.White;
    public Colour CheckMark { get; init; } = Colour.White;
    public TextStyle Text { get; init; } = new();
}

/// <summary>An on-off control: a switch after its text, or a check box before it.</summary>
public class Toggle : Control<ToggleStyle>, IClicked
{
    readonly Label label = new();
    readonly Sign sign;

    public Toggle(string text = "", ToggleKind kind = ToggleKind.Switch) : base(Theme.Now.Toggle)
    {
        sign = new(this, kind);
        Children = kind is ToggleKind.Switch ? [label, sign] : [sign, label];
        Spacing = 24;
        Text = text;
        Restyle();
    }

    public string Text
    {
        get => label.Text;
        set
        {
            label.Text = value;
            label.Active = value.Length > 0;
            label.Grow = value.Length > 0 ? 1 : 0;
        }
    }

    public bool IsOn
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            sign.Slide(value ? 1 : 0);
            Changed?.Invoke(value);
        }
    }

    /// <summary>Called after every change, even by code.</summary>
    public new Action<bool>? Changed { get; set; }

    protected override void Restyle() => label.Style = Style.Text;

    void IClicked.OnClick(Pointer pointer)
    {
        if (Interactable) IsOn = !IsOn;
    }

    sealed class Sign : Widget
    {
        readonly Toggle toggle;
        readonly ToggleKind kind;
        float on;

        public Sign(Toggle toggle, ToggleKind kind)
        {
            (this.toggle, this.kind) = (toggle, kind);
            Size = kind is ToggleKind.Switch ? new(104, 60) : new(60, 60);
        }

        public void Slide(float to) => this.Animate(nameof(on), on, to, .16, now =>
        {
            on = now;
            Changed();
        });

        protected override void Paint(Painter painter, Vector2 size)
        {
            var style = toggle.Style;
            var rect = new Rect(Vector2.Zero, size);
            if (kind is ToggleKind.Switch)
            {
                painter.Box(rect, Colour.Mix(style.Off, style.On, on), size.Y / 2);
                // The knob is on the left when switched on, where a line of text ends.
                var knob = new Vector2(size.Y - 12);
                painter.Box(new(float.Lerp(size.X - 6 - knob.X, 6, on), 6, knob.X, knob.Y), style.Knob, knob.X / 2);
                return;
            }
            painter.Box(rect, style.On.Fade(on), 16);
            painter.Outline(rect, Colour.Mix(style.Off, style.On, on), 5, 16);
            if (on > 0) Surface.Stroke(painter, style.CheckMark.Fade(on), 7, new(16, 31), new(26, 42), new(45, 20));
        }
    }
}
