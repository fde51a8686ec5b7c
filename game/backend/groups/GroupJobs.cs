namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>A player's groups; without a name the present player's own, including those that he has asked to join.</summary>
    public static Task<MasterJobSocialGetUserGroupsCallback> GetUserGroups(string who = "") => Ask(new MasterJobSocialGetUserGroups(who));

    /// <summary>Searches by a part of the name or by the whole id. An empty text finds all groups.</summary>
    public static Task<MasterJobSocialGetAllGroupsCallback> GetGroupList(string name, string cursor = "") => Ask(new MasterJobSocialGetAllGroups(name, cursor));

    /// <param name="state">Requests and banned players are only returned to leaders; any other value returns the members.</param>
    public static Task<MasterJobSocialGetGroupUsersCallback> GetGroupUsers(string groupId, EnumGroupStat state = EnumGroupStat.None, string cursor = "") =>
        Ask(new MasterJobSocialGetGroupUsers(groupId, (int)state, cursor));

    /// <param name="request">"Join" or "Leave"; about another player "Accept", "Reject", "Kick", "Ban", "UnBan", "Promote" or "Demote".</param>
    public static Task<MasterJobSocialGroupRequestsCallback> GroupRequest(string request, string groupId, string who = "") =>
        Ask(new MasterJobSocialGroupRequests(request, groupId, who));

    /// <summary>Chooses the group shown beside the player's name.</summary>
    public static Task<VellSelectGroupCallback> SelectGroup(string groupId) => Ask(new VellSelectGroupJob(groupId));

    // Requests that cost something. A player's social id is his unique id.

    public static Task<VellRequestToCreateGroupCallback> RequestToCreateGroup(
        string socialId, string groupName, string groupDescription, string groupAvatar, string groupLanguage, bool groupIsOpen) =>
        Ask(new VellRequestToCreateGroupJob(socialId, groupName, groupDescription, groupAvatar, groupLanguage, groupIsOpen));

    /// <summary>Raises a group to the next level.</summary>
    /// <param name="groupLevel">Its present level, so that a repeated request isn't charged twice.</param>
    public static Task<VellRequestToUpgradeGroupCallback> RequestToUpgradeGroup(string socialId, string groupId, int groupLevel) =>
        Ask(new VellRequestToUpgradeGroupJob(socialId, groupId, groupLevel));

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

public enum EnumGroupStat { SuperAdmin, Admin, Member, JoinRequest, Banned, None }

/// <param name="AvatarUrl">Its emblem.</param>
/// <param name="Open">Whether players can join without a request.</param>
public sealed record ApiSocialGroup(string Id, string Name, string Description, string AvatarUrl, bool Open, int Level, int EdgeCount, int MaxCount);

/// <summary>A group, and a player's rank in it.</summary>
public sealed record ApiSocialGroupList(ApiSocialGroup Group, int State)
{
    public EnumGroupStat Stat => (EnumGroupStat)State;
}

public sealed record GroupUser(string UniqueId, string DisplayName, int State, string Gender = "", string Outfit = "")
{
    public EnumGroupStat Stat => (EnumGroupStat)State;
}

public readonly record struct MasterJobSocialGetUserGroups(string TargetUniqueId) : IMasterJobArgs<MasterJobSocialGetUserGroupsCallback>;
public readonly record struct MasterJobSocialGetUserGroupsCallback(
    bool Success, VellErrorCode ErrorCode, ApiSocialGroupList[] Groups, string SelectedGroupId, int GroupMaxCount = 0) : IVellAnswer;
public readonly record struct MasterJobSocialGetAllGroups(string Name, string Cursor) : IMasterJobArgs<MasterJobSocialGetAllGroupsCallback>;
public readonly record struct MasterJobSocialGetAllGroupsCallback(
    bool Success, VellErrorCode ErrorCode, ApiSocialGroup[] Groups, string Cursor = "") : IVellAnswer;
public readonly record struct MasterJobSocialGetGroupUsers(string GroupId, int State, string Cursor) : IMasterJobArgs<MasterJobSocialGetGroupUsersCallback>;
public readonly record struct MasterJobSocialGetGroupUsersCallback(
    bool Success, VellErrorCode ErrorCode, GroupUser[] Users, int MyState = (int)EnumGroupStat.None, string Cursor = "") : IVellAnswer;
public readonly record struct MasterJobSocialGroupRequests(string Request, string GroupId, string TargetUniqueId)
    : IMasterJobArgs<MasterJobSocialGroupRequestsCallback>;
public readonly record struct MasterJobSocialGroupRequestsCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
public readonly record struct VellSelectGroupJob(string GroupId) : IMasterJobArgs<VellSelectGroupCallback>;
public readonly record struct VellSelectGroupCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

/// <summary>Price and benefits of a group's next level.</summary>
/// <param name="CurrentGroupLabeledLobby">Whether the group can open tables under its own name.</param>
public sealed record GroupUpgradeCostInfo(
    [Key("cost.currency_name")] string CostCurrencyName, [Key("cost.currency_value")] int CostCurrencyValue,
    [Key("current_group_data.level")] int CurrentGroupLevel, [Key("current_group_data.max_member")] int CurrentGroupMaxMember,
    [Key("current_group_data.can_create_lobby_by_group_tag")] bool CurrentGroupLabeledLobby,
    [Key("next_group_data.level")] int NextGroupLevel, [Key("next_group_data.max_member")] int NextGroupMaxMember,
    [Key("next_group_data.can_create_lobby_by_group_tag")] bool NextGroupLabeledLobby);

/// <summary>The price of changing one field of a group.</summary>
public sealed record GroupUpdatesCostInfo(string FieldName, string CurrencyName, int CurrencyValue);

public readonly record struct VellRequestToCreateGroupJob(
    string SocialId, string GroupName, string GroupDescription, string GroupAvatar, string GroupLanguage, bool GroupIsOpen)
    : IMasterJobArgs<VellRequestToCreateGroupCallback>;
public readonly record struct VellRequestToCreateGroupCallback(bool Success, VellErrorCode ErrorCode, string GroupId = "") : IVellAnswer;

public readonly record struct VellRequestToUpgradeGroupJob(string SocialId, string GroupId, int GroupLevel) : IMasterJobArgs<VellRequestToUpgradeGroupCallback>;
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
