namespace Tarnwick.Match.Systems;

/// <summary>A condition for a transition between states: a question about the match, and the answer that it needs.</summary>
public abstract class ScenarioCondition : ConditionObject
{
    /// <summary>Whether the answer has to be no.</summary>
    public bool not { get; init; }

    /// <summary>The same for conditions that differ only in the answer.</summary>
    internal virtual object Question => GetType();
    internal virtual bool Answer => !not;

    protected abstract Task<bool> Ask();

    protected static Task<TCallback> DoJob<TCallback>(IMasterJobArgs<TCallback> job) where TCallback : IMasterJobCallback =>
        MasterJobManager.DoJob(job);

    public sealed override async Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler) =>
        await Ask() == Answer;
}
