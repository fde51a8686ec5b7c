namespace Tarnwick.Match.Client;

/// <summary>Lets the player pick somebody at the table: every living player can be touched but those whose controller ids are ignored.</summary>
public readonly record struct MasterJobCreateTargets(
    string[] IgnoreList, Action<UiContentCallbackTarget> Callback, params CustomDynamicData[] Data)
    : IMasterJobArgs
{
    /// <summary>What will happen to whoever is picked, and its colour.</summary>
    public VellResourcesImage? Icon { get; init; }
    public Colour? Colour { get; init; }

    /// <summary>The dead can be picked too.</summary>
    public bool AllPlayers { get; init; }

    /// <summary>Somebody else has asked for a choice before this one was made.</summary>
    public Action? Dropped { get; init; }
}

public readonly record struct MasterJobDestroyTargets : IMasterJobArgs;

/// <summary>Whom the player touched, and what the asker gave along.</summary>
public sealed record UiContentCallbackTarget(int EntityId, string ControllerId, CustomDynamicData[] CustomDynamicData);
