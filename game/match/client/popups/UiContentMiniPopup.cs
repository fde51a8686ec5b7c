using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>A small bubble that points at something. It closes after a while, or when touched.</summary>
public sealed class UiContentMiniPopup : View, IClicked
{
    const float TailHeight = 34;

    static readonly TextStyle words = Styles.Body with { Weight = 700, Colour = Palette.Indigo };

    readonly Vector2 at;
    readonly bool isBelow;
    readonly Image tail = new("ui/speech-tail") { Size = new(40, TailHeight), Anchor = Anchor.BottomCentre, Tint = Palette.Cream };

    /// <param name="at">The position that it points at, relative to the middle of the canvas.</param>
    /// <param name="isOver">Whether it can close early.</param>
    /// <param name="isBelow">Whether it hangs below the position.</param>
    public UiContentMiniPopup(PopupMessage message, Vector2 at, double seconds, Func<bool>? isOver = null, bool isBelow = false) : base("Mini popup")
    {
        (this.at, this.isBelow) = (at, isBelow);
        Anchor = Anchor.Centre;
        Pivot = new(.5f, isBelow ? 0 : 1);
        if (isBelow) (tail.Anchor, tail.Scale) = (Anchor.TopCentre, new(1, -1, 1));
        Transition = Transition.Pop;
        Children =
        [
            new Column
            {
                Style = new() { Fill = Palette.Cream, Radius = 36, Padding = new(36, 22) }, MaxSize = new(760, 600), Across = Across.Centre, Spacing = 10,
                Inset = isBelow ? new(0, TailHeight - 2, 0, 0) : new(0, 0, 0, TailHeight - 2),
                Children =
                [
                    .. message.images.Select(static image => new Image(image.Path) { Size = new(90), Tint = Palette.Indigo }),
                    .. message.texts.Select(static text => new Label(text.GetText()) { Style = words, Side = TextSide.Centre }),
                ],
            },
            tail,
        ];
        Components = [new Timeout(seconds, isOver)];
    }

    /// <summary>The position just above a widget, on any canvas.</summary>
    public static Vector2 Above(Widget widget, Canvas canvas) => At(widget, canvas, static place => place.Y);

    /// <summary>The position just below a widget, on any canvas.</summary>
    public static Vector2 Below(Widget widget, Canvas canvas) => At(widget, canvas, static place => place.Bottom);

    static Vector2 At(Widget widget, Canvas canvas, Func<Rect, float> height)
    {
        widget.LayoutNow();
        var place = widget.OnCanvas;
        return canvas.FromScreen(widget.Canvas!.ToScreen(new(place.Centre.X, height(place)))) - canvas.Room / 2;
    }

    /// <summary>The part of the canvas that it covers, once it is placed. Its tail hides nothing.</summary>
    public Rect Covered { get; private set; }

    /// <summary>Places the bubble at its point and as close to the middle as possible, where the table is empty.</summary>
    public void Place(Canvas canvas)
    {
        const float corner = 60, margin = 20;
        var end = canvas.Room.X / 2;
        if (GameProcess.Current.The<Screen>().IsWide && at.X > end - Frame.Side)
        {
            // The players sit beside the panels.
            ((Column)Children[0]).MaxSize = new(Frame.Side - 2 * margin, 600);
            var half = Measure(canvas.Room).X / 2;
            Offset = at with { X = Math.Clamp(at.X, end - Frame.Side + margin + half, end - margin - half) };
        }
        else
        {
            var reach = Math.Max(0, Measure(canvas.Room).X / 2 - corner);
            Offset = at with { X = at.X - Math.Clamp(at.X, -reach, reach) };
        }
        tail.Offset = new(at.X - Offset.X, 0);
        var size = Measure(canvas.Room);
        // A long text would end below the screen.
        if (isBelow) Offset = Offset with { Y = Math.Min(Offset.Y, canvas.Room.Y / 2 - size.Y) };
        Covered = new(canvas.Room / 2 + Offset - new Vector2(size.X / 2, isBelow ? -TailHeight : size.Y), size with { Y = size.Y - TailHeight });
    }

    void IClicked.OnClick(Pointer pointer) => Close().Detach(this);

    public async Task Close()
    {
        if (IsHidden) return;
        Hide();
        await Settled;
        Destroy();
    }

    sealed class Timeout(double seconds, Func<bool>? isOver) : Component
    {
        protected override void OnEnabled() => Run(async me =>
        {
            var end = Process.Time + seconds;
            await me.Until(() => Process.Time >= end || isOver?.Invoke() == true);
            await ((UiContentMiniPopup)Object).Close();
        });
    }
}
