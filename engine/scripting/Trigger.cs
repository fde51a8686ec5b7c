namespace Tarnwick.Engine;

/// <summary>Instructions that run when something happens.</summary>
public sealed class Trigger : Component
{
    int runs;

    /// <summary>What starts it by itself; without one only <see cref="Execute"/> does.</summary>
    public ScriptEvent? Event { get; init; }

    /// <summary>Whether it also runs while an earlier run goes on; otherwise what happens in the meantime is passed over.</summary>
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

/// <summary>What a trigger listens to, following the trigger's life.</summary>
public abstract class ScriptEvent
{
    public Trigger Trigger { get; private set; } = null!;

    /// <summary>On whom the next execution acts: at first without self, with the trigger's object as target.</summary>
    protected ScriptArgs Args { get; } = new();

    /// <summary>Runs with arguments of its own: what happens next must not change on whom a script acts that still waits.</summary>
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

/// <summary>The trigger's object starts; it is self and target.</summary>
public sealed class EventOnStart : ScriptEvent
{
    protected override void OnAwake() => Args.Self = Trigger.Object;
    protected internal override void OnStart() => Execute();
}
