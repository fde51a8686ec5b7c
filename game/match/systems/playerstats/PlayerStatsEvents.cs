namespace Tarnwick.Match.Systems;

/// <summary>Comes every few seconds, changed or not.</summary>
public sealed record PlayerStatsChangedEvent(IEntity Entity, Dictionary<string, int> Stats) : IMasterWorkerArgs;
