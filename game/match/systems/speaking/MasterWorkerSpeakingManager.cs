namespace Tarnwick.Match.Systems;

/// <summary>Lets players challenge the speaker.</summary>
public sealed class MasterWorkerSpeakingManager : MasterWorkerAsync
{
    public override Task ActiveMasterWorker() => Task.CompletedTask;
}

public sealed class MasterWorkerLinkSpeakingManager : MasterWorkerLink<MasterWorkerSpeakingManager>
{
    public static Task Ask(Player challenger, CustomDynamicDataHandler data) => Ask(challenger);

    /// <summary>Passes a challenge on to the speaker, if the challenger has one left, the turn allows it and nobody was chosen yet.</summary>
    public static async Task Ask(Player challenger)
    {
        if ((await MasterJobManager.DoJob(new MasterJobGetSpeakChallenger())).Player is not null) return;
        var turn = await MasterJobManager.DoJob(new MasterJobGetTurnedPlayerData());
        if (turn is not { TurnTag: TurnTag.Speaking, ChallengePermission: true, Player: { } speaker } || speaker.ConnectionId == challenger.ConnectionId)
            return;
        if (turn.ChallengePermissionNumber.GetValueOrDefault(challenger.ConnectionId) <= 0) return;
        await MasterJobManager.DoJob(new MasterJobSetPlayerRequest(
            challenger.EntityId, PlayerRequestsData.PLAYER_REQUEST_CHALLENGE, challenger.ConnectionId, speaker.ConnectionId, SyncInfo.Everybody, []));
    }
}
