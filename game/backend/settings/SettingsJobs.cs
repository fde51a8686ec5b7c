namespace Tarnwick.Backend;

public static partial class VellApi
{
    public static Task<VellSyncGameDataJobCallback> SyncGameData() => Ask(new VellSyncGameDataJob("27"));
    public static Task<VellGetGameDataJobCallback> GetGameData() => Ask(new VellGetGameDataJob());

    /// <summary>A value stored for the player, as this phone knows it; empty if there is none.</summary>
    public static async Task<string?> GetCustomData(string key) => (await Ask(new VellGetCustomDataJob(key))).Value;
    public static Task<VellSetCustomDataJobCallback> SetCustomData(string key, string value) => Ask(new VellSetCustomDataJob(key, value));
}

/// <summary>Data for all players: the newest version, the prices of a match and of another name.</summary>
/// <param name="VersionUrl">Download page of the newest version.</param>
public sealed record GameDataInfo(
    string Version, string BundleVersion, [Key("random_currency")] int RandomMatchGold = 100, [Key("custom_currency")] int CustomMatchGold = 100,
    [Key("rename_currency")] int RenameGems = 0, [Key("custom_url")] string VersionUrl = "", bool PlayerIsInGame = false);

public readonly record struct VellSyncGameDataJob(string BundleVersionCode) : IMasterJobArgs<VellSyncGameDataJobCallback>;
public readonly record struct VellSyncGameDataJobCallback(bool Success, VellErrorCode ErrorCode, GameDataInfo GameData)
    : IVellAnswer;

public readonly record struct VellGetGameDataJob : IMasterJobArgs<VellGetGameDataJobCallback>;
public readonly record struct VellGetGameDataJobCallback(GameDataInfo? GameDataInfo) : IMasterJobCallback;

public readonly record struct VellGetCustomDataJob(string Key) : IMasterJobArgs<VellGetCustomDataJobCallback>;
public readonly record struct VellGetCustomDataJobCallback(string? Value) : IMasterJobCallback;

public readonly record struct VellSetCustomDataJob(string Key, string Value) : IMasterJobArgs<VellSetCustomDataJobCallback>;
/// <param name="Key">Key and value that the backend has stored; both are empty after a failure.</param>
public readonly record struct VellSetCustomDataJobCallback(bool Success, VellErrorCode ErrorCode, string Key = "", string Value = "") : IVellAnswer;
