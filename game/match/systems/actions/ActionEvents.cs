namespace Tarnwick.Match.Systems;

public sealed record ActionAddedEvent(ActionHolder ActionHolder) : IMasterWorkerArgs;

/// <summary>Somebody has withdrawn his action.</summary>
public sealed record ActionRemovedEvent(ActionHolder ActionHolder) : IMasterWorkerArgs;
