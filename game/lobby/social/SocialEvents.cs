namespace Tarnwick.Lobby;

public sealed record SocialConnectedEvent : IMasterWorkerArgs;
public sealed record SocialDisconnectedEvent : IMasterWorkerArgs;

/// <summary>A new or changed message in a chat that the player reads.</summary>
public sealed record SocialMessageReceivedEvent(ChannelMessage Message) : IMasterWorkerArgs;

/// <summary>Something has just happened that the player should know.</summary>
public sealed record SocialNotificationReceivedEvent(SocialNotice Notification) : IMasterWorkerArgs;

/// <summary>The player's request to become friends was accepted.</summary>
public sealed record SocialNewFriendAddedEvent : IOptionalEvent;

/// <summary>A group has accepted the player's request to join.</summary>
public sealed record SocialNewGroupJoinedEvent : IOptionalEvent;

/// <summary>Players who have a channel open, except hidden ones.</summary>
public sealed record SocialPresence(string ChannelId, string[] Presences);
public sealed record SocialReceivedChannelPresenceEvent(SocialPresence Presence) : IMasterWorkerArgs;

/// <summary>The player has left a channel on one of his phones.</summary>
public sealed record SocialLeaveChatEvent(string ChannelId) : IMasterWorkerArgs;

/// <summary>The player's groups were loaded again.</summary>
public sealed record SocialGroupUserSyncedEvent(IReadOnlyCollection<ApiSocialGroupList> UserGroups) : IMasterWorkerArgs;

/// <summary>The player's friends, groups or notices have changed.</summary>
public sealed record SocialChangedEvent : IMasterWorkerArgs;

/// <summary>The player has tried to found a group. Even after a refusal it may have cost something.</summary>
public sealed record SocialGroupCreatedEvent : IMasterWorkerArgs;

/// <summary>Raised after an attempt to change or upgrade a group.</summary>
public sealed record SocialGroupUpdatedEvent : IMasterWorkerArgs;

/// <summary>Opens the connection for news from friends again.</summary>
public readonly record struct MasterJobSocialRestart : IMasterJobArgs;

/// <summary>Sets the status that friends see.</summary>
/// <param name="Online">Whether friends see the player at all.</param>
public readonly record struct MasterJobSocialUpdateStatus(bool Online, string Status, string Details) : IMasterJobArgs;

/// <summary>Chooses the group shown beside the player's name.</summary>
public readonly record struct MasterJobSocialUpdateMetaData(string SelectedGroupId) : IMasterJobArgs<MasterJobSocialUpdateMetaDataCallback>;
public readonly record struct MasterJobSocialUpdateMetaDataCallback(bool Success) : IMasterJobCallback;

/// <summary>Asks for another player's groups.</summary>
/// <param name="IgnoreStatus">Leaves out groups in which the player has one of these ranks.</param>
public readonly record struct MasterJobSocialGetOtherUserGroupsByUsername(string Username, EnumGroupStat[] IgnoreStatus)
    : IMasterJobArgs<MasterJobSocialGetOtherUserGroupsByUsernameCallback>;
public readonly record struct MasterJobSocialGetOtherUserGroupsByUsernameCallback(ApiSocialGroupList[] Groups, string SelectedGroupId) : IMasterJobCallback;

/// <summary>Asks for the listed news, in their order.</summary>
public readonly record struct MasterJobSocialHudGetLoadedNotification : IMasterJobArgs<MasterJobSocialHudGetLoadedNotificationCallback>;
public readonly record struct MasterJobSocialHudGetLoadedNotificationCallback(SocialNotice[] Notifications) : IMasterJobCallback;

/// <summary>Asks for the relation to another player. Without a connection, everybody is a stranger.</summary>
public readonly record struct MasterJobSocialHudGetFriendStatus(string Username) : IMasterJobArgs<MasterJobSocialHudGetFriendStatusCallback>;

/// <param name="Status">Null if it is unknown.</param>
public readonly record struct MasterJobSocialHudGetFriendStatusCallback(EnumFriendStatus? Status) : IMasterJobCallback;

/// <summary>Sends a request about another player. If it is refused, the player is told why.</summary>
/// <param name="Request">"Add", "Accept", "Reject", "Remove", "Delete", "Block" or "UnBan".</param>
public readonly record struct MasterJobSocialHudSendFriendRequest(string Request, string Username)
    : IMasterJobArgs<MasterJobSocialHudSendFriendRequestCallback>;
public readonly record struct MasterJobSocialHudSendFriendRequestCallback(bool Success) : IMasterJobCallback;

/// <summary>Lets the player choose among his friends.</summary>
/// <param name="Status">Which relation the listed players have.</param>
/// <param name="Single">Whether only one can be chosen.</param>
/// <param name="ApplyRequestCallback">Called with the ids of the chosen players; not called if the list is closed.</param>
public readonly record struct MasterJobSocialHudFriendsOverlayRequest(EnumFriendStatus Status, bool Single,
    Action<string[]> ApplyRequestCallback) : IMasterJobArgs;

/// <summary>Invites friends to a table.</summary>
/// <param name="Password">The table's password, so that they needn't type it.</param>
public readonly record struct MasterJobSocialHudSendRequestToFriends(string LobbyId, string Password, string[] Friends)
    : IMasterJobArgs<MasterJobSocialHudSendRequestToFriendsCallback>
{
    // The generated text would contain the password.
    public override string ToString() => LobbyId;
}
public readonly record struct MasterJobSocialHudSendRequestToFriendsCallback(bool Success) : IMasterJobCallback;

/// <summary>Asks for the player's groups; empty without a connection.</summary>
public readonly record struct MasterJobGetUserGroupsData : IMasterJobArgs<MasterJobGetUserGroupsDataCallback>;

/// <param name="SelectedGroup">Id of the group shown beside his name.</param>
public readonly record struct MasterJobGetUserGroupsDataCallback(ApiSocialGroupList[]? Groups, string SelectedGroup) : IMasterJobCallback;

/// <summary>Asks for the group shown beside the player's name.</summary>
public readonly record struct MasterJobGetMainUserGroupData : IMasterJobArgs<MasterJobGetMainUserGroupDataCallback>;
public readonly record struct MasterJobGetMainUserGroupDataCallback(ApiSocialGroupList? Groups) : IMasterJobCallback;

/// <summary>Lets the player choose one of somebody's groups. The list closes after the choice.</summary>
/// <param name="Show">False closes it.</param>
/// <param name="Title">Whose they are, or what for.</param>
public readonly record struct MasterJobSocialHudShowAndHideCustomGroups(
    bool Show, string Title, ApiSocialGroupList[] GroupLists, string SelectedGroupId, Action<ApiSocialGroupList> OnConfirmGroupCallback) : IMasterJobArgs;

/// <summary>Opens a group's window; only members see all of it.</summary>
public readonly record struct MasterJobSocialHudShowGroup(ApiSocialGroupList Group) : IMasterJobArgs;
