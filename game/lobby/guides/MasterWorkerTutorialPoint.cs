namespace Tarnwick.Lobby;

/// <summary>Lets a screen's buttons start a tutorial by its name.</summary>
public sealed class MasterWorkerTutorialPoint : MasterWorkerAsync
{
    /// <summary>Tutorials by their screens. Those for matches are started elsewhere.</summary>
    static readonly Dictionary<string, EnumSimpleTutorial> _transformer = new EnumSimpleTutorial[]
    {
        EnumSimpleTutorial.Shop, EnumSimpleTutorial.GlobalChat, EnumSimpleTutorial.Menu, EnumSimpleTutorial.PlayWithFriends,
        EnumSimpleTutorial.Leaderboard, EnumSimpleTutorial.Custom, EnumSimpleTutorial.RandomMatch, EnumSimpleTutorial.Profile,
        EnumSimpleTutorial.MatchHistory,
    }.ToDictionary(static tutorial => $"{tutorial}");

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public void HaveTutorial(string tutorial)
    {
        if (_transformer.TryGetValue(tutorial, out var known)) CheckTutorialForRun(known).Detach(this);
    }

    public static async Task<bool> CheckTutorialForRun(EnumSimpleTutorial tutorial) =>
        (await MasterJobManager.DoJob(new MasterJobSimpleTutorial(tutorial))).HadTutorial;
}
