namespace Tarnwick.Match.Systems;

/// <summary>Tells every phone whose turn it is.</summary>
public sealed class MasterWorkerLinkTurnManagerNetwork : MatchNews
{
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

    public void StartTurningCallback(StartTurningEvent told) => TellAll(new MessageStartTurning
    {
        Tag = told.Tag, Title = told.Title, StartControllerId = told.StartControllId, NextControllerId = told.NextControllerId,
        ShowDirection = told.ShowDirection, QueueList = told.QueueList,
    });

    public void EndTurningCallback(EndTurningEvent told) => TellAll(new MessageEndTurning { Tag = told.Tag, Title = told.Title });

    public void EventDrawPlayersDirection(EventDrawPlayerDirection told) => TellAll(new MessageDrawPlayerDirection { QueueList = told.QueueList });

    /// <summary>Who has the floor and what he himself may do about it, or on whom the others vote.</summary>
    public override async Task BringUpToDate(Player player)
    {
        var (id, turn) = (player.ConnectionId, await MasterJobManager.DoJob(new MasterJobGetTurnedPlayerData()));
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
                    // If it is too early for his button, the next second of the count locks it again.
                    ? new MessageActiveSpeakingHuds { ControllerId = id, NextButton = true }
                    : new MessageActiveChallengeRequest
                    {
                        ControllerId = id,
                        Active = turn.ChallengePermission && (await MasterJobManager.DoJob(new MasterJobGetSpeakChallenger())).Player is null,
                        NumberOfLegalChallenge = turn.ChallengePermissionNumber.GetValueOrDefault(id),
                    });
                break;
            case { TurnTag: TurnTag.Voting }:
                // What the seconds mean that are counted, also before the first candidate.
                Tell(id, new MessageStartTurning { Tag = turn.TurnTag, Title = turn.Title });
                if (turn.Player is { } candidate)
                    Tell(id, new MessageVoteTargetChanges { TargetEntityId = candidate.EntityId, TargetControllerId = candidate.ConnectionId });
                break;
        }
    }
}
