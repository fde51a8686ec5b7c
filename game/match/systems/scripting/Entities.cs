namespace Tarnwick.Match.Systems;

/// <summary>
/// Acts on one worker of an entity; does nothing without an entity. A player has two entities, his own and his role's, so scripts always name one. If it is the
/// wrong one, the log says so.
/// </summary>
public abstract class EntityInstruction<T> : Instruction where T : BaseEntityWorker
{
    public required Getter<SceneObject?> m_Entity { get; init; }

    protected sealed override Task Run(ScriptArgs args, ScriptRun run)
    {
        if (m_Entity.Worker<T>(args) is { } worker) return Run(worker, args, run);
        if (m_Entity.Get(args) is { } other)
            GameProcess.Current.Log.Error(run.Owner.ToString(), $"\"{Title}\" needs a {typeof(T).Name}, which {other} doesn't have.");
        return Task.CompletedTask;
    }

    protected virtual void Run(T worker, ScriptArgs args) { }

    /// <summary>For instructions that wait or run other instructions.</summary>
    protected virtual Task Run(T worker, ScriptArgs args, ScriptRun run)
    {
        Run(worker, args);
        return Task.CompletedTask;
    }
}

/// <summary>A condition about one worker of an entity.</summary>
public abstract class EntityCondition<T> : Condition where T : BaseEntityWorker
{
    public required Getter<SceneObject?> m_Entity { get; init; }

    /// <summary>The result when the entity or its worker is missing.</summary>
    protected virtual bool WithoutWorker => false;

    protected sealed override bool Run(ScriptArgs args) => m_Entity.Worker<T>(args) is { } worker ? Run(worker, args) : WithoutWorker;

    protected abstract bool Run(T worker, ScriptArgs args);
}

public static class EntityGetterExtensions
{
    /// <summary>The worker of this type on the object's entity.</summary>
    public static T? Worker<T>(this Getter<SceneObject?> thing, ScriptArgs args) where T : BaseEntityWorker =>
        thing.Get<EntityObject>(args)?.FindWorker<T>();
}
