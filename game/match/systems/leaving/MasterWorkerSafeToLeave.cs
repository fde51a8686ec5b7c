namespace Tarnwick.Match.Systems;

/// <summary>Asks whether <see cref="ConditionGameIsNotEquals"/> holds.</summary>
public readonly record struct MasterJobGameIsSafeToLeaveGameIsNotEqualsCheck : IMasterJobArgs<MasterJobGameIsSafeToLeaveGameIsNotEqualsCheckCallback>;
public readonly record struct MasterJobGameIsSafeToLeaveGameIsNotEqualsCheckCallback(bool Success) : IMasterJobCallback;

/// <summary>
/// Declares once a match that its players may leave: when somebody leaves for good before anybody has died, the match is spoilt. A phone follows the server.
/// </summary>
public sealed class MasterWorkerSafeToLeave : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<GameIsSafeToLeaveEvent> safeToLeaveGameEvent = new();

    public bool GameIsSafeToLeave { get; private set; }

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, static async (MasterJobGameIsSafeToLeaveGameIsNotEqualsCheck _) =>
            new MasterJobGameIsSafeToLeaveGameIsNotEqualsCheckCallback(await new ConditionGameIsNotEquals().CheckCondition(null, new())));
        return Task.CompletedTask;
    }

    public async Task PlayerLeavedGame(string controllerId)
    {
        var dead = (await MasterJobManager.DoJob(new MasterJobGetRelatedData())).DeadNumber;
        if (dead.Values.All(static team => team.Count == 0)) SafeToLeave(controllerId, LeaveReasons.TimeIsUp);
    }

    public void SafeToLeave(string controllerId, int reason)
    {
        if (GameIsSafeToLeave) return;
        GameIsSafeToLeave = true;
        safeToLeaveGameEvent.Announce(new(controllerId, reason));
    }
}

public sealed class MasterWorkerLinkSafeToLeave : MasterWorkerLink<MasterWorkerSafeToLeave>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageGameIsSafeToLeave>(this, told => Worker.SafeToLeave(told.ControllerId, told.Reason));
        MasterBroadcast.SubscripBroadcast(this, (PlayerLeavedGameEvent left) => Worker.PlayerLeavedGame(left.ControllerId));
    }
}

/// <summary>Tells every phone that its player may leave, also one that returns later.</summary>
public sealed class MasterWorkerLinkSafeToLeaveNetwork : MatchNews
{
    MessageGameIsSafeToLeave? declared;

    public void SafeToLeaveCallback(GameIsSafeToLeaveEvent told) =>
        TellAll(declared = new() { ControllerId = told.ControllerId, Reason = told.Reason });

    public override Task BringUpToDate(Player player)
    {
        if (declared is not null) Tell(player.ConnectionId, declared);
        return Task.CompletedTask;
    }
}
