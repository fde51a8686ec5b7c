namespace Tarnwick.Match.Systems;

/// <summary>A player fell asleep or woke up. The audience is told.</summary>
public sealed record EventPlayerSleepChanged(IEntity Entity, bool Sleep, string[] Audience) : IMasterWorkerArgs;
