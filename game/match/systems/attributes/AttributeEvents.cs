namespace Tarnwick.Match.Systems;

public sealed record AttributeChangedEvent(IEntity Entity, string AttributeName, float Current, float Max) : IMasterWorkerArgs;

/// <summary>An entity has gained or lost attributes; carries all that it has now.</summary>
public sealed record WorkerAttributesListChangedEvent(string ControllerId, int EntityId, BaseAttribute[] Attributes) : IMasterWorkerArgs;
