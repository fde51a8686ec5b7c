namespace Tarnwick.Match.Client;

// What the player's actions announce to whatever else a scene shows of them.

/// <summary>It is the time for an action.</summary>
public sealed record ActionHudActivationEvent(ActionHud Action) : IOptionalEvent;
public sealed record ActionHudInactivationEvent(ActionHud Action) : IOptionalEvent;

/// <summary>An action can be used.</summary>
public sealed record ActionHudEnabledEvent(ActionHud Action) : IOptionalEvent;
public sealed record ActionHudDisabledEvent(ActionHud Action) : IOptionalEvent;

/// <summary>The player wanted to use an action, and can't.</summary>
public sealed record ActionHudErroredEvent(ActionHud ActionHud, EnumError Error) : IOptionalEvent;
