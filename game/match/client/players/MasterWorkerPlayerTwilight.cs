namespace Tarnwick.Match.Client;

/// <summary>Shows players who sleep darker than those who are awake.</summary>
public sealed class MasterWorkerPlayerTwilight : MasterWorkerAsync, IEntityHandlerMasterWorker
{
    readonly Dictionary<string, EntityPlayer> players = [];

    public override Task ActiveMasterWorker() => Task.CompletedTask;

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
