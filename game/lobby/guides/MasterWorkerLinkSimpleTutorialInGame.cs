namespace Tarnwick.Lobby;

/// <summary>Explains challenges when a player first speaks whom others can challenge.</summary>
public sealed class MasterWorkerLinkSimpleTutorialInGame : MasterWorkerLink<MasterWorkerSimpleTutorial>
{
    protected override void OnSetup() => Listen().Detach(this);

    async Task Listen()
    {
        var infos = (await MasterJobManager.DoJob(new MasterJobGetSimpleTutorialInfos())).TutorialInfos ?? [];
        // After either of the two tutorials, the player knows challenges.
        if (infos.Count(static info =>
            info is { isPassed: false, tutorial: EnumSimpleTutorial.InGameGetChallenge or EnumSimpleTutorial.InGameGiveChallenge }) == 2)
            MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) =>
            {
                if (turn.ChallengePermission) Explain(turn.ControllerId).Detach(this);
            });
    }

    static async Task Explain(string speaker)
    {
        var me = PublicData.Instance.dataHandler.Text(PublicDataKeys.UniqId);
        // A player who is out can't ask for challenges. They are explained to him in his next match.
        if ((await MasterJobManager.DoJob(new MasterJobIsPlayerDead(me))).IsDead) return;
        await MasterJobManager.DoJob(new MasterJobSimpleTutorial(
            speaker == me ? EnumSimpleTutorial.InGameGetChallenge : EnumSimpleTutorial.InGameGiveChallenge));
    }
}
