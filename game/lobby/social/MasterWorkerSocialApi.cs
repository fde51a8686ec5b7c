using System.Text.Json;

namespace Tarnwick.Lobby.Social;

public sealed record SocialConnectedEvent : IMasterWorkerArgs;
public sealed record SocialDisconnectedEvent : IMasterWorkerArgs;

/// <summary>Somebody has written where the player reads, or a message there is no longer as it was.</summary>
public sealed record SocialMessageReceivedEvent(ChannelMessage Message) : IMasterWorkerArgs;

/// <summary>Something has just happened that the player should know of.</summary>
public sealed record SocialNotificationReceivedEvent(SocialNotice Notification) : IMasterWorkerArgs;

/// <summary>Who reads in a channel now, as far as they show themselves.</summary>
public sealed record SocialPresence(string ChannelId, string[] Presences);
public sealed record SocialPresenceEvent(SocialPresence Presence) : IMasterWorkerArgs;

/// <summary>The player's groups are known anew.</summary>
public sealed record SocialGroupUserSyncedEvent(IReadOnlyCollection<ApiSocialGroupList> UserGroups) : IMasterWorkerArgs;

/// <summary>Something about the player's friends, groups or notices is no longer as it was.</summary>
public sealed record SocialChangedEvent : IMasterWorkerArgs;

/// <summary>Knows the player's friends and what waits for him, and hears of every change. It lives as long as the phone's program.</summary>
public sealed class MasterWorkerSocialApi : MasterWorkerAsync
{
    const double LongestPause = 30;

    readonly Dictionary<string, Friend> friends = [];
    readonly Dictionary<string, ApiSocialGroupList> groups = [];
    readonly Dictionary<int, SocialNotice> notices = [];
    readonly Queue<MessageSocialNews> untaken = [];
    string ticket = "";
    (string Word, string Details) status = ("Online", "");
    TaskCompletionSource closed = new();
    object? stay;
    bool takes;

    public MasterWorkerSocialApi() => Links = [transport];

    public MessageTransport transport { get; } = new NetworkTransportWebSocket();

    public bool IsConnected { get; private set; }
    public IReadOnlyDictionary<string, Friend> Friends => friends;

    /// <summary>Those that he belongs to, and those that he has asked to let him in.</summary>
    public IReadOnlyDictionary<string, ApiSocialGroupList> Groups => groups;
    public IReadOnlyDictionary<int, SocialNotice> Notices => notices;

    /// <summary>Whether friends see the player. This device remembers it.</summary>
    public bool VisibilityMode
    {
        get => Process.The<Preferences>().Get("Social-Visibility", "true").ToBool();
        set
        {
            Process.The<Preferences>().Set("Social-Visibility", $"{value}");
            TellStatus();
        }
    }

    public override Task ActiveMasterWorker()
    {
        transport.OnClientConnectedEvent += () => Send(new MessageSocialLogin { Ticket = ticket });
        transport.OnClientDisconnectedEvent += () => closed.TrySetResult();
        MessageManager.SubscribeReusable<MessageSocialNews>(this, news =>
        {
            untaken.Enqueue(news);
            if (!takes) Take().Detach(this);
        });
        MasterBroadcast.SubscripBroadcast(this, (VellLoggedInEvent _) => { Stay().Detach(this); });
        return Task.CompletedTask;
    }

    void Send(Message message) => MessageManager.SendPacket(message, transport.NetManager);

    /// <summary>Opens a line, and another whenever it is lost, until somebody else signs in here or the player isn't let in.</summary>
    public async Task Stay()
    {
        var mine = stay = new();
        transport.Disconnect();
        for (var pause = 1.0; stay == mine; pause = Math.Min(pause * 2, LongestPause))
        {
            var line = await VellApi.OpenSocialLine();
            if (stay != mine || line.ErrorCode == VellErrorCode.AccessLimited) return;
            (transport.Ip, transport.Port, ticket, closed) = (line.Host, line.Port, line.Ticket, new());
            if (line.Success && await transport.Connect()) await closed.Task;
            if (IsConnected)
            {
                (IsConnected, pause) = (false, 1);
                await MasterBroadcast.Broadcast(new SocialDisconnectedEvent());
            }
            await Wait.Seconds(pause);
        }
    }

    /// <summary>What friends see of the player from now on, and after each loss of the line.</summary>
    public void Show(string word, string details = "")
    {
        status = (word, details);
        TellStatus();
    }

    void TellStatus()
    {
        var shown = VisibilityMode ? JsonSerializer.Serialize(new { online = true, status = status.Word, details = status.Details }) : "";
        if (IsConnected) Send(new MessageSocialStatus { Status = shown });
    }

    /// <summary>One after the other: what changes while the lists are read waits, or the older list would undo it.</summary>
    async Task Take()
    {
        takes = true;
        try
        {
            while (untaken.TryDequeue(out var news)) await Hear(news);
        }
        finally { takes = false; }
    }

    async Task Hear(MessageSocialNews news)
    {
        switch (news.Kind)
        {
            case "":
                IsConnected = true;
                TellStatus();
                await Sync();
                await MasterBroadcast.Broadcast(new SocialConnectedEvent());
                return;
            case "Friend" when news.Read<Friend>() is var friend:
                if (friend.Relation == EnumFriendStatus.None) friends.Remove(friend.UniqueId);
                else friends[friend.UniqueId] = friend;
                break;
            case "Group" when news.Read<ApiSocialGroupList>() is var known:
                if (known.Stat > EnumGroupStat.JoinRequest) groups.Remove(known.Group.Id);
                else groups[known.Group.Id] = known;
                await MasterBroadcast.Broadcast(new SocialGroupUserSyncedEvent([.. groups.Values]));
                break;
            case "Presence":
                await MasterBroadcast.Broadcast(new SocialPresenceEvent(news.Read<SocialPresence>()));
                return;
            case "Notice" when news.Read<SocialNotice>() is var notice:
                if (notice.Count == 0) notices.Remove(notice.Id);
                else
                {
                    if (!notice.IsInvitation) notices[notice.Id] = notice;
                    await MasterBroadcast.Broadcast(new SocialNotificationReceivedEvent(notice));
                }
                break;
            case "Message":
                await MasterBroadcast.Broadcast(new SocialMessageReceivedEvent(news.Read<ChannelMessage>()));
                return;
        }
        await MasterBroadcast.Broadcast(new SocialChangedEvent());
    }

    /// <summary>What was known stays as long as nothing newer can be had.</summary>
    async Task Sync()
    {
        var told = new List<Friend>();
        string? cursor = null;
        while (cursor != "")
        {
            var page = await VellApi.GetFriends(cursor ?? "");
            if (!page.Success) return;
            told.AddRange(page.Friends);
            cursor = page.Cursor;
        }
        friends.Clear();
        foreach (var friend in told) friends[friend.UniqueId] = friend;
        if (await VellApi.GetGroups() is not { Success: true, Groups: var mine }) return;
        groups.Clear();
        foreach (var known in mine) groups[known.Group.Id] = known;
        await MasterBroadcast.Broadcast(new SocialGroupUserSyncedEvent([.. groups.Values]));
        if (await VellApi.GetNotices() is not { Success: true, Notices: var waiting }) return;
        notices.Clear();
        foreach (var notice in waiting) notices[notice.Id] = notice;
    }

    protected override void OnDestroyed()
    {
        stay = null;
        closed.TrySetResult();
        MessageManager.RemoveSubscriptions(this);
        base.OnDestroyed();
    }
}
