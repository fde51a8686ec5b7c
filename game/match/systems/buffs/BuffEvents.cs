/*
 * Announces a buff gained or lost; only a gain names its audience.
 */
namespace Tarnwick.Match.Systems;

public sealed record EventBuffAdded(IEntity Entity, RuntimeBuff Buff, string[] AudienceIds) : IMasterWorkerArgs;
public sealed record EventBuffRemoved(IEntity Entity, RuntimeBuff Buff) : IMasterWorkerArgs;
