namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>Reads the features with their conditions.</summary>
    public static Task<VellGetFeatureAccessListJobCallback> GetFeatureAccessList() => Ask(new VellGetFeatureAccessListJob());

    /// <param name="feature">One of <see cref="FeatureName"/>.</param>
    public static Task<VellCheckFeatureAccessForPlayerJobCallback> AccessToFeature(string feature) =>
        Ask(new VellCheckFeatureAccessForPlayerJob(feature));

    public static Task<VellJobSyncFeatureFlagsCallback> SyncFeatureFlags() => Ask(new VellJobSyncFeatureFlags());
    public static async Task<FeatureFlagInfo[]?> GetFeatureFlags() => (await Ask(new VellJobGetFeatureFlags())).FeatureFlags;
}

/// <summary>The names of features that can be closed to a player.</summary>
public static class FeatureName
{
    public const string
        QUEUE = "Queue", REPORT = "Report", CREATE_LOBBY = "CreateLobby", JOIN_LOBBY = "JoinLobby", RENAME = "Rename", SAVE_CUSTOM = "SaveCustom",
        REVIEW_AGAIN_REQUEST = "ReviewAgainRequest", REVIEW_CASE = "ReviewCase", ENTER_GROUP = "EnterGroup", ENTER_PRIVATE_CHAT = "EnterPrivateChat",
        ENTER_SOCIAL = "EnterSocial", NONE = "NONE";
}

public enum Operator { EQ, GT, LT, GTEQ, LTEQ }

/// <summary>A condition of a feature.</summary>
public sealed record FeatureAccessCondition(
    string EngName, string FaName, [Key("user_value")] string CurrentValue, string TargetValue, Operator Operator)
{
    public bool Pass => Operator switch
    {
        Operator.EQ => CurrentValue == TargetValue,
        Operator.GT => CurrentValue.ToInt() > TargetValue.ToInt(),
        Operator.LT => CurrentValue.ToInt() < TargetValue.ToInt(),
        Operator.GTEQ => CurrentValue.ToInt() >= TargetValue.ToInt(),
        Operator.LTEQ => CurrentValue.ToInt() <= TargetValue.ToInt(),
        _ => false,
    };
}

/// <param name="Access">The result; the conditions only explain it.</param>
public sealed record FeatureAccessData(string ENGFeature, string FAFeature, [Key("conditions")] JsonArray Told, [One] bool Access)
{
    /// <summary>The conditions, without unreadable ones.</summary>
    public FeatureAccessCondition[] Conditions { get; } = [.. Records.Readable<FeatureAccessCondition>(Told)];
}

/// <summary>Opens, announces or hides a part of the lobby for all players.</summary>
public sealed record FeatureFlagInfo(string Feature, int Status, [Key("content")] KeyValuePair<string, string>[] Told)
{
    public Dictionary<string, string> Contents { get; } = new(Told);
}

public readonly record struct VellGetFeatureAccessListJob : IMasterJobArgs<VellGetFeatureAccessListJobCallback>;
public readonly record struct VellGetFeatureAccessListJobCallback(
    bool Success, VellErrorCode ErrorCode, [Key("feature_access_list")] FeatureAccessData[] FeatureAccessDataArray) : IVellAnswer;

public readonly record struct VellCheckFeatureAccessForPlayerJob(string Feature) : IMasterJobArgs<VellCheckFeatureAccessForPlayerJobCallback>;
public readonly record struct VellCheckFeatureAccessForPlayerJobCallback(bool Success, VellErrorCode ErrorCode, bool Result)
    : IVellAnswer;

public readonly record struct VellJobSyncFeatureFlags : IMasterJobArgs<VellJobSyncFeatureFlagsCallback>;
public readonly record struct VellJobSyncFeatureFlagsCallback(
    bool Success, VellErrorCode ErrorCode, [Key("features_status")] FeatureFlagInfo[] FeatureFlags) : IVellAnswer;

public readonly record struct VellJobGetFeatureFlags : IMasterJobArgs<VellJobGetFeatureFlagsCallback>;
public readonly record struct VellJobGetFeatureFlagsCallback(FeatureFlagInfo[]? FeatureFlags) : IMasterJobCallback;
