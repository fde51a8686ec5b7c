/*
 * Carries stat changes to listeners; additions and value changes name their audience, while
 * removals name none.
 */
namespace Tarnwick.Match.Systems;

public sealed record EventStatAdded(IEntity Entity, RuntimeStat Stat, string[] AudienceIds) : IMasterWorkerArgs;
public sealed record EventStatChangedValue(IEntity Entity, RuntimeStat Stat, string[] AudienceIds) : IMasterWorkerArgs;
public sealed record EventStatRemoved(IEntity Entity, RuntimeStat Stat) : IMasterWorkerArgs;
