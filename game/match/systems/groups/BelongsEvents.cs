namespace Tarnwick.Match.Systems;

public sealed record EventBelongsCreate(BelongsCreateInfo[] BelongsCreateInfo) : IMasterWorkerArgs;
public sealed record EventBelongsAdded(IEntity Entity, RuntimeBelongs Belongs, string[] AudienceIds) : IMasterWorkerArgs;
public sealed record EventBelongsRemoved(IEntity Entity, RuntimeBelongs Belongs) : IMasterWorkerArgs;
