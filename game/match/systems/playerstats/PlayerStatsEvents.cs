namespace Tarnwick.Match.Systems;

/// <summary>Raised every few seconds, even without changes.</summary>
public sealed record PlayerStatsChangedEvent(IEntity Entity, Dictionary<string, int> Stats) : IMasterWorkerArgs;
