namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>Asks where the player hears what concerns him, and for the ticket that opens one line.</summary>
    public static Task<VellOpenSocialLineCallback> OpenSocialLine() => Ask(new VellOpenSocialLineJob());

    public static Task<VellGetFriendsCallback> GetFriends(string cursor = "") => Ask(new VellGetFriendsJob(cursor));

    /// <param name="request">"Add", "Accept", "Reject", "Remove", "Block" or "UnBan".</param>
    public static Task<VellFriendRequestCallback> FriendRequest(string request, string who) => Ask(new VellFriendRequestJob(request, who));

    /// <summary>Calls friends who are here to a table. The answer tells nothing of them.</summary>
    public static Task<VellInviteFriendsCallback> InviteFriends(string lobbyId, string password, IEnumerable<string> friends) =>
        Ask(new VellInviteFriendsJob(lobbyId, password, string.Join(',', friends)));

    public static Task<VellJoinChannelCallback> JoinChannel(ChannelKind kind, string target) => Ask(new VellJoinChannelJob((int)kind, target));

    /// <summary>Without a channel he leaves them all.</summary>
    public static Task<VellLeaveChannelCallback> LeaveChannel(string channelId = "") => Ask(new VellLeaveChannelJob(channelId));

    public static Task<VellWriteMessageCallback> WriteMessage(string channelId, string text) => Ask(new VellWriteMessageJob(channelId, text));
    public static Task<VellGetMessagesCallback> GetMessages(string channelId, string cursor = "") => Ask(new VellGetMessagesJob(channelId, cursor));
    public static Task<VellDeleteMessageCallback> DeleteMessage(string channelId, int messageId) => Ask(new VellDeleteMessageJob(channelId, messageId));
    public static Task<VellGetNoticesCallback> GetNotices() => Ask(new VellGetNoticesJob());
    public static Task<VellDeleteNoticesCallback> DeleteNotices(IEnumerable<int> ids) => Ask(new VellDeleteNoticesJob(string.Join(',', ids)));
}

public enum ChannelKind { Room = 1, Direct, Group }
public enum EnumFriendStatus { Friend, Requested, Pending, Banned, None }

/// <summary>How another player stands to this one, and what he shows of himself.</summary>
/// <param name="Status">One of the words below, while he is here.</param>
/// <param name="Details">What his table is called.</param>
/// <param name="Outfit">What he wears, as his phone keeps it; empty for who wears what the house gives.</param>
public sealed record Friend(
    string UniqueId, string DisplayName, int State, string Gender = "", string Outfit = "", bool Online = false, string Status = "",
    string Details = "")
{
    public const string Here = "Online", AtTable = "InLobby", InMatch = "InGame";

    public EnumFriendStatus Relation => (EnumFriendStatus)State;
}

/// <param name="Code">0 for a new one, 1 for one that has changed.</param>
/// <param name="Model">0 for what a player wrote, 1 for what was deleted, 2 for what the house says.</param>
/// <param name="Age">Seconds since it was written.</param>
public sealed record ChannelMessage(
    int Id, string ChannelId, int Code, string SenderId, string SenderName, string Text, int Model, int Notice, int Age)
{
    public const int Plain = 0, Deleted = 1, House = 2;

    /// <summary>When it was written, by the clock of this process.</summary>
    public double At { get; } = GameProcess.Current.Time - Age;
}

/// <param name="About">The id of the group or table that it is about.</param>
/// <param name="Count">How often it has happened; 0 takes the notice back.</param>
/// <param name="Setup">With the deck and the password what an invitation brings besides.</param>
public sealed record SocialNotice(
    int Id, int Code, string SenderId, string SenderName, string About, string AboutName, int Count, int Age,
    string SenderGender = "", string SenderOutfit = "", string Setup = "", string Password = "", string Deck = "")
{
    public const int Asks = -2, AsksGroup = -5, PromotedOrRefused = 11, Announced = 17, Written = 18;

    /// <summary>When it happened last, by the clock of this process.</summary>
    public double At { get; } = GameProcess.Current.Time - Age;

    /// <summary>It is good now or never, and isn't kept.</summary>
    public bool IsInvitation => Code == 16;

    /// <summary>A chat is where it is read; it needs no line among the news.</summary>
    public bool IsOfChat => Code is Announced or Written;

    // The compiler would print the password too.
    public override string ToString() => $"{Code} {AboutName}";
}

