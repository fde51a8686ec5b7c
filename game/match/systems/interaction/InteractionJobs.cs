using System.Numerics;

namespace Tarnwick.Match.Systems;

/// <summary>A stage of a movement, with its end, its duration, and an action on arrival.</summary>
public sealed record InterActorInfo(IEntity? Target, Vector3 Position, float Time, Action<IEntity?>? InterActorCallback = null);

/// <summary>Moves an object from player to player. The answer comes when it has reached the last point.</summary>
public readonly record struct MasterJobInterActionPlayers(string InterActorTag, Vector3 StartPoint, InterActorInfo[] Infos)
    : IMasterJobArgs;
