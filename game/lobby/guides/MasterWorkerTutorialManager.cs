namespace Tarnwick.Lobby;

/// <summary>Knows which tutorials the player has seen on any phone, and shows each only once.</summary>
public sealed class MasterWorkerTutorialManager : MasterWorkerAsync
{
    const string Key = "SimpleTutorial";

    /// <summary>All tutorials, in the order in which they are stored.</summary>
    public TutorialInfo[] tutorialInfos { get; init; } = [.. Enum.GetValues<EnumSimpleTutorial>().Select(static tutorial => new TutorialInfo(tutorial))];

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobSimpleTutorial job) => new MasterJobSimpleTutorialCallback(await ShowTutorial(job.Tutorial)));
        MasterJobManager.SubscriptJob(this, (MasterJobFetchSimpleTutorial _) => FetchSimpleTutorial());
        MasterJobManager.SubscriptJob(this, (MasterJobGetSimpleTutorialInfos _) => new MasterJobGetSimpleTutorialInfosCallback(tutorialInfos));
        return Task.CompletedTask;
    }

    /// <summary>Shows a tutorial; true if the player had already seen it.</summary>
    public async Task<bool> ShowTutorial(EnumSimpleTutorial tutorial)
    {
        if (Array.Find(tutorialInfos, info => info.tutorial == tutorial) is not { } asked)
        {
            Process.Log.Error("Tutorials", $"Cant Find Tutorial: {tutorial}");
            return false;
        }
        if (asked.isPassed) return true;
        // Marked in advance, so that pressing a button twice doesn't show it twice.
        asked.isPassed = true;
        await MasterJobManager.DoJob(new MasterJobShowSimpleTutorial(tutorial));
        // Not awaited: the player goes on even without a connection.
        SavePassedTutorials().Detach(this);
        return false;
    }

    public async Task FetchSimpleTutorial()
    {
        var passed = Names(await VellApi.GetCustomData(Key));
        foreach (var info in tutorialInfos) info.isPassed |= passed.Contains($"{info.tutorial}");
    }

    /// <summary>Saves the seen tutorials, including those from other phones or newer versions.</summary>
    public async Task SavePassedTutorials()
    {
        var kept = Names(await VellApi.GetCustomData(Key));
        var known = tutorialInfos.Where(info => info.isPassed || kept.Contains($"{info.tutorial}")).Select(static info => $"{info.tutorial}");
        await VellApi.SetCustomData(Key, VellSimpleJson.SerializeObject(known.Union(kept)));
    }

    internal static string[] Names(string? kept) =>
        string.IsNullOrEmpty(kept) ? [] : [.. ((JsonArray)VellSimpleJson.DeserializeObject(kept)!).Select(static name => $"{name}")];
}
