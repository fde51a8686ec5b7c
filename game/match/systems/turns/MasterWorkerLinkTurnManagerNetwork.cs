namespace Tarnwick.Match.Systems;

/// <summary>Tells every phone whose turn it is.</summary>
public sealed class MasterWorkerLinkTurnManagerNetwork : MasterWorkerLink<MasterWorkerNetworkManager>
{
    public void OnSetPlayerTurnEventCallback(SetPlayerTurnEvent told) => Send(new MessageSetPlayerTurn
    {
        ControllerId = told.Player.ConnectionId, EntityId = told.Player.EntityId, Time = told.Time,
    });

    public void OnCancelPlayerTurnEventCallback(CancelPlayerTurnEvent told)
    {
        if (told.Player is { } player) Send(new MessageCancelPlayerTurn { ControllerId = player.ConnectionId, EntityId = player.EntityId });
    }

    public void OnChangeTurnTimerEventCallback(TurnTimerChangedEvent told) => Send(new MessageTurnTimerChanged { Timer = told.Time });

    public void StartPlayerSpeakingTurnCallback(TurnSpeakPlayerStartEvent told) => Send(new MessageStartPlayerSpeakingTurn
    {
        ControllerId = told.ControllerId, EntityId = told.EntityId,
        ChallengePermission = told.ChallengePermission, CommunicationActive = told.CommunicationActive,
    });

    public void EndPlayerSpeakingTurnCallback(TurnSpeakPlayerEndEvent told) => Send(new MessageEndPlayerSpeakingTurn
    {
        ControllerId = told.ControllerId, EntityId = told.EntityId, ChallengePermission = told.ChallengePermission,
    });

    public void StartTurningCallback(StartTurningEvent told) => Send(new MessageStartTurning
    {
        Tag = told.Tag, Title = told.Title, StartControllerId = told.StartControllId, NextControllerId = told.NextControllerId,
        ShowDirection = told.ShowDirection, QueueList = told.QueueList,
    });

    public void EndTurningCallback(EndTurningEvent told) => Send(new MessageEndTurning { Tag = told.Tag, Title = told.Title });

    public void EventDrawPlayersDirection(EventDrawPlayerDirection told) => Send(new MessageDrawPlayerDirection { QueueList = told.QueueList });

    void Send(Message message)
    {
        if (Worker.IsServer) Worker.LinesHandler.SendToGlobal(message);
    }
}
