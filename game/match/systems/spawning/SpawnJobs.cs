/*
 * Looks up a spawn point by group tag and index; the handler throws if there is none.
 */
using System.Numerics;

namespace Tarnwick.Match.Systems;

public readonly record struct MasterJobGetSpawnPoint(string GroupName, int Index) : IMasterJobArgs<MasterJobGetSpawnPointCallback>;
public readonly record struct MasterJobGetSpawnPointCallback(SceneObject? Point, Vector3 Position, Quaternion Rotation)
    : IMasterJobCallback;
