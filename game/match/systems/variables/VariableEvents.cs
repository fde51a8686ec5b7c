namespace Tarnwick.Match.Systems;

/// <summary>Mirrored variables were added or changed.</summary>
public sealed record EventVariablesChanged(NetworkVariables Variables) : IMasterWorkerArgs;

/// <summary>This phone has new name variables to mirror.</summary>
public sealed record EventNewNameVariableAdded(string Id) : IMasterWorkerArgs;

public sealed record EventNamedVariablesChanged(string Id, NameVariables Variables, string[] Audiences) : IMasterWorkerArgs;
public sealed record EventListedVariablesChanged(string Id, ListVariables Variables, ListChange Change, int Index, string[] Audiences) : IMasterWorkerArgs;
