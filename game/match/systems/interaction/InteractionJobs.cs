using System.Numerics;

namespace Tarnwick.Match.Systems;

/// <summary>One stage of a move: where to, how long it takes, and what happens to whom on arrival.</summary>
public sealed record InterActorInfo(IEntity? Target, Vector3 Position, float Time, Action<IEntity?>? InterActorCallback = null);

/// <summary>Moves something from player to player; the answer comes when it has arrived at the last point.</summary>
public readonly record struct MasterJobInterActionPlayers(string InterActorTag, Vector3 StartPoint, InterActorInfo[] Infos)
    : IMasterJobArgs;
