namespace Tarnwick.Match.Systems;

/// <summary>Starts to bring a joining phone up to date; the answer comes before that is finished.</summary>
public readonly record struct MasterJobSynchronizePlayer(Player Player) : IMasterJobArgs;
