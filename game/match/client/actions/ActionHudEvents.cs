namespace Tarnwick.Match.Client;

// Events of the player's actions, for other huds of the scene.

/// <summary>An action's time has begun, even if the player can't use it.</summary>
public sealed record ActionHudActivationEvent(ActionHud Action) : IOptionalEvent;
public sealed record ActionHudInactivationEvent(ActionHud Action) : IOptionalEvent;

/// <summary>An action can be used.</summary>
public sealed record ActionHudEnabledEvent(ActionHud Action) : IOptionalEvent;
public sealed record ActionHudDisabledEvent(ActionHud Action) : IOptionalEvent;

/// <summary>The player wanted to use an action, and can't.</summary>
public sealed record ActionHudErroredEvent(ActionHud ActionHud, EnumError Error) : IOptionalEvent;
