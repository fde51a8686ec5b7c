using System.Globalization;

namespace Tarnwick.Match.Systems;

/// <summary>Logs what the match server's systems announce.</summary>
public sealed class MasterWorkerLinkGameLog : MasterWorkerLink<MasterWorkerGameLog>
{
    protected override void OnSetup()
    {
        if (!Worker.IsServer) return;
        MasterBroadcast.SubscripBroadcast<StateMachineStateChangedEvent>(this, FollowScenario);
        MasterBroadcast.SubscripBroadcast(this, (NetworkConnectionConnected phone) => Worker.AddLog(new(
            GameLogStaticData.LOG_TAG_PLAYER_CONNECTED, phone.UniqId, new("DisplayName", phone.DisplayName), new("PeerId", Text(phone.ConnectedPeer)))));
        MasterBroadcast.SubscripBroadcast(this, (NetworkConnectionDisconnected phone) =>
            Worker.AddLog(new(GameLogStaticData.LOG_TAG_PLAYER_DISCONNECED, Text(phone.DisconnectedPeer))));
        MasterBroadcast.SubscripBroadcast(this, (ActionExecutedEvent action) => Worker.AddLog(
            ActionLog(GameLogStaticData.LOG_TAG_ACTION, action.ActionName, action.ExecutorControllerId, action.TargetControllerId)));
        MasterBroadcast.SubscripBroadcast<StatusEffectAddedEvent>(this, Mark);
        MasterBroadcast.SubscripBroadcast(this, (VoterAddedEvent vote) =>
            Worker.AddLog(ActionLog(GameLogStaticData.LOG_TAG_VOTE, vote.Voter.ControllerId, vote.Voter.ControllerId, vote.Entity.ControllerId)));
        // Players aren't judged by votes that were taken back.
        MasterBroadcast.SubscripBroadcast(this, (VoterRemovedEvent vote) =>
            Worker.RemoveLogs(log => IsVote(log, vote.Entity) && log.GetValue("Executor") == vote.Voter.ControllerId));
        MasterBroadcast.SubscripBroadcast(this, (VotersResetEvent vote) => Worker.RemoveLogs(log => IsVote(log, vote.Entity)));
        MasterBroadcast.SubscripBroadcast(this, (PlayerDeadEvent death) =>
            Worker.AddLog(new(GameLogStaticData.LOG_TAG_DEAD, death.ControllerID, new CustomStringData("Target", death.ControllerID))));
    }

    async Task FollowScenario(StateMachineStateChangedEvent told)
    {
        if ((told.From?.Name, told.To.Name) == ("MakeReadyForNewTurn", "ItsReadyForNewTurn"))
            Worker.CreateGroup((await MasterJobManager.DoJob(new MasterJobGetDayNumber())).DayNumber);
        Worker.CreateState(told.To.Name);
        await Worker.AddAlivePlayersLog();
    }

    /// <summary>Marking a player as suspect or trusted counts only while he lives.</summary>
    async Task Mark(StatusEffectAddedEvent told)
    {
        var (name, holder) = (told.Status.StatusName, told.Entity.ControllerId);
        var isJudgement = name is StatusEffectsData.COVER or StatusEffectsData.TARGET;
        if (isJudgement)
        {
            var character = (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(holder))).Entity;
            if (character?.FindWorker<WorkerCharacterDead>() is not { IsDead: false }) return;
        }
        Worker.AddLog(ActionLog(isJudgement ? name : GameLogStaticData.LOG_TAG_STATUSEFFECT, name, told.Status.ApplierId, holder));
    }

    static bool IsVote(BaseGameLog log, IEntity candidate) => log.Tag == GameLogStaticData.LOG_TAG_VOTE && log.GetValue("Target") == candidate.ControllerId;

    static BaseGameLog ActionLog(string tag, string name, string executor, string target) =>
        new(tag, name, new("Executor", executor), new("Target", target));

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    public void EndGame(GameOveredEvent over) => Worker.LogToFile().Detach(Worker);
}
