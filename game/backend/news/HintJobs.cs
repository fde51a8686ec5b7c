using System.Text.Json;

namespace Tarnwick.Backend;

public static partial class VellApi
{
    public static Task<VellSyncHintsJobCallback> SyncHints() => Ask(new VellSyncHintsJob());

    /// <summary>Hints that the player hasn't followed yet; null if they weren't loaded yet.</summary>
    /// <param name="searchParameterType">"Scene", "HintType" or "Tag".</param>
    public static async Task<HintInfo[]?> GetHints(string searchParameterType, string searchParameterValue) =>
        (await Ask(new VellGetHintsJob(searchParameterType, searchParameterValue))).HintsInfo;

    public static Task<VellReachHintJobCallback> ReachHint(string scene, string tag) => Ask(new VellReachHintJob(tag, scene));
}

/// <summary>A hint about something that the player hasn't tried yet.</summary>
/// <param name="Version">Version of a hint for all players: a new one is shown again to everybody.</param>
public sealed record HintInfo(int Id, string Tag, [Key("scene")] string SceneName, string Version = "")
{
    /// <summary>"Player" if the backend remembers who has seen it, "Public" for hints to all players.</summary>
    public string Type { get; init; } = "Player";

    public bool Reached { get; internal set; }
}

/// <summary>Number of tutorials that the player has skipped. Always 0, because they aren't counted.</summary>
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
