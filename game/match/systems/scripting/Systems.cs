namespace Tarnwick.Match.Systems;

/// <summary>The object of one of the match's systems.</summary>
public sealed class GetGameObjectGetMasterWorker<T>() : GetGameObjectFindWithTagComponent(SystemTagAttribute.Of(typeof(T))) where T : MasterWorkerAsync;

/// <summary>The object whose name variables tell all scripts how the match stands.</summary>
public sealed class GetGameObjectGetCoreVariables() : GetGameObjectFindWithTagComponent(Tag)
{
    public const string Tag = "Variables-Core";
}

/// <summary>Asks something of one of the match's systems. Where that is missing, nothing happens.</summary>
public abstract class WorkerInstruction<T> : Instruction where T : MasterWorkerAsync
{
    public Getter<SceneObject?> m_MasterWorker { get; init; } = new GetGameObjectGetMasterWorker<T>();

    protected sealed override Task Run(ScriptArgs args, ScriptRun run) =>
        m_MasterWorker.Get<T>(args) is { } worker ? Run(worker, args, run) : Task.CompletedTask;

    protected virtual void Run(T worker, ScriptArgs args) { }

    /// <summary>For what takes time or runs lists of its own.</summary>
    protected virtual Task Run(T worker, ScriptArgs args, ScriptRun run)
    {
        Run(worker, args);
        return Task.CompletedTask;
    }
}
