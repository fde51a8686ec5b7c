using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>One finger or mouse button from its press to its release. Places are pixels of the window.</summary>
public sealed class Pointer
{
    public required long Id { get; init; }
    public required Vector2 Start { get; init; }
    public Vector2 Position { get; internal set; }
    public Vector2 Delta { get; internal set; }

    /// <summary>The highest widget that was pressed; none when the press went through to the world.</summary>
    public Widget? Target { get; internal set; }

    /// <summary>Whether it still is where it pressed the target.</summary>
    internal bool IsOver { get; set; } = true;

    /// <summary>Who moves with the pointer since it was dragged.</summary>
    public IDragged? Dragged { get; internal set; }
}

// What a widget, or a component on one, does with a pointer. The nearest taker at or above the pressed widget gets it.

public interface IPressed
{
    void OnPress(Pointer pointer);

    /// <summary>The finger has left, or a drag has taken it over. When it comes back without having been lifted, that is a press again.</summary>
    void OnRelease(Pointer pointer);
}

public interface IClicked
{
    void OnClick(Pointer pointer);
}

public interface IDragged
{
    /// <summary>Whether it follows a drag that begins like this one; if not, whoever lies above it is asked.</summary>
    bool OnDragStart(Pointer pointer);
    void OnDrag(Pointer pointer);
    void OnDragEnd(Pointer pointer);
}

public interface IWheeled
{
    bool OnWheel(Pointer pointer, Vector2 steps);
}

/// <summary>Who gets the keyboard while it has the focus.</summary>
public interface ITyped
{
    void OnFocus(bool has);
    void OnText(string text);

    /// <summary>What an input method has composed so far and not yet entered.</summary>
    void OnCompose(string text, int caret);
    void OnKey(Key key, Modifiers modifiers);
}

public enum Key
{
    None, Enter, Escape, Backspace, Delete, Tab, Left, Right, Up, Down, Home, End, PageUp, PageDown, Space,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
}

[Flags]
public enum Modifiers { None = 0, Shift = 1, Control = 2, Alt = 4 }

/// <summary>What the player does, from the window or from a test, handed to whoever it concerns.</summary>
public sealed class Input
{
    readonly GameProcess process = GameProcess.Current;
    readonly Dictionary<long, Pointer> pointers = [];
    readonly HashSet<Key> held = [];
    readonly Dictionary<Key, long> pressed = [];

    /// <summary>Every press and release, also those that a widget takes.</summary>
    public Signal<Pointer> Pressed { get; } = new();
    public Signal<Pointer> Released { get; } = new();

    /// <summary>A key went down that no text took.</summary>
    public Signal<Key> KeyPressed { get; } = new();

    /// <summary>A key that had gone down so came up again.</summary>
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

    /// <summary>Where the player types now; nowhere, if no text has the focus.</summary>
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

    public bool IsHeld(Key key) => held.Contains(key);

    /// <summary>Whether the key went down since the last frame.</summary>
    public bool WentDown(Key key) => pressed.TryGetValue(key, out var frame) && frame >= process.Frame - 1;

    /// <summary>How far a finger may stray and still tap.</summary>
    float Slack => Math.Max(6, process.The<Screen>().Size.Y * 0.008f);

    public void Press(Vector2 at, long id = 0)
    {
        var pointer = new Pointer { Id = id, Start = at, Position = at, Target = Under(at) };
        pointers[id] = pointer;
        if (Focus is { } focus && Taker<ITyped>(pointer.Target) != focus) Focus = null;
        Taker<IPressed>(pointer.Target)?.OnPress(pointer);
        Pressed.Raise(pointer);
    }

    public void Move(Vector2 to, long id = 0)
    {
        if (!pointers.TryGetValue(id, out var pointer)) return;
        pointer.Delta = to - pointer.Position;
        pointer.Position = to;
        if (pointer.Dragged is null && (to - pointer.Start).Length() > Slack)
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
        if (!pointers.TryGetValue(id, out var pointer)) return;
        if (at != pointer.Position) Move(at, id);
        pointers.Remove(id);
        if (pointer.Dragged is { } dragged) dragged.OnDragEnd(pointer);
        else
        {
            Hover(pointer, false);
            if (pointer.Target is { IsDestroyed: false } target && target.IsUnder(at)) Taker<IClicked>(target)?.OnClick(pointer);
        }
        Released.Raise(pointer);
    }

    /// <summary>A whole tap: press and release at one place.</summary>
    public void Tap(Vector2 at)
    {
        Press(at);
        Release(at);
    }

    /// <summary>What a finger meets at a place in the window.</summary>
    public Widget? Under(Vector2 at) =>
        process.The<Screen>().Canvases().Reverse().Select(canvas => canvas.Touched(at)).FirstOrDefault(static widget => widget is not null);

    /// <summary>Taps the middle of a widget, and with it whatever lies above it there.</summary>
    public void TapOn(Widget widget)
    {
        widget.LayoutNow();
        if (widget.Canvas is { } canvas) Tap(canvas.ToScreen(widget.OnCanvas.Centre));
    }

    public void Wheel(Vector2 at, Vector2 steps)
    {
        var pointer = new Pointer { Id = -1, Start = at, Position = at, Target = Under(at) };
        foreach (var taker in Takers<IWheeled>(pointer.Target))
            if (taker.OnWheel(pointer, steps)) break;
    }

    public void KeyDown(Key key, Modifiers modifiers = Modifiers.None)
    {
        // What is typed into a text is no command to the rest of the game.
        if (Focus is { } focus) focus.OnKey(key, modifiers);
        else if (held.Add(key))
        {
            pressed[key] = process.Frame;
            if (key is Key.Escape) Uppermost()?.Escaped?.Invoke();
            KeyPressed.Raise(key);
        }
    }

    View? Uppermost()
    {
        foreach (var canvas in process.The<Screen>().Canvases().Reverse())
            if (View.Uppermost(canvas) is { } view) return view;
        return null;
    }

    public void KeyUp(Key key)
    {
        if (held.Remove(key)) KeyReleased.Raise(key);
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
