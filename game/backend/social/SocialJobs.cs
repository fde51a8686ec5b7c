namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>Asks for the address of the server for news from friends, and for a ticket to connect.</summary>
    public static Task<VellOpenSocialLineCallback> OpenSocialLine() => Ask(new VellOpenSocialLineJob());

    public static Task<MasterJobSocialSyncFriendsCallback> GetFriends(string cursor = "") => Ask(new MasterJobSocialSyncFriends(cursor));

    /// <param name="request">"Add", "Accept", "Reject", "Remove", "Block" or "UnBan".</param>
    public static Task<MasterJobSocialFriendRequestsCallback> FriendRequest(string request, string who) => Ask(new MasterJobSocialFriendRequests(request, who));

    /// <summary>Invites online friends to a table. The answer doesn't tell which of them are online.</summary>
    public static Task<VellInviteFriendsCallback> InviteFriends(string lobbyId, string password, IEnumerable<string> friends) =>
        Ask(new VellInviteFriendsJob(lobbyId, password, string.Join(',', friends)));

    public static Task<MasterJobSocialJoinChatCallback> JoinChat(ChannelType kind, string target) => Ask(new MasterJobSocialJoinChat((int)kind, target));

    public static Task<MasterJobSocialLeaveChatCallback> LeaveChat(string channelId) => Ask(new MasterJobSocialLeaveChat(channelId));

    public static Task<MasterJobSocialSendChatCallback> ChatSendMessage(string channelId, string text) => Ask(new MasterJobSocialSendChat(channelId, text));
    public static Task<MasterJobSocialGetChatHistoryCallback> GetChannelChatHistory(string channelId, string cursor = "") =>
        Ask(new MasterJobSocialGetChatHistory(channelId, cursor));
    public static Task<VellDeleteMessageCallback> DeleteMessage(string channelId, int messageId) => Ask(new VellDeleteMessageJob(channelId, messageId));
    public static Task<MasterJobSocialGetNotificationsCallback> GetNotificationList() => Ask(new MasterJobSocialGetNotifications());
    public static Task<VellDeleteNoticesCallback> DeleteNotifications(IEnumerable<int> ids) => Ask(new VellDeleteNoticesJob(string.Join(',', ids)));
}

public enum ChannelType { Room = 1, Direct, Group }
public enum EnumFriendStatus { Friend, Requested, Pending, Banned, None }

/// <summary>The kinds of notices.</summary>
public enum EnumNotificationCode
{
    FriendRequestPending = -2, FriendRequestAccepted = -3, GroupRequestAccepted = -4, JoinGroupRequestPending = -5, KickedFromGroup = 12,
    DemotedInGroup = 13, GroupDeleted = 14, InviteLobby = 16, GroupChannelMessageReceived = 17, DirectMessageReceived = 18, BlockMemberFromGroup = 19,

    /// <summary>The notice's content says which of the two.</summary>
    PromotedOrRefused = 11,
}

/// <summary>Another player, his relation to this one, and his status.</summary>
/// <param name="Status">One of the words below; empty while he is offline.</param>
/// <param name="Details">Name of his table.</param>
/// <param name="Outfit">His outfit in its stored form; empty until he has chosen one.</param>
public sealed record Friend(
    string UniqueId, string DisplayName, int State, string Gender = "", string Outfit = "", bool Online = false, string Status = "",
    string Details = "")
{
    public const string Here = "Online", AtTable = "InLobby", InMatch = "InGame";

    public EnumFriendStatus Relation => (EnumFriendStatus)State;
}

/// <param name="Code">0 for a new message, 1 for a changed one.</param>
/// <param name="Model">0 for a player's message, 1 for a deleted one, 2 for one from the game.</param>
/// <param name="Age">Seconds since the message was written.</param>
public sealed record ChannelMessage(
    int Id, string ChannelId, int Code, string SenderId, string SenderName, string Text, int Model, int Notice, int Age)
{
    public const int Plain = 0, Deleted = 1, House = 2;

    /// <summary>The time of writing, by the clock of this process.</summary>
    public double At { get; } = GameProcess.Current.Time - Age;
}

/// <param name="About">Id of the group or table concerned.</param>
/// <param name="Count">How often it has happened; 0 removes the notice.</param>
/// <param name="Content">"Promoted" or "Refused", which share a code.</param>
/// <param name="Setup">Only for invitations, like the deck and the password.</param>
public sealed record SocialNotice(
    int Id, EnumNotificationCode Code, string SenderId, string SenderName, string About, string AboutName, int Count, int Age,
    string SenderGender = "", string SenderOutfit = "", string Setup = "", string Password = "", string Deck = "", string Content = "")
{
    /// <summary>The time of the last occurrence, by the clock of this process.</summary>
    public double At { get; } = GameProcess.Current.Time - Age;

    /// <summary>Invitations aren't stored.</summary>
    public bool IsInvitation => Code == EnumNotificationCode.InviteLobby;

    /// <summary>Notices of messages are shown at the chat, not among the news.</summary>
    public bool IsOfChat => Code is EnumNotificationCode.GroupChannelMessageReceived or EnumNotificationCode.DirectMessageReceived;

    // The generated text would contain the password.
    public override string ToString() => $"{Code} {AboutName}";
}

