namespace Tarnwick.Match.Client;

// What the player's actions announce to whatever else a scene shows of them.

/// <summary>It is the time for an action.</summary>
public sealed record ActionHudActivationEvent(ActionHud Action) : IMasterWorkerArgs;
public sealed record ActionHudInactivationEvent(ActionHud Action) : IMasterWorkerArgs;

/// <summary>An action can be used.</summary>
public sealed record ActionHudEnabledEvent(ActionHud Action) : IMasterWorkerArgs;
public sealed record ActionHudDisabledEvent(ActionHud Action) : IMasterWorkerArgs;

/// <summary>The player wanted to use an action, and can't.</summary>
public sealed record ActionHudErroredEvent(ActionHud ActionHud, EnumError Error) : IMasterWorkerArgs;
