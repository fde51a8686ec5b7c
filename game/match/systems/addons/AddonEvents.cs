namespace Tarnwick.Match.Systems;

public sealed record EventAddonAdded(RuntimeAddon RuntimeAddon, string[] AudienceIds) : IMasterWorkerArgs;
public sealed record EventAddonRemoved(RuntimeAddon RuntimeAddon) : IMasterWorkerArgs;
public sealed record EventAddonExecuted(RuntimeAddon RuntimeAddon, string[] AudienceIds) : IMasterWorkerArgs;
public sealed record EventAddonUnExecuted(RuntimeAddon RuntimeAddon, string[] AudienceIds) : IMasterWorkerArgs;

/// <param name="Key">Name of the changed variable.</param>
public sealed record EventAddonLocalNamesChanged(RuntimeAddon RuntimeAddon, NameVariables LocalListVariables, List<string> IgnoreParameters, string Key)
    : IOptionalEvent;
public sealed record EventAddonLocalListChanged(RuntimeAddon RuntimeAddon, ListVariables LocalListVariables, ListChange Change, int Index) : IOptionalEvent;
