namespace Tarnwick.Engine;

/// <summary>An event that calls its listeners at once, in the order of binding. Listeners can be added and removed while it is raised.</summary>
public class Signal<T>
{
    Action<T>[] listeners = [];

    public bool IsBound => listeners.Length > 0;

    public void Add(Action<T> listener) => listeners = [.. listeners, listener];

    public void Remove(Action<T> listener)
    {
        var at = Array.IndexOf(listeners, listener);
        if (at >= 0) listeners = [.. listeners[..at], .. listeners[(at + 1)..]];
    }

    /// <summary>Adds or removes a listener.</summary>
    public void Set(Action<T> listener, bool isBound)
    {
        if (isBound) Add(listener);
        else Remove(listener);
    }

    public virtual void Raise(T value)
    {
        foreach (var listener in listeners)
            if (Array.IndexOf(listeners, listener) >= 0) Tell(listener, value);
    }

    protected virtual void Tell(Action<T> listener, T value) => listener(value);
}

public sealed class Signal
{
    Action[] listeners = [];

    public void Add(Action listener) => listeners = [.. listeners, listener];

    public void Remove(Action listener)
    {
        var at = Array.IndexOf(listeners, listener);
        if (at >= 0) listeners = [.. listeners[..at], .. listeners[(at + 1)..]];
    }

    public void Raise()
    {
        foreach (var listener in listeners)
            if (Array.IndexOf(listeners, listener) >= 0) listener();
    }
}
