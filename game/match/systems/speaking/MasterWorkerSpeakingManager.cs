namespace Tarnwick.Match.Systems;

/// <summary>Lets players challenge the speaker.</summary>
public sealed class MasterWorkerSpeakingManager : MasterWorkerAsync
{
    public override Task ActiveMasterWorker() => Task.CompletedTask;
}

public sealed class MasterWorkerLinkSpeakingManager : MasterWorkerLink<MasterWorkerSpeakingManager>
{
    public void CommandReceivedCallback(CommandEvent received)
    {
        if (received.Command.Name == CommandNames.ChallengeRequest) Ask(received.Command.SenderId).Detach(this);
    }

    /// <summary>Passes a challenge on to the speaker, from a living player who has one left, while the turn allows it and nobody was chosen.</summary>
    public static async Task Ask(string challenger)
    {
        if ((await MasterJobManager.DoJob(new MasterJobGetSpeakChallenger())).Player is not null) return;
        var turn = await MasterJobManager.DoJob(new MasterJobGetTurnedPlayerData());
        if (turn is not { TurnTag: TurnTag.Speaking, ChallengePermission: true, Player: { } speaker } || speaker.ConnectionId == challenger) return;
        if (turn.ChallengePermissionNumber.GetValueOrDefault(challenger) <= 0) return;
        if ((await MasterJobManager.DoJob(new MasterJobIsPlayerDead(challenger))).IsDead) return;
        if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(challenger))).Player is not { } player) return;
        await MasterJobManager.DoJob(new MasterJobSetPlayerRequest(
            player.EntityId, PlayerRequestsData.PLAYER_REQUEST_CHALLENGE, challenger, speaker.ConnectionId, SyncInfo.Everybody, []));
    }
}
