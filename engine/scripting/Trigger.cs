namespace Tarnwick.Engine;

/// <summary>Runs instructions when an event happens.</summary>
public sealed class Trigger : Component
{
    int runs;

    /// <summary>The event that starts the trigger; without one, only <see cref="Execute"/> does.</summary>
    public ScriptEvent? Event { get; init; }

    /// <summary>Whether it can start again while it is running. Otherwise events during a run are ignored.</summary>
    public bool MayOverlap { get; init; }

    public InstructionList Instructions { get; init; } = [];

    public void Execute(ScriptArgs args) => Run(args).DetachScript(this);

    public async Task Run(ScriptArgs args)
    {
        if (runs > 0 && !MayOverlap) return;
        runs++;
        try { await Instructions.Run(args, this); }
        finally { runs--; }
    }

    protected internal override void OnCreated() => Event?.Awake(this);
    protected internal override void OnStart() => Event?.OnStart();
    protected internal override void OnEnabled() => Event?.OnEnable();
    protected internal override void OnDisabled() => Event?.OnDisable();
}

/// <summary>An event that starts a trigger. It is active as long as the trigger.</summary>
public abstract class ScriptEvent
{
    public Trigger Trigger { get; private set; } = null!;

    /// <summary>Arguments for the next run: at first without self, and with the trigger's object as target.</summary>
    protected ScriptArgs Args { get; } = new();

    /// <summary>Runs with a copy of the arguments, so that later events don't affect a script that is still waiting.</summary>
    protected void Execute() => Trigger.Execute(new(Args.Self, Args.Target));

    internal void Awake(Trigger trigger)
    {
        Trigger = trigger;
        Args.Target = trigger.Object;
        OnAwake();
    }

    protected virtual void OnAwake() { }
    protected internal virtual void OnStart() { }
    protected internal virtual void OnEnable() { }
    protected internal virtual void OnDisable() { }
}

/// <summary>The trigger's object starts. It is self and target.</summary>
public sealed class EventOnStart : ScriptEvent
{
    protected override void OnAwake() => Args.Self = Trigger.Object;
    protected internal override void OnStart() => Execute();
}
