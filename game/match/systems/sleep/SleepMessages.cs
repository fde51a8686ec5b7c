/*
 * Tells a phone whether one entity is asleep; the id travels before the flag on both sides.
 */
namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Sleep.Messages.MessagePlayerSleepChanged", Direction.ToPhone)]
public sealed class MessagePlayerSleepChanged : Message
{
    public int EntityId;
    public bool Sleep;

    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityId);
        wire.Bool(ref Sleep);
    }
}
