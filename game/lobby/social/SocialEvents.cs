namespace Tarnwick.Lobby;

public sealed record SocialConnectedEvent : IMasterWorkerArgs;
public sealed record SocialDisconnectedEvent : IMasterWorkerArgs;

/// <summary>A new or changed message in a chat that the player reads.</summary>
public sealed record SocialMessageReceivedEvent(ChannelMessage Message) : IMasterWorkerArgs;

/// <summary>Something has just happened that the player should know of.</summary>
public sealed record SocialNotificationReceivedEvent(SocialNotice Notification) : IMasterWorkerArgs;

/// <summary>Players who read a channel now, without hidden ones.</summary>
public sealed record SocialPresence(string ChannelId, string[] Presences);
public sealed record SocialReceivedChannelPresenceEvent(SocialPresence Presence) : IMasterWorkerArgs;

/// <summary>The player has left a channel on one of his phones.</summary>
public sealed record SocialLeaveChatEvent(string ChannelId) : IMasterWorkerArgs;

/// <summary>The player's groups are known anew.</summary>
public sealed record SocialGroupUserSyncedEvent(IReadOnlyCollection<ApiSocialGroupList> UserGroups) : IMasterWorkerArgs;

/// <summary>Something about the player's friends, groups or notices is no longer as it was.</summary>
public sealed record SocialChangedEvent : IMasterWorkerArgs;

/// <summary>A group was founded, or wasn't, and the player may have paid for it.</summary>
public sealed record SocialGroupCreatedEvent : IMasterWorkerArgs;

/// <summary>Raised after a try to change or upgrade a group.</summary>
public sealed record SocialGroupUpdatedEvent : IMasterWorkerArgs;

/// <summary>Opens the line on which the player hears of others anew.</summary>
public readonly record struct MasterJobSocialRestart : IMasterJobArgs;

/// <summary>Sets the status that friends see.</summary>
/// <param name="Online">Whether they see him at all.</param>
public readonly record struct MasterJobSocialUpdateStatus(bool Online, string Status, string Details) : IMasterJobArgs;

/// <summary>Shows another of the player's groups beside his name.</summary>
public readonly record struct MasterJobSocialUpdateMetaData(string SelectedGroupId) : IMasterJobArgs<MasterJobSocialUpdateMetaDataCallback>;
public readonly record struct MasterJobSocialUpdateMetaDataCallback(bool Success) : IMasterJobCallback;

/// <summary>Asks for another player's groups.</summary>
/// <param name="IgnoreStatus">What he may not be in those that are answered.</param>
public readonly record struct MasterJobSocialGetOtherUserGroupsByUsername(string Username, EnumGroupStat[] IgnoreStatus)
    : IMasterJobArgs<MasterJobSocialGetOtherUserGroupsByUsernameCallback>;
public readonly record struct MasterJobSocialGetOtherUserGroupsByUsernameCallback(ApiSocialGroupList[] Groups, string SelectedGroupId) : IMasterJobCallback;

/// <summary>Asks for the listed news, in their order.</summary>
public readonly record struct MasterJobSocialHudGetLoadedNotification : IMasterJobArgs<MasterJobSocialHudGetLoadedNotificationCallback>;
public readonly record struct MasterJobSocialHudGetLoadedNotificationCallback(SocialNotice[] Notifications) : IMasterJobCallback;

/// <summary>Asks for the relation to another player. Without a line everybody is a stranger.</summary>
public readonly record struct MasterJobSocialHudGetFriendStatus(string Username) : IMasterJobArgs<MasterJobSocialHudGetFriendStatusCallback>;

/// <param name="Status">None where nobody knows any friends.</param>
public readonly record struct MasterJobSocialHudGetFriendStatusCallback(EnumFriendStatus? Status) : IMasterJobCallback;

/// <summary>Does something about a player, and tells whoever did it when it was refused.</summary>
/// <param name="Request">"Add", "Accept", "Reject", "Remove", "Delete", "Block" or "UnBan".</param>
public readonly record struct MasterJobSocialHudSendFriendRequest(string Request, string Username)
    : IMasterJobArgs<MasterJobSocialHudSendFriendRequestCallback>;
public readonly record struct MasterJobSocialHudSendFriendRequestCallback(bool Success) : IMasterJobCallback;

/// <summary>Lets the player choose among his friends.</summary>
/// <param name="Status">Which of them stand there.</param>
/// <param name="Single">Whether he can choose only one.</param>
/// <param name="ApplyRequestCallback">Gets the ids of whom he chose; it isn't told when he closes the list.</param>
public readonly record struct MasterJobSocialHudFriendsOverlayRequest(EnumFriendStatus Status, bool Single,
    Action<string[]> ApplyRequestCallback) : IMasterJobArgs;

/// <summary>Calls friends to a table.</summary>
/// <param name="Password">Opens the table to them, so that they needn't type it.</param>
public readonly record struct MasterJobSocialHudSendRequestToFriends(string LobbyId, string Password, string[] Friends)
    : IMasterJobArgs<MasterJobSocialHudSendRequestToFriendsCallback>
{
    // The compiler would print the password too.
    public override string ToString() => LobbyId;
}
public readonly record struct MasterJobSocialHudSendRequestToFriendsCallback(bool Success) : IMasterJobCallback;

/// <summary>Asks for the player's groups; empty without a line.</summary>
public readonly record struct MasterJobGetUserGroupsData : IMasterJobArgs<MasterJobGetUserGroupsDataCallback>;

/// <param name="SelectedGroup">The id of the one that others see beside his name.</param>
public readonly record struct MasterJobGetUserGroupsDataCallback(ApiSocialGroupList[]? Groups, string SelectedGroup) : IMasterJobCallback;

/// <summary>Asks for the group that others see beside the player's name.</summary>
public readonly record struct MasterJobGetMainUserGroupData : IMasterJobArgs<MasterJobGetMainUserGroupDataCallback>;
public readonly record struct MasterJobGetMainUserGroupDataCallback(ApiSocialGroupList? Groups) : IMasterJobCallback;

/// <summary>Lets the player choose among somebody's groups. The list closes when he has, or when he doesn't want any.</summary>
/// <param name="Show">False closes it.</param>
/// <param name="Title">Whose they are, or what for.</param>
public readonly record struct MasterJobSocialHudShowAndHideCustomGroups(
    bool Show, string Title, ApiSocialGroupList[] GroupLists, string SelectedGroupId, Action<ApiSocialGroupList> OnConfirmGroupCallback) : IMasterJobArgs;

/// <summary>Opens a group's window: a member's, or what a stranger may see.</summary>
public readonly record struct MasterJobSocialHudShowGroup(ApiSocialGroupList Group) : IMasterJobArgs;
