namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.BuffManager.Messages.MessageBuffAdded", Direction.ToPhone)]
public sealed class MessageBuffAdded : HoldingMessage
{
    public string SourceId = "";

    public override void Travel(Wire wire)
    {
        base.Travel(wire);
        wire.Text(ref SourceId);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.BuffManager.Messages.MessageBuffRemoved", Direction.ToPhone)]
public sealed class MessageBuffRemoved : HoldingMessage;
