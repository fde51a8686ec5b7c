namespace Tarnwick.Match.Client;

/// <summary>Marks the players who can be chosen. Only the latest request is shown.</summary>
public sealed class MasterWorkerTargetController(MasterWorkerPlayersHud seats) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    readonly Dictionary<string, UiContentTarget> targets = [];
    Action? dropped;
    bool atAnyTime;
    int request;

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob<MasterJobCreateTargets>(this, CreateTargets);
        MasterJobManager.SubscriptJob(this, (MasterJobDestroyTargets _) =>
        {
            dropped = null;
            DestroyTargets();
        });
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerEndEvent turn) =>
        {
            if (turn.ControllerId == OwnerId) Drop();
        });
        // The time to choose is over.
        MasterBroadcast.SubscripBroadcast(this, (TimerEndsEvent _) =>
        {
            if (!atAnyTime) Drop();
        });
        MasterBroadcast.SubscripBroadcast(this, (PlayerDeadEvent dead) =>
        {
            if (targets.Remove(dead.ControllerID, out var target)) target.Destroy();
        });
        return Task.CompletedTask;
    }

    public async Task CreateTargets(MasterJobCreateTargets job)
    {
        ArgumentNullException.ThrowIfNull(job.Callback);
        Drop();
        (dropped, atAnyTime) = (job.Dropped, job.AtAnyTime);
        var mine = request;
        var players = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(job.AllPlayers))).Players ?? [];
        if (mine != request) return;
        foreach (var player in players)
        {
            if (job.IgnoreList.Contains(player.ConnectionId) || seats.Seat(player.ConnectionId) is not { } seat) continue;
            var target = new UiContentTarget(player, job);
            targets[player.ConnectionId] = target;
            seat.AddRing(target);
        }
    }

    /// <summary>Removes the marks before a choice was made, and tells whoever asked for them.</summary>
    void Drop()
    {
        DestroyTargets();
        var told = dropped;
        dropped = null;
        told?.Invoke();
    }

    public void DestroyTargets()
    {
        request++;
        foreach (var target in targets.Values) target.Destroy();
        targets.Clear();
    }
}
