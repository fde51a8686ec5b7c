namespace Tarnwick.Match.Client;

/// <summary>Darkens all living players except these.</summary>
public readonly record struct MasterJobTwilightGoDark(string[] IgnoreList) : IMasterJobArgs;

/// <summary>Darkens sleeping players.</summary>
public sealed class MasterWorkerPlayerTwilight : MasterWorkerAsync, IEntityHandlerMasterWorker
{
    readonly Dictionary<string, EntityPlayer> players = [];

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobTwilightGoDark job) => { GoDark(job.IgnoreList).Detach(this); });
        return Task.CompletedTask;
    }

    public Task GoDark(string[] ignoreList) => Go(dark: true, ignoreList);

    /// <summary>Lights up all living players except these.</summary>
    public Task GoLight(string[] ignoreList) => Go(dark: false, ignoreList);

    async Task Go(bool dark, string[] ignoreList)
    {
        var living = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players.Select(static player => player.ConnectionId).ToHashSet();
        foreach (var worker in GetAllWorkers<WorkerPlayerTwilight>().Where(worker => living.Contains(worker.Entity.ControllerId)))
            if (ignoreList.Contains(worker.Entity.ControllerId) == dark) worker.GoLight();
            else worker.GoDark();
    }

    public void AddEntity(IEntity entity)
    {
        if (entity is EntityPlayer player)
        {
            players[player.ControllerId] = player;
            player.OnCustomDataChanged += PlayerCustomDataChangedCallback;
        }
        if (!HaveWorker<WorkerPlayerTwilight>(entity, out var twilight)) return;
        AddToWorkers(twilight, entity.EntityId);
        twilight.Begin(players.GetValueOrDefault(entity.ControllerId)?.CustomDataHandler.Bool("Sleep") ?? false);
    }

    public void RemoveEntity(IEntity entity)
    {
        if (HaveWorker<WorkerPlayerTwilight>(entity, out _)) RemoveToWorkers(entity.EntityId);
        if (entity is not EntityPlayer player) return;
        players.Remove(player.ControllerId);
        player.OnCustomDataChanged -= PlayerCustomDataChangedCallback;
    }

    void PlayerCustomDataChangedCallback(EntityPlayer player, CustomDynamicDataHandler data, string key)
    {
        if (!data.GetValue("Sleep", out var sleep)) return;
        var twilight = GetAllWorkers<WorkerPlayerTwilight>().FirstOrDefault(worker => worker.Entity.ControllerId == player.ControllerId);
        if (sleep.boolValue) twilight?.GoDark();
        else twilight?.GoLight();
    }
}
