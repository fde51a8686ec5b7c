namespace Tarnwick.Match.Systems;

/// <summary>A question about the match, and the answer that opens a way on from a state.</summary>
public abstract class ScenarioCondition : ConditionObject
{
    /// <summary>Holds when the answer is no.</summary>
    public bool not { get; init; }

    /// <summary>Of two conditions that ask the same, either both hold or exactly one.</summary>
    internal virtual object Question => GetType();
    internal virtual bool Answer => !not;

    protected abstract Task<bool> Ask();

    protected static Task<TCallback> DoJob<TCallback>(IMasterJobArgs<TCallback> job) where TCallback : IMasterJobCallback =>
        MasterJobManager.DoJob(job);

    public sealed override async Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler) =>
        await Ask() == Answer;
}
