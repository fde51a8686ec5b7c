/*
 * Tells phones of buffs gained and lost; a loss needs no more than the fields every holding
 * message has.
 */
namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.BuffManager.Messages.MessageBuffAdded", Direction.ToPhone)]
public sealed class MessageBuffAdded : HoldingMessage
{
    /// <summary>The server's time when the buff was added.</summary>
    public float AddedTime;
    public string SourceId = "";

    public override void Travel(Wire wire)
    {
        // The shared fields go first for writer and reader alike; otherwise each value would be
        // read from another's place.
        base.Travel(wire);
        wire.Float(ref AddedTime);
        wire.Text(ref SourceId);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.BuffManager.Messages.MessageBuffRemoved", Direction.ToPhone)]
public sealed class MessageBuffRemoved : HoldingMessage;
