using System.Numerics;

namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.PlayersInteraction.Messages.MessageOnInterActionStarted", Direction.ToPhone)]
public sealed class MessageOnInterActionStarted : Message
{
    public string InterActionTag = "";
    public Vector3 StartPosition;

    public override void Travel(Wire wire)
    {
        wire.Text(ref InterActionTag);
        wire.Vector3(ref StartPosition);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.PlayersInteraction.Messages.MessageOnInterActionEnded", Direction.ToPhone)]
public sealed class MessageOnInterActionEnded : Message
{
    public string InterActorTag = "";

    public override void Travel(Wire wire) => wire.Text(ref InterActorTag);
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.PlayersInteraction.Messages.MessageOnInterActionPointStart", Direction.ToPhone)]
public sealed class MessageOnInterActionPointStart : Message
{
    public string InterActorTag = "";
    public Vector3 Point;
    public float Time;

    public override void Travel(Wire wire)
    {
        wire.Text(ref InterActorTag);
        wire.Vector3(ref Point);
        wire.Float(ref Time);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.PlayersInteraction.Messages.MessageOnInterActionPointEnd", Direction.ToPhone)]
public sealed class MessageOnInterActionPointEnd : Message
{
    public string InterActionTag = "";
    public Vector3 Point;

    public override void Travel(Wire wire)
    {
        wire.Text(ref InterActionTag);
        wire.Vector3(ref Point);
    }
}
