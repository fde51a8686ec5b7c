/*
 * Tells phones to create an object or to remove an entity by its id. The order of calls in Travel
 * is the layout on the wire, so writer and reader must agree on it.
 */
using System.Numerics;

namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.SpawnManager.Messages.MessageSpawnObject", Direction.ToPhone)]
public sealed class MessageSpawnObject : Message
{
    public string ObjectPath = "", ControllerId = "", Name = "", Team = "";
    public bool Pool, IsEntity;
    public Vector3 Position;
    /// <summary>
    /// A default quaternion is all zeros and describes no rotation, hence the explicit identity.
    /// </summary>
    public Quaternion Rotation = Quaternion.Identity;
    /// <summary>
    /// The spawn job on the phone takes this number over, so that a later MessageDeSpawnObject
    /// finds the same entity.
    /// </summary>
    public int EntityId;
    public CustomDynamicData[] CustomData = [];

    public override void Travel(Wire wire)
    {
        wire.Text(ref ObjectPath);
        wire.Bool(ref Pool);
        wire.Vector3(ref Position);
        wire.Quaternion(ref Rotation);
        wire.Bool(ref IsEntity);
        wire.Text(ref ControllerId);
        wire.Int(ref EntityId);
        wire.Text(ref Name);
        wire.Text(ref Team);
        wire.Data(ref CustomData);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.SpawnManager.Messages.MessageDeSpawnObject", Direction.ToPhone)]
public sealed class MessageDeSpawnObject : Message
{
    public int EntityId;
    public bool Pool;

    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityId);
        wire.Bool(ref Pool);
    }
}
