using System.Text.Json;

namespace Tarnwick.Backend;

public static partial class VellApi
{
    public static Task<VellSyncHintsJobCallback> SyncHints() => Ask(new VellSyncHintsJob());

    /// <summary>The hints that the player hasn't followed yet; null when nobody has asked the backend for them so far.</summary>
    /// <param name="searchParameterType">"Scene", "HintType" or "Tag".</param>
    public static async Task<HintInfo[]?> GetHints(string searchParameterType, string searchParameterValue) =>
        (await Ask(new VellGetHintsJob(searchParameterType, searchParameterValue))).HintsInfo;

    public static Task<VellReachHintJobCallback> ReachHint(string scene, string tag) => Ask(new VellReachHintJob(tag, scene));
}

/// <summary>A pointer to something that the player hasn't tried yet.</summary>
/// <param name="Version">Of a hint for everybody: a new one is shown also to those who followed the old.</param>
public sealed record HintInfo(int Id, string Tag, [Key("scene")] string SceneName, string Version = "")
{
    /// <summary>"Player", whom the backend remembers, or "Public", for everybody: the list in which it came tells which.</summary>
    public string Type { get; init; } = "Player";

    public bool Reached { get; internal set; }
}

/// <summary>The number of lessons that the player has skipped. Always 0: nobody counts them.</summary>
public readonly record struct MasterJobGetTutorialSkipCount : IMasterJobArgs<MasterJobGetTutorialSkipCountCallback>;
public readonly record struct MasterJobGetTutorialSkipCountCallback(int SkipCount) : IMasterJobCallback;

public readonly record struct VellSyncHintsJob : IMasterJobArgs<VellSyncHintsJobCallback>;
public readonly record struct VellSyncHintsJobCallback(
    bool Success, VellErrorCode ErrorCode, [Key("hints.player_hints")] HintInfo[] Own, [Key("hints.public_hints")] HintInfo[] Public) : IVellAnswer
{
    public HintInfo[] HintsInfo =>
    [
        .. Own.Select(static hint => hint with { Version = "None" }),
        .. Public.Select(static hint =>
            hint.Version.Length > 0 ? hint with { Type = "Public" } : throw new JsonException("A hint for everybody lacks its version.")),
    ];
}

public readonly record struct VellGetHintsJob(string SearchParameterType, string SearchParameterValue) : IMasterJobArgs<VellGetHintsJobCallback>;
public readonly record struct VellGetHintsJobCallback(HintInfo[]? HintsInfo) : IMasterJobCallback;

public readonly record struct VellReachHintJob(string Tag, string Scene) : IMasterJobArgs<VellReachHintJobCallback>;
public readonly record struct VellReachHintJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
