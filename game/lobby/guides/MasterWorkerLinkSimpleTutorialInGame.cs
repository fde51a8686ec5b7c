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

    static Task Explain(string speaker) => MasterJobManager.DoJob(new MasterJobSimpleTutorial(
        speaker == PublicData.Instance.dataHandler.Text(PublicDataKeys.UniqId)
            ? EnumSimpleTutorial.InGameGetChallenge
            : EnumSimpleTutorial.InGameGiveChallenge));
}
