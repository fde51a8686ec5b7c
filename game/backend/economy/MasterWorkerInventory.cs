namespace Tarnwick.Backend;

/// <summary>Keeps the player's items.</summary>
sealed class MasterWorkerInventory : VellMasterWorker
{
    Item[] items = [];

    public override void ActiveMasterWorker()
    {
        AtLogin<Item[]>("inventory", SetItems);
        Serve((VellSyncInventoryJob job) => Post("GetInventory", Player, job, reply => SetItems(reply.Items!)));
        Serve((VellGetInventoryJob _) => new VellGetInventoryJobCallback(items));
    }

    void SetItems(Item[] told)
    {
        items = told;
        MasterBroadcast.Broadcast(new VellInventoryChangedEvent(items)).Detach(this);
    }
}
