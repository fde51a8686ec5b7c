namespace Tarnwick.Match.Systems;

/// <summary>Counts a player's speaking turns in which his microphone sent nothing.</summary>
public sealed class PlayerAFKInfo(string controllerId)
{
    public string ControllerId { get; } = controllerId;
    public int SpeakingAFKTimes { get; set; }
    public bool AFK { get; set; }
}

public readonly record struct MasterJobGetPlayerAFKInfo(string ControllerId) : IMasterJobArgs<MasterJobGetPlayerAFKInfoCallback>;
public readonly record struct MasterJobGetPlayerAFKInfoCallback(PlayerAFKInfo? Info) : IMasterJobCallback;
