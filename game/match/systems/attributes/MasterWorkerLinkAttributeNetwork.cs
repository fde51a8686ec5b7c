namespace Tarnwick.Match.Systems;

/// <summary>Tells a player the attributes of his own entities. Anybody else could read from them what happened at night.</summary>
public sealed class MasterWorkerLinkAttributeNetwork : MatchNews
{
    public void AttributeChangedCallback(AttributeChangedEvent changed)
    {
        Tell(changed.Entity.ControllerId, new MessageAttributeChanged
        {
            EntityId = changed.Entity.EntityId,
            AttributeName = changed.AttributeName,
            Current = changed.Current,
            Max = changed.Max,
        });
    }

    public void OnWorkerAttributeListChangedCallback(WorkerAttributesListChangedEvent changed)
    {
        Tell(changed.ControllerId, new MessageWorkerAttributeListChanged
        {
            ControllerId = changed.ControllerId,
            EntityId = changed.EntityId,
            Attributes = changed.Attributes,
        });
    }

    /// <summary>Those of his role, and his health.</summary>
    public override async Task BringUpToDate(Player player)
    {
        var role = (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(player.ConnectionId))).Entity;
        role?.FindWorker<WorkerAttribute>()?.SyncAttributes();
        player.Entity.FindWorker<WorkerAttribute>()?.SyncAttributes();
    }
}
