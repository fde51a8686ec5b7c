namespace Tarnwick.Match.Systems;

/// <summary>The scene object of one of the match's systems.</summary>
public sealed class GetGameObjectGetMasterWorker<T>() : GetGameObjectFindWithTagComponent(SystemTagAttribute.Of(typeof(T))) where T : MasterWorkerAsync;

/// <summary>The object whose name variables tell scripts the state of the match.</summary>
public sealed class GetGameObjectGetCoreVariables() : GetGameObjectFindWithTagComponent(Tag)
{
    public const string Tag = "Variables-Core";
}

/// <summary>An instruction for one of the match's systems; does nothing without it.</summary>
public abstract class WorkerInstruction<T> : Instruction where T : MasterWorkerAsync
{
    public Getter<SceneObject?> m_MasterWorker { get; init; } = new GetGameObjectGetMasterWorker<T>();

    protected sealed override Task Run(ScriptArgs args, ScriptRun run) =>
        m_MasterWorker.Get<T>(args) is { } worker ? Run(worker, args, run) : Task.CompletedTask;

    protected virtual void Run(T worker, ScriptArgs args) { }

    /// <summary>For instructions that wait or run other instructions.</summary>
    protected virtual Task Run(T worker, ScriptArgs args, ScriptRun run)
    {
        Run(worker, args);
        return Task.CompletedTask;
    }
}