public readonly record struct VellOpenSocialLineJob : IMasterJobArgs<VellOpenSocialLineCallback>;
public readonly record struct VellOpenSocialLineCallback(
    bool Success, VellErrorCode ErrorCode, string Host, int Port, string Ticket, bool Secure = false) : IVellAnswer;
public readonly record struct MasterJobSocialSyncFriends(string Cursor) : IMasterJobArgs<MasterJobSocialSyncFriendsCallback>;
public readonly record struct MasterJobSocialSyncFriendsCallback(bool Success, VellErrorCode ErrorCode, Friend[] Friends, string Cursor = "") : IVellAnswer;
public readonly record struct MasterJobSocialFriendRequests(string Request, string TargetUniqueId) : IMasterJobArgs<MasterJobSocialFriendRequestsCallback>;
public readonly record struct MasterJobSocialFriendRequestsCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
public readonly record struct VellInviteFriendsJob(string LobbyId, string Password, string Ids) : IMasterJobArgs<VellInviteFriendsCallback>
{
    public override string ToString() => LobbyId;
}
public readonly record struct VellInviteFriendsCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
public readonly record struct MasterJobSocialJoinChat(int Kind, string Target) : IMasterJobArgs<MasterJobSocialJoinChatCallback>;
public readonly record struct MasterJobSocialJoinChatCallback(
    bool Success, VellErrorCode ErrorCode, string ChannelId, bool MayWrite = false, string[]? Presences = null) : IVellAnswer;
public readonly record struct MasterJobSocialLeaveChat(string ChannelId) : IMasterJobArgs<MasterJobSocialLeaveChatCallback>;
public readonly record struct MasterJobSocialLeaveChatCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
public readonly record struct MasterJobSocialSendChat(string ChannelId, string Text) : IMasterJobArgs<MasterJobSocialSendChatCallback>;
public readonly record struct MasterJobSocialSendChatCallback(bool Success, VellErrorCode ErrorCode, ChannelMessage? Message = null) : IVellAnswer;
public readonly record struct MasterJobSocialGetChatHistory(string ChannelId, string Cursor) : IMasterJobArgs<MasterJobSocialGetChatHistoryCallback>;
public readonly record struct MasterJobSocialGetChatHistoryCallback(
    bool Success, VellErrorCode ErrorCode, ChannelMessage[] Messages, string Cursor = "") : IVellAnswer;
public readonly record struct VellDeleteMessageJob(string ChannelId, int MessageId) : IMasterJobArgs<VellDeleteMessageCallback>;
public readonly record struct VellDeleteMessageCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
public readonly record struct MasterJobSocialGetNotifications : IMasterJobArgs<MasterJobSocialGetNotificationsCallback>;
public readonly record struct MasterJobSocialGetNotificationsCallback(bool Success, VellErrorCode ErrorCode, SocialNotice[] Notices) : IVellAnswer;
public readonly record struct VellDeleteNoticesJob(string Ids) : IMasterJobArgs<VellDeleteNoticesCallback>;
public readonly record struct VellDeleteNoticesCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

/// <summary>Sends requests about friends, chats and groups.</summary>
sealed class MasterWorkerSocialAsks : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellOpenSocialLineJob job) => Post("OpenSocialLine", Player, job));
        Serve((MasterJobSocialSyncFriends job) => Post("GetFriends", Player, job));
        Serve((MasterJobSocialFriendRequests job) => Post("FriendRequest", Player, job));
        Serve((VellInviteFriendsJob job) => Post("InviteFriends", Player, job));
        Serve((MasterJobSocialJoinChat job) => Post("JoinChannel", Player, job));
        Serve((MasterJobSocialLeaveChat job) => Post("LeaveChannel", Player, job));
        Serve((MasterJobSocialSendChat job) => Post("WriteMessage", Player, job));
        Serve((MasterJobSocialGetChatHistory job) => Post("GetMessages", Player, job));
        Serve((VellDeleteMessageJob job) => Post("DeleteMessage", Player, job));
        Serve((MasterJobSocialGetNotifications job) => Post("GetNotices", Player, job));
        Serve((VellDeleteNoticesJob job) => Post("DeleteNotices", Player, job));
    }
}

public static class SocialNews
{
    /// <summary>Reads the content of a message from the social server.</summary>
    public static T Read<T>(this MessageSocialNews news) => new Payload(VellSimpleJson.DeserializeObject(news.About)).Read<T>("");
}
