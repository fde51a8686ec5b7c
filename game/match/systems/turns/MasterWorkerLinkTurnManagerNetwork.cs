namespace Tarnwick.Match.Systems;

/// <summary>Tells every phone whose turn it is.</summary>
public sealed class MasterWorkerLinkTurnManagerNetwork : MatchNews
{
    public required MasterWorkerTurnManager turns { get; init; }

    public void OnSetPlayerTurnEventCallback(SetPlayerTurnEvent told) => TellAll(new MessageSetPlayerTurn
    {
        ControllerId = told.Player.ConnectionId, EntityId = told.Player.EntityId, Time = told.Time,
    });

    public void OnCancelPlayerTurnEventCallback(CancelPlayerTurnEvent told)
    {
        if (told.Player is { } player) TellAll(new MessageCancelPlayerTurn { ControllerId = player.ConnectionId, EntityId = player.EntityId });
    }

    public void OnChangeTurnTimerEventCallback(TurnTimerChangedEvent told) => TellAll(new MessageTurnTimerChanged { Timer = told.Time });

    public void StartPlayerSpeakingTurnCallback(TurnSpeakPlayerStartEvent told) => TellAll(new MessageStartPlayerSpeakingTurn
    {
        ControllerId = told.ControllerId, EntityId = told.EntityId,
        ChallengePermission = told.ChallengePermission, CommunicationActive = told.CommunicationActive,
    });

    public void EndPlayerSpeakingTurnCallback(TurnSpeakPlayerEndEvent told) => TellAll(new MessageEndPlayerSpeakingTurn
    {
        ControllerId = told.ControllerId, EntityId = told.EntityId, ChallengePermission = told.ChallengePermission,
    });

    public void StartTurningCallback(StartTurningEvent told) => TellAll(Started(told));

    static MessageStartTurning Started(StartTurningEvent round) => new()
    {
        Tag = round.Tag, Title = round.Title, StartControllerId = round.StartControllId, NextControllerId = round.NextControllerId,
        ShowDirection = round.ShowDirection, QueueList = round.QueueList,
    };

    public void EndTurningCallback(EndTurningEvent told) => TellAll(new MessageEndTurning { Tag = told.Tag, Title = told.Title });

    public void EventDrawPlayersDirection(EventDrawPlayerDirection told) => TellAll(new MessageDrawPlayerDirection { QueueList = told.QueueList });

    /// <summary>
    /// Tells a returning phone what the round is for, who is still to come, and whose turn it is: the speaker with the buttons that this player has, or the
    /// candidate.
    /// </summary>
    public override async Task BringUpToDate(Player player)
    {
        var (id, turn) = (player.ConnectionId, await MasterJobManager.DoJob(new MasterJobGetTurnedPlayerData()));
        if (turns.Round is { } round) Tell(id, Started(round));
        switch (turn)
        {
            case { TurnTag: TurnTag.Speaking, Player: { } speaker }:
                Tell(id, new MessageStartPlayerSpeakingTurn
                {
                    ControllerId = speaker.ConnectionId,
                    EntityId = speaker.EntityId,
                    ChallengePermission = turn.ChallengePermission,
                    CommunicationActive = turn.CommunicationActive,
                });
                Tell(id, speaker.ConnectionId == id
                    // If it is still too early for the button, the countdown locks it again within a second.
                    ? new MessageActiveSpeakingHuds { ControllerId = id, NextButton = true }
                    : new MessageActiveChallengeRequest
                    {
                        ControllerId = id,
                        Active = turn.ChallengePermission,
                        NumberOfLegalChallenge = turn.ChallengePermissionNumber.GetValueOrDefault(id),
                    });
                break;
            // A moderator can have called for votes on another candidate.
            case { TurnTag: TurnTag.Voting, Player: not null } when (await MasterJobManager.DoJob(new MasterJobIsVoteTime())).Candidate is { } candidate:
                Tell(id, new MessageVoteTargetChanges { TargetEntityId = candidate.Entity.EntityId, TargetControllerId = candidate.Entity.ControllerId });
                break;
        }
    }
}
