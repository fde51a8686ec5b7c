namespace Tarnwick.Engine;

/// <summary>Behaviour of a scene object. Its life: created, enabled, start (once the whole scene exists), updated each frame, disabled, destroyed.</summary>
public abstract class Component : IOwner
{
    internal bool IsCreated, IsStarted, IsRunning;
    List<Routine>? routines;
    CancellationTokenSource? life;
    bool enabled = true;

    public SceneObject Object { get; internal set; } = null!;

    public bool IsDestroyed { get; private set; }

    /// <summary>Cancelled when this component is destroyed. For work that goes on while it is disabled.</summary>
    public CancellationToken Life => IsDestroyed ? new(true) : (life ??= new()).Token;

    /// <summary>The component's own switch. It only runs while its object is active, too.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            Object?.Settle();
        }
    }

    public bool IsActive => IsRunning;

    protected static GameProcess Process => GameProcess.Current;

    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }
    protected internal virtual void OnStart() { }
    protected internal virtual void OnDisabled() { }
    protected internal virtual void OnDestroyed() { }

    /// <summary>Starts work that ends when this component is disabled. It runs at once up to its first wait.</summary>
    public Routine Run(Func<Routine, Task> work)
    {
        var routine = new Routine();
        (routines ??= []).RemoveAll(static r => !r.IsRunning);
        routines.Add(routine);
        routine.Run(work).Detach(this);
        return routine;
    }

    public void StopRoutines()
    {
        if (routines is null) return;
        var running = routines;
        routines = null;
        foreach (var routine in running) routine.Stop();
    }

    internal void EndLife()
    {
        IsDestroyed = true;
        life?.Cancel();
    }

    public void Destroy() => Object?.Remove(this);

    public override string ToString() => $"{GetType().Name} on {Object?.Name ?? "nothing"}";
}

/// <summary>A component that is updated each frame while it is enabled.</summary>
public interface IUpdated
{
    void Update();
}
