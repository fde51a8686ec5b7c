namespace Tarnwick.Match.Systems;

/// <summary>Takes attributes from the match server on a phone; on the server, charges for night actions.</summary>
public sealed class MasterWorkerLinksAttribute : MasterWorkerLink<MasterWorkerAttribute>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageAttributeChanged>(this, message =>
            Worker.Of(message.EntityId)?.SetAttribute(message.AttributeName, message.Current));
        MessageManager.SubscribeReusable<MessageWorkerAttributeListChanged>(this, message =>
            Worker.SetWorkerAttributes(message.ControllerId, message.EntityId, message.Attributes));
    }

    public void ActionAddedCallback(ActionAddedEvent added) =>
        Worker.Of(added.ActionHolder.Executor)?.DecreaseAttribute(added.ActionHolder.Info.CostName, 1);

    /// <summary>Refunds the price of a withdrawn action.</summary>
    public void ActionRemovedCallback(ActionRemovedEvent removed) =>
        Worker.Of(removed.ActionHolder.Executor)?.IncreaseAttribute(removed.ActionHolder.Info.CostName, 1);
}
