using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>A finger or mouse button from press to release. Positions are in pixels of the window.</summary>
public sealed class Pointer
{
    public required long Id { get; init; }
    public required Vector2 Start { get; init; }

    /// <summary>Keys that were held when it was pressed.</summary>
    public Modifiers Modifiers { get; init; }

    public Vector2 Position { get; internal set; }
    public Vector2 Delta { get; internal set; }

    /// <summary>The widget that was pressed; null if the press went through to the world.</summary>
    public Widget? Target { get; internal set; }

    /// <summary>Whether the pointer is still over the pressed widget.</summary>
    internal bool IsOver { get; set; } = true;

    /// <summary>The widget that is being dragged.</summary>
    public IDragged? Dragged { get; internal set; }
}

// Handlers for pointers, on a widget or one of its components. The closest one at or above the pressed widget gets the pointer.

public interface IPressed
{
    void OnPress(Pointer pointer);

    /// <summary>The finger has left the widget, or a drag has started. If the finger comes back without having been lifted, that is a new press.</summary>
    void OnRelease(Pointer pointer);
}

public interface IClicked
{
    void OnClick(Pointer pointer);
}

public interface IDragged
{
    /// <summary>Whether the widget follows a drag in this direction. Otherwise the widgets above it are asked.</summary>
    bool OnDragStart(Pointer pointer);
    void OnDrag(Pointer pointer);
    void OnDragEnd(Pointer pointer);
}

public interface IWheeled
{
    bool OnWheel(Pointer pointer, Vector2 steps);
}

/// <summary>Scrolls by Page Up, Page Down, Home and End while the mouse is over it.</summary>
public interface IPaged
{
    /// <summary>False if there is nothing more in this direction.</summary>
    bool OnPage(Key key);
}

/// <summary>Gets the keyboard while it has the focus.</summary>
public interface ITyped
{
    void OnFocus(bool has);
    void OnText(string text);

    /// <summary>Text that an input method is composing and hasn't entered yet.</summary>
    void OnCompose(string text, int caret);
    void OnKey(Key key, Modifiers modifiers);
}

public enum Key
{
    None, Enter, Escape, Backspace, Delete, Insert, Tab, Left, Right, Up, Down, Home, End, PageUp, PageDown, Space,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
}

[Flags]
public enum Modifiers { None = 0, Shift = 1, Control = 2, Alt = 4 }

/// <summary>Tells the player what a click would do: press a button, write in a text, or neither.</summary>
public enum MouseShape { Arrow, Hand, Caret }

/// <summary>Takes input from the window or a test, and passes it on.</summary>
public sealed class Input
{
    /// <summary>Seconds after a click in which another one at the same place can only repeat it. The player hasn't read yet what else lies there now.</summary>
    const double Unread = .3;

    readonly GameProcess process = GameProcess.Current;
    readonly Dictionary<long, Pointer> pointers = [];
    readonly HashSet<Key> held = [];
    readonly Dictionary<Key, long> pressed = [], released = [];
    Vector2? mouse;

    /// <summary>The last click: where and when it was, and what it called.</summary>
    (Vector2 At, double Time, object? Called) last = (default, double.NegativeInfinity, null);

    /// <summary>Every press and release, even those handled by a widget.</summary>
    public Signal<Pointer> Pressed { get; } = new();
    public Signal<Pointer> Released { get; } = new();

    /// <summary>A key was pressed that no text input has taken.</summary>
    public Signal<Key> KeyPressed { get; } = new();

    /// <summary>The same key was released.</summary>
    public Signal<Key> KeyReleased { get; } = new();

    public ITyped? Focus
    {
        get;
        set
        {
            if (field == value) return;
            var before = field;
            field = value;
            before?.OnFocus(false);
            value?.OnFocus(true);
        }
    }

