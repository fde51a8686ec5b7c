namespace Tarnwick.Lobby;

/// <summary>A medal's name, and its pictures, beginning with the lowest level.</summary>
public sealed record MedalGroup(int medalId, string displayName, string[] levels);

/// <summary>Finds the name and picture for a medal or score, and shows all medals with the player's own.</summary>
/// <param name="view">Null if medals aren't shown here.</param>
public sealed class MasterWorkerMedalsHud(IReadOnlyList<MedalGroup> medalGroups, MedalsWindow? view = null) : MasterWorkerAsync
{
    /// <summary>Other systems ask while they start.</summary>
    public override Task PreActivation()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGetMedalHud job) => Find(job.MedalId, job.Level));
        MasterJobManager.SubscriptJob(this, (MasterJobGetMedalHudByScore job) => FindByScore(job.Score));
        return Task.CompletedTask;
    }

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    MasterJobGetMedalHudCallback Find(int medal, int level) =>
        medalGroups.FirstOrDefault(group => group.medalId == medal) is { } found && found.levels.ElementAtOrDefault(level) is { } picture
            ? new(found.displayName, Process.The<Pictures>().Get(picture))
            : new("", null);

    async Task<MasterJobGetMedalHudByScoreCallback> FindByScore(int score)
    {
        if (Array.Find(await VellApi.GetMedalScores() ?? [], level => level.MinScore <= score && score < level.MaxScore) is not { } found)
            return new("", -1, -1, null);
        var shown = Find(found.Medal, found.MedalLevel);
        return new(shown.MedalName, found.Medal, found.MedalLevel, shown.Medal);
    }

    public void ShowView()
    {
        EventTracerExtensions.AddEvent("Tap Medals in Main Menu");
        view?.Show();
        Fill().Detach(this);
    }

    async Task Fill()
    {
        foreach (var level in await VellApi.GetMedalScores() ?? [])
            if (!medalGroups.Any(group => group.medalId == level.Medal)) Process.Log.Error("Medal Content Is Null", $"{level.Medal}");
            else view?.ShowScore(level);
        view?.ShowMine((await VellApi.GetProfile())?.Display.MedalId ?? -1);
    }
}
