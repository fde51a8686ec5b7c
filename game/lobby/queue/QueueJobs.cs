namespace Tarnwick.Lobby;

/// <summary>Checks again whether a running match waits for the player, and updates the buttons to a match.</summary>
public readonly record struct MasterJobRandomMatchCheckAccess : IMasterJobArgs;
