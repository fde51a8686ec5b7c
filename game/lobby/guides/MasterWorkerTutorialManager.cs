namespace Tarnwick.Lobby;

/// <summary>Knows which tutorials the player has had, on whatever phone, and shows him each of them once.</summary>
public sealed class MasterWorkerTutorialManager : MasterWorkerAsync
{
    const string Key = "SimpleTutorial";

    /// <summary>The tutorials that there are, in the order in which they are kept.</summary>
    public TutorialInfo[] tutorialInfos { get; init; } = [.. Enum.GetValues<EnumSimpleTutorial>().Select(static tutorial => new TutorialInfo(tutorial))];

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobSimpleTutorial job) => new MasterJobSimpleTutorialCallback(await ShowTutorial(job.Tutorial)));
        MasterJobManager.SubscriptJob(this, (MasterJobFetchSimpleTutorial _) => FetchSimpleTutorial());
        MasterJobManager.SubscriptJob(this, (MasterJobGetSimpleTutorialInfos _) => new MasterJobGetSimpleTutorialInfosCallback(tutorialInfos));
        return Task.CompletedTask;
    }

    /// <summary>Whether the player had it before.</summary>
    public async Task<bool> ShowTutorial(EnumSimpleTutorial tutorial)
    {
        if (Array.Find(tutorialInfos, info => info.tutorial == tutorial) is not { } asked)
        {
            Process.Log.Error("Tutorials", $"Cant Find Tutorial: {tutorial}");
            return false;
        }
        if (asked.isPassed) return true;
        // Before it is shown: whoever presses a button twice isn't told twice.
        asked.isPassed = true;
        await MasterJobManager.DoJob(new MasterJobShowSimpleTutorial(tutorial));
        // Told in passing: he goes on, wherever the net is.
        SavePassedTutorials().Detach(this);
        return false;
    }

    public async Task FetchSimpleTutorial()
    {
        var passed = Names(await VellApi.GetCustomData(Key));
        foreach (var info in tutorialInfos) info.isPassed |= passed.Contains($"{info.tutorial}");
    }

    /// <summary>Keeps also what was passed on another phone, or in a version that knows more.</summary>
    public async Task SavePassedTutorials()
    {
        var kept = Names(await VellApi.GetCustomData(Key));
        var known = tutorialInfos.Where(info => info.isPassed || kept.Contains($"{info.tutorial}")).Select(static info => $"{info.tutorial}");
        await VellApi.SetCustomData(Key, VellSimpleJson.SerializeObject(known.Union(kept)));
    }

    internal static string[] Names(string? kept) =>
        string.IsNullOrEmpty(kept) ? [] : [.. ((JsonArray)VellSimpleJson.DeserializeObject(kept)!).Select(static name => $"{name}")];
}
