namespace Tarnwick.Backend;

public static partial class VellApi
{
    // Groups live on the social server, but what costs something is decided here. A player's social id is his id there.

    public static Task<VellRequestToCreateGroupCallback> RequestToCreateGroup(
        string socialId, string groupName, string groupDescription, string groupAvatar, string groupLanguage, bool groupIsOpen) =>
        Ask(new VellRequestToCreateGroupJob(socialId, groupName, groupDescription, groupAvatar, groupLanguage, groupIsOpen));

    /// <summary>Lifts a group to the next level.</summary>
    public static Task<VellRequestToUpgradeGroupCallback> RequestToUpgradeGroup(string socialId, string groupId) =>
        Ask(new VellRequestToUpgradeGroupJob(socialId, groupId));

    public static Task<VellRequestToUpdateGroupCallback> RequestToUpdateGroup(string socialId, string groupId, string fieldName, string fieldValue) =>
        Ask(new VellRequestToUpdateGroupJob(socialId, groupId, fieldName, fieldValue));

    public static Task<VellRequestToFullUpdateGroupJobCallback> GroupFullUpdate(
        string socialId, string groupId, string name, string description, string avatar, string language, bool open) =>
        Ask(new VellRequestToFullUpdateGroupJob(socialId, groupId, name, description, avatar, language, open));

    public static Task<VellRequestToRemoveGroupCallback> RequestToRemoveGroup(string socialId, string groupId) =>
        Ask(new VellRequestToRemoveGroupJob(socialId, groupId));

    public static Task<VellGetGroupUpgradeCostJobCallback> GetGroupUpgradeCost(string socialId, string groupId, int groupLevel) =>
        Ask(new VellGetGroupUpgradeCostJob(socialId, groupId, groupLevel));

    public static Task<VellGetGroupUpdatesCostJobCallback> GetGroupUpdatesCost(string socialId, string groupId, int groupLevel) =>
        Ask(new VellGetGroupUpdatesCostJob(socialId, groupId, groupLevel));
}

/// <summary>What the next level costs, and what it brings.</summary>
/// <param name="CurrentGroupLabeledLobby">Whether the group may open tables under its own name.</param>
public sealed record GroupUpgradeCostInfo(
    [Key("cost.currency_name")] string CostCurrencyName, [Key("cost.currency_value")] int CostCurrencyValue,
    [Key("current_group_data.level")] int CurrentGroupLevel, [Key("current_group_data.max_member")] int CurrentGroupMaxMember,
    [Key("current_group_data.can_create_lobby_by_group_tag")] bool CurrentGroupLabeledLobby,
    [Key("next_group_data.level")] int NextGroupLevel, [Key("next_group_data.max_member")] int NextGroupMaxMember,
    [Key("next_group_data.can_create_lobby_by_group_tag")] bool NextGroupLabeledLobby);

/// <summary>What it costs to change one thing about a group.</summary>
public sealed record GroupUpdatesCostInfo(string FieldName, string CurrencyName, int CurrencyValue);

public readonly record struct VellRequestToCreateGroupJob(
    string SocialId, string GroupName, string GroupDescription, string GroupAvatar, string GroupLanguage, bool GroupIsOpen)
    : IMasterJobArgs<VellRequestToCreateGroupCallback>;
public readonly record struct VellRequestToCreateGroupCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellRequestToUpgradeGroupJob(string SocialId, string GroupId) : IMasterJobArgs<VellRequestToUpgradeGroupCallback>;
public readonly record struct VellRequestToUpgradeGroupCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellRequestToUpdateGroupJob(string SocialId, string GroupId, string FieldName, string FieldValue)
    : IMasterJobArgs<VellRequestToUpdateGroupCallback>;
public readonly record struct VellRequestToUpdateGroupCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellRequestToFullUpdateGroupJob(
    string SocialId, string GroupId, string Name, string Description, string Avatar, string Language, bool Open)
    : IMasterJobArgs<VellRequestToFullUpdateGroupJobCallback>;
public readonly record struct VellRequestToFullUpdateGroupJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellRequestToRemoveGroupJob(string SocialId, string GroupId) : IMasterJobArgs<VellRequestToRemoveGroupCallback>;
public readonly record struct VellRequestToRemoveGroupCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellGetGroupUpgradeCostJob(string SocialId, string GroupId, int GroupLevel)
    : IMasterJobArgs<VellGetGroupUpgradeCostJobCallback>;
public readonly record struct VellGetGroupUpgradeCostJobCallback(
    bool Success, VellErrorCode ErrorCode, [Key("upgrade_data")] GroupUpgradeCostInfo? CostData) : IVellAnswer;

public readonly record struct VellGetGroupUpdatesCostJob(string SocialId, string GroupId, int GroupLevel)
    : IMasterJobArgs<VellGetGroupUpdatesCostJobCallback>;
public readonly record struct VellGetGroupUpdatesCostJobCallback(
    bool Success, VellErrorCode ErrorCode, [Key("cost")] GroupUpdatesCostInfo[] UpdatesCost) : IVellAnswer;
