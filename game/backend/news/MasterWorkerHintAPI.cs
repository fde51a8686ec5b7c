namespace Tarnwick.Backend;

/// <summary>Keeps the hints, and which ones the player has followed.</summary>
sealed class MasterWorkerHintAPI : VellMasterWorker
{
    HintInfo[]? hints;

    public override void ActiveMasterWorker()
    {
        Serve((VellSyncHintsJob job) => Post("GetHints", Player, job, reply => hints = reply.HintsInfo));
        Serve((VellGetHintsJob job) => new VellGetHintsJobCallback(hints is null ? null : [.. hints.Where(hint => !hint.Reached && Fits(hint, job))]));
        Serve((VellReachHintJob job) => Reach(Array.Find(hints ?? [], hint => hint.SceneName == job.Scene && hint.Tag == job.Tag)));
    }

    static bool Fits(HintInfo hint, VellGetHintsJob job) => job.SearchParameterValue == job.SearchParameterType switch
    {
        "Scene" => hint.SceneName,
        "HintType" => hint.Type,
        "Tag" => hint.Tag,
        _ => null,
    };

    static Task<VellReachHintJobCallback> Reach(HintInfo? hint)
    {
        if (hint is null) return Task.FromResult(new VellReachHintJobCallback());
        // The phone remembers a hint as seen, even if the backend can't be reached.
        hint.Reached = true;
        if (hint.Type == "Public") GameProcess.Current.The<Preferences>().Set($"PublicHintVersion-{hint.Tag}", hint.Version);
        return Tell("ReachHint", Player, new Reached(hint.Type, hint.Id), $"{hint.Type} {hint.Id}");
    }

    readonly record struct Reached(string HintType, int Id) : IMasterJobArgs<VellReachHintJobCallback>;
}
