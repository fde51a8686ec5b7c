namespace Tarnwick.Match.Server;

/// <summary>Gives the floor to one player after another. A phone's copy repeats what the server's announces.</summary>
public sealed class MasterWorkerTurnManager : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<SetPlayerTurnEvent> onSetPlayerTurnEvent = new();
    public readonly MasterWorkerEvent<CancelPlayerTurnEvent> onCancelPlayerTurnEvent = new();
    public readonly MasterWorkerEvent<TurnTimerChangedEvent> onChangeTimerEvent = new();
    public readonly MasterWorkerEvent<TurnSpeakPlayerEndEvent> onTurnSpeakPlayerEndEvent = new();
    public readonly MasterWorkerEvent<TurnSpeakPlayerStartEvent> onTurnSpeakPlayerStartEvent = new();
    public readonly MasterWorkerEvent<StartTurningEvent> OnStartTurningEvent = new();
    public readonly MasterWorkerEvent<EndTurningEvent> OnEndTurningEvent = new();
    public readonly MasterWorkerEvent<EventDrawPlayerDirection> OnDrawPlayersDirection = new();
    public readonly MasterWorkerEvent<StartVotingEvent> onStartVotingEvent = new();
    public readonly MasterWorkerEvent<TurnVotePlayerStartEvent> onTurnVotePlayerStartEvent = new();
    public readonly MasterWorkerEvent<TurnVotePlayerEndEvent> onTurnVotePlayerEndEvent = new();
    public readonly MasterWorkerEvent<EndVotingEvent> onEndVotingEvent = new();

    /// <summary>The seconds left of the running turn.</summary>
    public float TurnTimer { get; private set; }

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public Task TurnToSpeak(
        Player player, float time, int nightCount, string text, bool challengePermission, bool communicationActive, bool endAfterTimesUp) =>
        throw new NotImplementedException();

    public Task TurnToVote(Player player, float time, int nightCount) => throw new NotImplementedException();
    public void PlayerTurnEnd(Player? player, bool challengePermission) => throw new NotImplementedException();

    public void StartTurning(
        TurnTag tag, TurnTitle title, string startControllerId, string nextControllerId, bool showDirection, string[] queueList) =>
        throw new NotImplementedException();

    public void EndTurning(TurnTag tag, TurnTitle title) => throw new NotImplementedException();
    public void DrawPlayersDirection(string[] queueList) => throw new NotImplementedException();
    public void SetTimer(float timer) => throw new NotImplementedException();

    /// <summary>Leaves one challenge to each of these players, and none to the others.</summary>
    public void SetLegalChallengeNumber(string[] ids) => throw new NotImplementedException();

    public void DecreaseChallengeForPlayer(string controllerId) => throw new NotImplementedException();
}
