namespace Tarnwick.Match.Systems;

public sealed record GameStatusChangedEvent(GameStatusTag Tag, string Message) : IMasterWorkerArgs;
public sealed record StatusMessageChangedEvent(string Message) : IMasterWorkerArgs;
public sealed record GameVisualEffectChangedEvent(GameVisualEffectTag Tag) : IMasterWorkerArgs;
