namespace Tarnwick.Match.Client;

/// <summary>Lets the player choose somebody at the table, among all living players except those whose controller ids are ignored.</summary>
public readonly record struct MasterJobCreateTargets(
    string[] IgnoreList, Action<UiContentCallbackTarget> Callback, params CustomDynamicData[] Data)
    : IMasterJobArgs
{
    /// <summary>Icon and colour for what will happen to the chosen player.</summary>
    public VellResourcesImage? Icon { get; init; }
    public Colour? Colour { get; init; }

    /// <summary>Whether the dead can be chosen, too.</summary>
    public bool AllPlayers { get; init; }

    /// <summary>Whether the marks stay when a countdown ends. Only moderators can choose at any time.</summary>
    public bool AtAnyTime { get; init; }

    /// <summary>Called when the marks disappear before a choice was made.</summary>
    public Action? Dropped { get; init; }
}

public readonly record struct MasterJobDestroyTargets : IMasterJobArgs;

/// <summary>The chosen player, and the request's own data.</summary>
public sealed record UiContentCallbackTarget(int EntityId, string ControllerId, CustomDynamicData[] CustomDynamicData);
