namespace Tarnwick.Match.Systems;

[Message("ServerSide.Scripts.MasterWorkers.Die.Messages.MessageDie", Direction.ToPhone)]
public sealed class MessageDie : Message
{
    public string UniqId = "";
    public int EntityId;

    public override void Travel(Wire wire)
    {
        wire.Text(ref UniqId);
        wire.Int(ref EntityId);
    }
}
