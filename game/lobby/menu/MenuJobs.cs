namespace Tarnwick.Lobby;

/// <summary>Another page of the menu is shown; the first one is on the left.</summary>
public sealed record MenuLobbyTabChangedEvent(int Tab) : IMasterWorkerArgs;

/// <summary>Opens a place in the menu by its name. Unknown names are ignored.</summary>
public readonly record struct MasterJobGoGoGuider(string Guider) : IMasterJobArgs;

/// <summary>A place in the menu that others can open: a page, and a widget on it. If the widget is a button to a screen, that screen is opened.</summary>
public sealed record GuiderInfo(string tag, int tapIndex, Widget? targetTransform = null);
