namespace Tarnwick.Match.Systems;

public sealed record EventAddonAdded(RuntimeAddon RuntimeAddon, string[] AudienceIds) : IMasterWorkerArgs;
public sealed record EventAddonRemoved(RuntimeAddon RuntimeAddon) : IMasterWorkerArgs;
public sealed record EventAddonExecuted(RuntimeAddon RuntimeAddon, string[] AudienceIds) : IMasterWorkerArgs;
public sealed record EventAddonUnExecuted(RuntimeAddon RuntimeAddon, string[] AudienceIds) : IMasterWorkerArgs;
