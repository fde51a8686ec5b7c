namespace Tarnwick.Match.Client;

/// <summary>Marks the players whom the player may pick, for whoever asks for a choice. Only the last request has marks.</summary>
public sealed class MasterWorkerTargetController(MasterWorkerPlayersHud players) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    readonly List<UiContentTarget> targets = [];
    int request;

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobCreateTargets job) =>
        {
            await CreateTargets(job.IgnoreList, job.Callback, job.Data);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobDestroyTargets _) =>
        {
            DestroyTargets();
        });
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerEndEvent turn) =>
        {
            if (turn.ControllerId == OwnerId) DestroyTargets();
        });
        // Whatever could be chosen, it had to be chosen in time.
        MasterBroadcast.SubscripBroadcast(this, (TimerEndsEvent _) => DestroyTargets());
        return Task.CompletedTask;
    }

    public async Task CreateTargets(string[] ignoreList, Action<UiContentCallbackTarget> callback, CustomDynamicData[] data)
    {
        ArgumentNullException.ThrowIfNull(callback);
        DestroyTargets();
        var mine = request;
        var living = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players ?? [];
        if (mine != request) return;
        foreach (var player in living)
        {
            if (ignoreList.Contains(player.ConnectionId) || players.Seat(player.ConnectionId) is not { } seat) continue;
            var target = new UiContentTarget(player, data, callback);
            targets.Add(target);
            seat.Surround(target);
        }
    }

    public void DestroyTargets()
    {
        request++;
        foreach (var target in targets) target.Destroy();
        targets.Clear();
    }
}
