namespace Tarnwick.Match.Systems;

/// <summary>A player fell asleep or woke up; the audience are the players who are told.</summary>
public sealed record EventPlayerSleepChanged(IEntity Entity, bool Sleep, string[] Audience) : IMasterWorkerArgs;
