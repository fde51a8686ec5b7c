using System.Numerics;

namespace Tarnwick.Match.Systems;

public sealed record OnInterActionStartedEvent(string InterActionTag, Vector3 StartPosition) : IMasterWorkerArgs;
public sealed record OnInterActionEndedEvent(string InterActorTag) : IMasterWorkerArgs;
public sealed record OnInterActionPointStartEvent(string InterActorTag, Vector3 Point, float Time) : IMasterWorkerArgs;
public sealed record OnInterActionPointEndEvent(string InterActorTag, Vector3 Position) : IMasterWorkerArgs;
public sealed record OnInterActionPositionChangedEvent(string InterActorTag, Vector3 Point, Quaternion Rotation) : IMasterWorkerArgs;
