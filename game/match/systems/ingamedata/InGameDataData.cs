namespace Tarnwick.Match.Systems;

/// <summary>Names of the match's shared data. Those about a single shot are followed by its number.</summary>
public static class InGameDataData
{
    public const string NEGOTIATED = "Negotiated";
    public const string REAL_GUN_SHOT_USED_COUNT = "RealGunShotUsed";
    public const string REAL_GUN_SHOT_EXECUTOR_ID = "RealGunShotExecutor";
    public const string REAL_GUN_SHOT_TARGET_ID = "RealGunShotTarget";
    public const string REAL_GUN_SHOT_USED_TURN = "REAL_GUN_SHOT_TURN";
    public const string REAL_GUN_SHOT_WASTED = "RealGunShotWasted";
    public const string REAL_GUN_GIVE_COUNT = "REAL_GUN_GIVE_COUNT";
    public const string COMMANDO_SHOT_COUNT = "COMMANDO_SHOT_COUNT";
    public const string SNIPER_SHOT_COUNT = "SNIPER_SHOT_COUNT";
}
