namespace Tarnwick.Lobby;

/// <summary>Looks again whether a match waits for the player, and opens the ways to a table accordingly.</summary>
public readonly record struct MasterJobRandomMatchCheckAccess : IMasterJobArgs;
