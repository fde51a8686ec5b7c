namespace Tarnwick.Lobby;

/// <summary>The menu shows another page; the first is at the left.</summary>
public sealed record MenuLobbyTabChangedEvent(int Tab) : IMasterWorkerArgs;

/// <summary>Leads the player to a place of the menu, by its name. A name that no place has leads nowhere.</summary>
public readonly record struct MasterJobGoGoGuider(string Guider) : IMasterJobArgs;

/// <summary>A place of the menu that others can lead to: a page, and what is to be seen on it. Where that is a way, they are led on to its end.</summary>
public sealed record GuiderInfo(string tag, int tapIndex, Widget? targetTransform = null);