public readonly record struct VellOpenSocialLineJob : IMasterJobArgs<VellOpenSocialLineCallback>;
public readonly record struct VellOpenSocialLineCallback(bool Success, VellErrorCode ErrorCode, string Host, int Port, string Ticket, bool Secure = false) : IVellAnswer;
public readonly record struct VellGetFriendsJob(string Cursor) : IMasterJobArgs<VellGetFriendsCallback>;
public readonly record struct VellGetFriendsCallback(bool Success, VellErrorCode ErrorCode, Friend[] Friends, string Cursor = "") : IVellAnswer;
public readonly record struct VellFriendRequestJob(string Request, string TargetUniqueId) : IMasterJobArgs<VellFriendRequestCallback>;
public readonly record struct VellFriendRequestCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
public readonly record struct VellInviteFriendsJob(string LobbyId, string Password, string Ids) : IMasterJobArgs<VellInviteFriendsCallback>
{
    public override string ToString() => LobbyId;
}
public readonly record struct VellInviteFriendsCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
public readonly record struct VellJoinChannelJob(int Kind, string Target) : IMasterJobArgs<VellJoinChannelCallback>;
public readonly record struct VellJoinChannelCallback(
    bool Success, VellErrorCode ErrorCode, string ChannelId, bool MayWrite = false, string[]? Presences = null) : IVellAnswer;
public readonly record struct VellLeaveChannelJob(string ChannelId) : IMasterJobArgs<VellLeaveChannelCallback>;
public readonly record struct VellLeaveChannelCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
public readonly record struct VellWriteMessageJob(string ChannelId, string Text) : IMasterJobArgs<VellWriteMessageCallback>;
public readonly record struct VellWriteMessageCallback(bool Success, VellErrorCode ErrorCode, ChannelMessage? Message = null) : IVellAnswer;
public readonly record struct VellGetMessagesJob(string ChannelId, string Cursor) : IMasterJobArgs<VellGetMessagesCallback>;
public readonly record struct VellGetMessagesCallback(bool Success, VellErrorCode ErrorCode, ChannelMessage[] Messages, string Cursor = "") : IVellAnswer;
public readonly record struct VellDeleteMessageJob(string ChannelId, int MessageId) : IMasterJobArgs<VellDeleteMessageCallback>;
public readonly record struct VellDeleteMessageCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
public readonly record struct VellGetNoticesJob : IMasterJobArgs<VellGetNoticesCallback>;
public readonly record struct VellGetNoticesCallback(bool Success, VellErrorCode ErrorCode, SocialNotice[] Notices) : IVellAnswer;
public readonly record struct VellDeleteNoticesJob(string Ids) : IMasterJobArgs<VellDeleteNoticesCallback>;
public readonly record struct VellDeleteNoticesCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

/// <summary>Asks for what is between players.</summary>
sealed class MasterWorkerSocialAsks : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellOpenSocialLineJob job) => Post("OpenSocialLine", Player, job));
        Serve((VellGetFriendsJob job) => Post("GetFriends", Player, job));
        Serve((VellFriendRequestJob job) => Post("FriendRequest", Player, job));
        Serve((VellInviteFriendsJob job) => Post("InviteFriends", Player, job));
        Serve((VellJoinChannelJob job) => Post("JoinChannel", Player, job));
        Serve((VellLeaveChannelJob job) => Post("LeaveChannel", Player, job));
        Serve((VellWriteMessageJob job) => Post("WriteMessage", Player, job));
        Serve((VellGetMessagesJob job) => Post("GetMessages", Player, job));
        Serve((VellDeleteMessageJob job) => Post("DeleteMessage", Player, job));
        Serve((VellGetNoticesJob job) => Post("GetNotices", Player, job));
        Serve((VellDeleteNoticesJob job) => Post("DeleteNotices", Player, job));
    }
}

public static class SocialNews
{
    /// <summary>Reads what came on the line.</summary>
    public static T Read<T>(this MessageSocialNews news) => new Payload(VellSimpleJson.DeserializeObject(news.About)).Read<T>("");
}
