namespace Tarnwick.Match.Systems;

public sealed record EventBelongsCreate(BelongsCreateInfo[] BelongsCreateInfo) : IMasterWorkerArgs;
public sealed record EventBelongsAdded(IEntity Entity, RuntimeBelongs Belongs, string[] AudienceIds) : IMasterWorkerArgs;
public sealed record EventBelongsRemoved(IEntity Entity, RuntimeBelongs Belongs) : IMasterWorkerArgs;

/// <param name="Key">Name of the changed variable.</param>
public sealed record EventBelongsLocalNamesChanged(RuntimeBelongs RuntimeBelongs, NameVariables LocalListVariables, List<string> IgnoreParameters, string Key)
    : IOptionalEvent;
public sealed record EventBelongsLocalListChanged(RuntimeBelongs RuntimeBelongs, ListVariables LocalListVariables, ListChange Change, int Index)
    : IOptionalEvent;
