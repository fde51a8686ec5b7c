using System.Numerics;

namespace Tarnwick.Match.Systems;

public sealed record EventEntityPositionChanged(IEntity Entity, Vector3 Position, Vector3 Rotation, Vector3 Scale) : IMasterWorkerArgs;

public struct EntityMovementInfo
{
    public int EntityId;
    public Vector3 Position, Rotation, Scale;

    public static void Travel(Wire wire, ref EntityMovementInfo info)
    {
        wire.Int(ref info.EntityId);
        wire.Vector3(ref info.Position);
        wire.Vector3(ref info.Rotation);
        wire.Vector3(ref info.Scale);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Movement.Messages.MessageEntityPositionChanged", Direction.ToPhone)]
public sealed class MessageEntityPositionChanged : Message
{
    public EntityMovementInfo Info;
    public override void Travel(Wire wire) => EntityMovementInfo.Travel(wire, ref Info);
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Movement.Messages.MessageEntityPositionSync", Direction.ToPhone)]
public sealed class MessageEntityPositionSync : Message
{
    public EntityMovementInfo[] Infos = [];
    public override void Travel(Wire wire) => wire.List(ref Infos, 40, EntityMovementInfo.Travel);
}
