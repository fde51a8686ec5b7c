/*
 * Tells phones of stats gained, changed and lost; only the value change adds a field to those of
 * HoldingMessage.
 */
namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.StatManager.Messages.MessageStatAdded", Direction.ToPhone)]
public sealed class MessageStatAdded : HoldingMessage;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.StatManager.Messages.MessageStatChangedValue", Direction.ToPhone)]
public sealed class MessageStatChangedValue : HoldingMessage
{
    public float Value;

    public override void Travel(Wire wire)
    {
        // The base fields travel before the value, and both ends must keep this order.
        base.Travel(wire);
        wire.Float(ref Value);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.StatManager.Messages.MessageStatRemoved", Direction.ToPhone)]
public sealed class MessageStatRemoved : HoldingMessage;
