namespace Tarnwick.Match.Systems;

/// <summary>Begins to bring a joining phone up to date; the answer doesn't wait for the end.</summary>
public readonly record struct MasterJobSynchronizePlayer(Player Player) : IMasterJobArgs;