    /// <summary>Where the player is typing; null without a focused text input.</summary>
    public Typing? Typing
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            TypingChanged.Raise(value);
        }
    }

    public Signal<Typing?> TypingChanged { get; } = new();

    public IEnumerable<Pointer> Pointers => pointers.Values;

    /// <summary>Whether the key was pressed since the last frame.</summary>
    public bool WentDown(Key key) => pressed.TryGetValue(key, out var frame) && frame >= process.Frame - 1;

    public bool IsHeld(Key key) => held.Contains(key);

    /// <summary>Whether the key was released since the last frame.</summary>
    public bool WentUp(Key key) => released.TryGetValue(key, out var frame) && frame >= process.Frame - 1;

    /// <summary>How far in pixels a finger can move and still tap.</summary>
    float TapTolerance => Math.Max(6, process.The<Screen>().Size.Y * 0.008f);

    public void Press(Vector2 at, long id = 0, Modifiers modifiers = Modifiers.None)
    {
        var pointer = new Pointer { Id = id, Start = at, Position = at, Target = Under(at), Modifiers = modifiers };
        pointers[id] = pointer;
        if (Focus is { } focus && Taker<ITyped>(pointer.Target) != focus) Focus = null;
        Taker<IPressed>(pointer.Target)?.OnPress(pointer);
        Pressed.Raise(pointer);
    }

    public void Move(Vector2 to, long id = 0)
    {
        if (id == 0) mouse = to;
        if (!pointers.TryGetValue(id, out var pointer)) return;
        pointer.Delta = to - pointer.Position;
        pointer.Position = to;
        if (pointer.Dragged is null && (to - pointer.Start).Length() > TapTolerance)
            foreach (var taker in Takers<IDragged>(pointer.Target))
                if (taker.OnDragStart(pointer))
                {
                    pointer.Dragged = taker;
                    Hover(pointer, false);
                    break;
                }
        if (pointer.Dragged is null && pointer.Target is { } target) Hover(pointer, target.IsUnder(to));
        pointer.Dragged?.OnDrag(pointer);
    }

    public void Release(Vector2 at, long id = 0)
    {
        if (pointers.TryGetValue(id, out var pointer) && at != pointer.Position) Move(at, id);
        Lift(id, clicks: true);
    }

    /// <summary>The system has taken the finger for a gesture of its own, so it clicks nothing.</summary>
    public void Cancel(long id) => Lift(id, clicks: false);

    void Lift(long id, bool clicks)
    {
        if (!pointers.Remove(id, out var pointer)) return;
        if (pointer.Dragged is { } dragged) dragged.OnDragEnd(pointer);
        else
        {
            Hover(pointer, false);
            if (clicks && pointer.Target is { IsDestroyed: false } target && target.IsUnder(pointer.Position)) Click(pointer);
        }
        Released.Raise(pointer);
    }

    /// <summary>
    /// Ignores the second click of a double one if the first has brought something else there: a question, the next line of a list, or what lay below a
    /// closed window.
    /// </summary>
    void Click(Pointer pointer)
    {
        if (Taker<IClicked>(pointer.Target) is not { } taker) return;
        // The same button may stand for something else by now.
        object called = taker is Button { Pressed: { } pressed } ? pressed : taker;
        var isSecond = process.Time < last.Time + Unread && (pointer.Position - last.At).Length() < 4 * TapTolerance;
        if (isSecond && !called.Equals(last.Called)) return;
        // A disappearing view ignores clicks, so the next one is the first that counts.
        if (pointer.Target is not View { State: ViewState.Hiding }) last = (pointer.Position, process.Time, called);
        taker.OnClick(pointer);
    }

    /// <summary>Press and release at one position.</summary>
    public void Tap(Vector2 at)
    {
        Press(at);
        Release(at);
    }

    /// <summary>The widget that a finger would hit at a position in the window.</summary>
    public Widget? Under(Vector2 at) =>
        process.The<Screen>().Canvases().Reverse().Select(canvas => canvas.Touched(at)).FirstOrDefault(static widget => widget is not null);

    public MouseShape ShapeAt(Vector2 at) => Taker<IClicked>(Under(at)) switch
    {
        IControl { Interactable: false } => MouseShape.Arrow,
        TextInput => MouseShape.Caret,
        // A click beside a popup closes it, but that is no button.
        null or View or Component { Object: View } => MouseShape.Arrow,
        _ => MouseShape.Hand,
    };

    /// <summary>Taps the middle of a widget, or whatever covers it there.</summary>
    public void TapOn(Widget widget)
    {
        widget.LayoutNow();
        if (widget.Canvas is { } canvas) Tap(canvas.ToScreen(widget.ReachOnCanvas.Centre));
    }

    public void Wheel(Vector2 at, Vector2 steps)
    {
        var pointer = new Pointer { Id = -1, Start = at, Position = at, Target = Under(at) };
        foreach (var taker in Takers<IWheeled>(pointer.Target))
            if (taker.OnWheel(pointer, steps)) break;
    }

    /// <summary>Scrolls what is under the mouse by a key.</summary>
    public void ScrollBy(Key key)
    {
        if (mouse is not { } at) return;
        foreach (var taker in Takers<IPaged>(Under(at)))
            if (taker.OnPage(key)) break;
    }

    public void KeyDown(Key key, Modifiers modifiers = Modifiers.None)
    {
        // Keys typed into a text aren't passed on to the game. Enter and Escape are meant for a message that has come up over it.
        if (Focus is { } focus && !(key is Key.Enter or Key.Escape && Uppermost()?.Covers(focus) == true)) focus.OnKey(key, modifiers);
        else if (!IsShortcut(key, modifiers) && held.Add(key))
        {
            pressed[key] = process.Frame;
            if (key is Key.Escape) Escape();
            else if (key is Key.Enter && Uppermost() is { } view) Form.Enter(view);
            else if (key is Key.PageUp or Key.PageDown or Key.Home or Key.End) ScrollBy(key);
            KeyPressed.Raise(key);
        }
    }

    /// <summary>Whether the system is meant, not the game: on a Mac, Command+M minimises the window.</summary>
    static bool IsShortcut(Key key, Modifiers modifiers) => key is >= Key.A and <= Key.Z && modifiers.HasFlag(Modifiers.Control);

    void Escape()
    {
        if (Uppermost() is { } view) view.Escaped?.Invoke();
        else process.The<Screen>().Canvases().LastOrDefault(static canvas => canvas.Escaped is not null)?.Escaped!();
    }

    View? Uppermost()
    {
        foreach (var canvas in process.The<Screen>().Canvases().Reverse())
            if (View.Uppermost(canvas) is { } view) return view;
        return null;
    }

    public void KeyUp(Key key)
    {
        if (!held.Remove(key)) return;
        released[key] = process.Frame;
        KeyReleased.Raise(key);
    }

    public void Type(string text) => Focus?.OnText(text);

    public void Compose(string text, int caret) => Focus?.OnCompose(text, caret);

    static void Hover(Pointer pointer, bool over)
    {
        if (pointer.IsOver == over || Taker<IPressed>(pointer.Target) is not { } taker) return;
        pointer.IsOver = over;
        if (over) taker.OnPress(pointer);
        else taker.OnRelease(pointer);
    }

    static T? Taker<T>(Widget? from) where T : class => Takers<T>(from).FirstOrDefault();

    static IEnumerable<T> Takers<T>(Widget? from) where T : class
    {
        for (SceneObject? at = from; at is not null; at = at.Parent)
        {
            if (at is T self) yield return self;
            if (at.Get<T>() is { } component) yield return component;
        }
    }
}
