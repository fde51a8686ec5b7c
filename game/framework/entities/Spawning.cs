using System.Numerics;

namespace Tarnwick.Framework;

/// <summary>Describes an object to create, with its position and owner.</summary>
public sealed record SpawnObjectArgs
{
    public string ObjectPath { get; init; } = "";

    /// <summary>The template itself. Without it, <see cref="ObjectPath"/> is used.</summary>
    public Template? SceneObject { get; init; }
    public bool Pool { get; init; }
    public Vector3 Position { get; init; }
    public Quaternion Rotation { get; init; } = Quaternion.Identity;

    /// <summary>Whether to use the position of a spawn point instead of <see cref="Position"/>.</summary>
    public bool WithPointAddress { get; init; }
    public string GroupPoint { get; init; } = "";
    public int PointIndex { get; init; } = -1;
    public SceneObject? Parent { get; init; }
    public bool IsEntity { get; init; }

    /// <summary>Id of the player to whom it belongs; "-1" for nobody.</summary>
    public string ControllerId { get; init; } = "-1";

    /// <summary>Id of the entity; -1 for a new random one.</summary>
    public int EntityId { get; init; } = -1;
    public string Name { get; init; } = "";
    public string Team { get; init; } = "";
    public CustomDynamicData[] CustomStringDatas { get; init; } = [];

    /// <summary>Whether the match server also creates it on every phone.</summary>
    public bool Sync { get; init; }
}

public readonly record struct MasterJobSpawn(SpawnObjectArgs Args) : IMasterJobArgs<MasterJobSpawnCallback>;
public readonly record struct MasterJobSpawnCallback(SceneObject? SceneObject, IEntity? Entity) : IMasterJobCallback;

public readonly record struct MasterJobDeSpawn(SceneObject? SceneObject, IEntity? Entity = null, bool Pool = false) : IMasterJobArgs;

public sealed record SpawnObjectEvent(SceneObject SceneObject, IEntity? Entity, SpawnObjectArgs SpawnArgs) : IMasterWorkerArgs;
public sealed record DeSpawnObjectEvent(SceneObject? SceneObject, IEntity? Entity) : IMasterWorkerArgs;

/// <summary>The match server has told this phone its player's id.</summary>
public sealed record SetOwnerIdEvent(string OwnerId) : IMasterWorkerArgs;
