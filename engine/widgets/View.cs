using System.Numerics;

namespace Tarnwick.Engine;

public enum ViewState { Hidden, Showing, Visible, Hiding }

/// <summary>How a view appears: it fades in, and moves from another position or size. It disappears in the same way, slightly faster.</summary>
public sealed record Transition(double Seconds)
{
    public static readonly Transition
        Fade = new(.22),
        Rise = new(.28) { From = new(0, 140) },
        Pop = new(.26) { Scale = .86f, Ease = Engine.Ease.Back };

    public Vector2 From { get; init; }
    public float Scale { get; init; } = 1;
    public Func<float, float> Ease { get; init; } = Engine.Ease.Out;
}

/// <summary>
/// A panel that appears and disappears. Its object is active from the start of showing to the end of hiding. A view that fills its parent only fades, while its
/// contents move.
/// </summary>
public class View : Panel
{
    Tween? moving;
    TaskCompletionSource? settled;
    float shown;

    public View(string name = "") : base(name) => Active = false;

    public Transition Transition { get; set; } = Transition.Fade;

    /// <summary>Called when Escape is pressed and no other view is above this one. Set it if the player may close the view.</summary>
    public Action? Escaped { get; set; }

    /// <summary>Lets Escape press one of the view's buttons, if a finger could.</summary>
    public Button? ClosedBy
    {
        internal get;
        set
        {
            field = value;
            Escaped = () =>
            {
                if (value is { IsActive: true, Interactable: true }) value.Press();
            };
        }
    }

    /// <summary>Called when it is to be shown although it is visible: others may cover it.</summary>
    public Action? ShownAgain { get; set; }

    /// <summary>Whether it also ignores touches while it appears, so that the second one of a double tap doesn't answer a question unread.</summary>
    public bool IgnoresEarlyTouches { get; init; }

    /// <summary>Whether the player can't have read it yet, so that nothing he does is meant as an answer.</summary>
    public bool IsUnread => IgnoresEarlyTouches && State is ViewState.Showing;

    public ViewState State { get; private set; }

    /// <summary>True from the start of showing to the start of hiding. Set it on a view that is visible from the beginning.</summary>
    public bool IsVisible
    {
        get => State is ViewState.Showing or ViewState.Visible;
        init
        {
            if (value) ShowNow();
        }
    }

    /// <summary>True from the start of hiding to the start of showing.</summary>
    public bool IsHidden => !IsVisible;

    /// <summary>Completed when the view is neither appearing nor disappearing.</summary>
    public Task Settled => State is ViewState.Showing or ViewState.Hiding ? (settled ??= new()).Task : Task.CompletedTask;

    public void Show()
    {
        if (IsVisible)
        {
            ShownAgain?.Invoke();
            return;
        }
        var from = shown;
        // Components that start when the view is switched on must start again, even if it hadn't fully disappeared.
        if (State is ViewState.Hiding) HideNow();
        if (IsVisible) return;
        State = ViewState.Showing;
        Active = true;
        Move(from, 1, ViewState.Visible).Detach(this);
    }

    public void Hide()
    {
        if (IsHidden) return;
        State = ViewState.Hiding;
        Move(shown, 0, ViewState.Hidden).Detach(this);
    }

    public void HideNow() => Arrive(ViewState.Hidden);

    public void ShowNow()
    {
        Active = true;
        Arrive(ViewState.Visible);
    }

    async Task Move(float from, float to, ViewState end)
    {
        var (seconds, ease) = to > 0 ? (Transition.Seconds, Transition.Ease) : (Transition.Seconds * .7, Ease.InOut);
        if (seconds == 0)
        {
            Arrive(end);
            return;
        }
        moving = this.Animate(nameof(shown), from, to, seconds, now =>
        {
            shown = now;
            Changed();
        }, ease);
        if (await moving.End) Arrive(end);
    }

    void Arrive(ViewState end)
    {
        moving?.Stop();
        State = end;
        shown = end is ViewState.Visible ? 1 : 0;
        if (end is ViewState.Hidden) Active = false;
        var waiting = settled;
        settled = null;
        waiting?.SetResult();
    }

    /// <summary>Switching the object off hides the view; switching it on doesn't show it.</summary>
    protected override void Regrouped()
    {
        if (!Active && State is not ViewState.Hidden) HideNow();
        base.Regrouped();
    }

    protected override bool IsSeen => base.IsSeen && State is not ViewState.Hidden;

    /// <summary>While it disappears, the view still blocks touches for what is below, but ignores them.</summary>
    internal override Widget? At(Vector2 point) =>
        (State is ViewState.Hiding || IsUnread) && base.At(point) is not null ? this : base.At(point);

    /// <summary>The highest view for which Escape matters here and below: one that it closes, or that covers everything behind it.</summary>
    internal static View? Uppermost(SceneObject at)
    {
        if (!at.Active || at is View { IsHidden: true }) return null;
        for (var i = at.Children.Count - 1; i >= 0; i--)
            if (Uppermost(at.Children[i]) is { } above) return above;
        return at is View view && (view.Escaped is not null || view is { IsCurtain: true, TouchPasses: false }) ? view : null;
    }

    bool IsCurtain => Anchor == Anchor.Fill && Inset == default;

    /// <summary>Whether the view lies over a text that is being typed.</summary>
    internal bool Covers(ITyped text) => IsCurtain && !TouchPasses && !Below<TextInput>().Contains(text);

    protected override void Paint(Painter painter, Vector2 size)
    {
        painter.PushFaded(shown);
        if (!IsCurtain) PushMoved(painter, size);
        base.Paint(painter, size);
        if (IsCurtain) PushMoved(painter, size);
    }

    protected override void PaintOver(Painter painter, Vector2 size)
    {
        if (IsCurtain) painter.Pop();
        base.PaintOver(painter, size);
        if (!IsCurtain) painter.Pop();
        painter.Pop();
    }

    void PushMoved(Painter painter, Vector2 size) => painter.Push(
        Transition.From * (1 - shown), scale: shown == 1 ? null : new(float.Lerp(Transition.Scale, 1, shown)), pivot: size / 2);
}
