namespace Tarnwick.Match.Systems;

/// <summary>Tells a player the attributes of his own entities. Anybody else could read from them what happened at night.</summary>
public sealed class MasterWorkerLinkAttributeNetwork : MasterWorkerLink<MasterWorkerNetworkManager>
{
    public void AttributeChangedCallback(AttributeChangedEvent changed)
    {
        if (!Worker.IsServer) return;
        Worker.LinesHandler.SendToPlayer(changed.Entity.ControllerId, new MessageAttributeChanged
        {
            EntityId = changed.Entity.EntityId,
            AttributeName = changed.AttributeName,
            Current = changed.Current,
            Max = changed.Max,
        });
    }

    public void OnWorkerAttributeListChangedCallback(WorkerAttributesListChangedEvent changed)
    {
        if (!Worker.IsServer) return;
        Worker.LinesHandler.SendToPlayer(changed.ControllerId, new MessageWorkerAttributeListChanged
        {
            ControllerId = changed.ControllerId,
            EntityId = changed.EntityId,
            Attributes = changed.Attributes,
        });
    }
}
