namespace Tarnwick.Lobby;

/// <summary>Knows the player's friends, groups and notices, and receives all changes. It lives as long as the phone's program.</summary>
public sealed class MasterWorkerSocialApi : MasterWorkerAsync
{
    const double LongestPause = 30, PauseBeforeReading = 3, PauseInPenalty = 60;

    static readonly Dictionary<string, string> counted = new()
    {
        ["Add"] = "Send Friend Request", ["Accept"] = "Accept Friend Request", ["Reject"] = "Reject Friend Request",
        ["Remove"] = "Tap Unfriend btn", ["Delete"] = "Tap Unfriend btn",
        ["Block"] = "Block a friend", ["UnBan"] = "Unblock a Friend",
    };

    readonly Errand errand = new(SocialRefusals.All);
    readonly Dictionary<string, Friend> friends = [];
    readonly Dictionary<string, ApiSocialGroupList> groups = [];
    readonly Dictionary<int, SocialNotice> notices = [];
    readonly Queue<MessageSocialNews> unhandled = [];
    string ticket = "";
    (string Word, string Details) status = (Friend.Here, "");
    TaskCompletionSource closed = new();
    string selectedGroup = "";
    object? session;
    bool isHandling;

    public MasterWorkerSocialApi() => Links = [transport];

    public NetworkTransportWebSocket transport { get; } = new();

    public bool IsConnected { get; private set; }

    /// <summary>Whether the connection or the lists are missing. It keeps trying.</summary>
    public bool IsLost { get; private set; }

    /// <summary>Whether the lists are up to date. If so, what isn't listed doesn't exist.</summary>
    public bool IsCurrent { get; private set; }

    public IReadOnlyDictionary<string, Friend> Friends => friends;

    /// <summary>The player's groups, and those that he has asked to join.</summary>
    public IReadOnlyDictionary<string, ApiSocialGroupList> Groups => groups;

    /// <summary>The most groups in which the player can be.</summary>
    public int GroupMaxCount { get; private set; } = 3;

    public IReadOnlyDictionary<int, SocialNotice> Notices => notices;

    static string Visibility => $"Social-Visibility {VellApi.UniqueId}";

    /// <summary>Whether friends can see the player. Stored on this device, for each of its players.</summary>
    public bool VisibilityMode
    {
        // Phones used to have one choice for all players.
        get => Process.The<Preferences>().Get(Visibility, Process.The<Preferences>().Get("Social-Visibility", "true")).ToBool();
        set
        {
            Process.The<Preferences>().Set(Visibility, $"{value}");
            TellStatus();
        }
    }

    public override Task ActiveMasterWorker()
    {
        transport.OnClientConnectedEvent += () => Send(new MessageSocialLogin { Ticket = ticket });
        transport.OnClientDisconnectedEvent += () => closed.TrySetResult();
        MessageManager.SubscribeReusable<MessageSocialNews>(this, Put);
        MasterBroadcast.SubscripBroadcast(this, (VellLoggedInEvent _) =>
        {
            Disconnect();
            Stay().Detach(this);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobSocialDisconnect _) => Disconnect());
        MasterJobManager.SubscriptJob(this, (MasterJobSocialHudGetFriendStatus job) => new MasterJobSocialHudGetFriendStatusCallback(
            IsConnected ? friends.GetValueOrDefault(job.Username)?.Relation ?? EnumFriendStatus.None : null));
        MasterJobManager.SubscriptJob(this, async (MasterJobSocialHudSendFriendRequest job) =>
            new MasterJobSocialHudSendFriendRequestCallback(await Request(job.Request, job.Username)));
        MasterJobManager.SubscriptJob(this, (MasterJobSocialRestart _) => Stay().Detach(this));
        MasterJobManager.SubscriptJob(this, (MasterJobSocialUpdateStatus job) =>
        {
            if (VisibilityMode != job.Online) VisibilityMode = job.Online;
            UpdateStatus(job.Status, job.Details);
        });
        MasterJobManager.SubscriptJob(this, async (MasterJobSocialUpdateMetaData job) =>
            new MasterJobSocialUpdateMetaDataCallback(await ChooseGroup(job.SelectedGroupId)));
        MasterJobManager.SubscriptJob(this, async (MasterJobSocialGetOtherUserGroupsByUsername job) =>
        {
            var told = await VellApi.GetUserGroups(job.Username);
            return told.Success
                ? new MasterJobSocialGetOtherUserGroupsByUsernameCallback([.. told.Groups.Where(one => !job.IgnoreStatus.Contains(one.Stat))],
                    told.SelectedGroupId)
                : new([], "");
        });
        MasterJobManager.SubscriptJob(this,
            (MasterJobGetUserGroupsData _) => new MasterJobGetUserGroupsDataCallback(OwnGroups, OwnGroups.FirstOrDefault()?.Group.Id ?? ""));
        MasterJobManager.SubscriptJob(this, (MasterJobGetMainUserGroupData _) => new MasterJobGetMainUserGroupDataCallback(OwnGroups.FirstOrDefault()));
        return Task.CompletedTask;
    }

    /// <summary>Sends a request about another player, see <see cref="VellApi.FriendRequest"/>. Returns whether it succeeded.</summary>
    public async Task<bool> Request(string request, string who)
    {
        if (!counted.TryGetValue(request, out var name)) return false;
        // A player who has never met the conditions for meeting others is asked for the missing data now.
        if (!IsConnected)
        {
            if (!await MayMeetOthers()) return false;
            Restart();
        }
        if (request is "Add" or "Accept" && !await new Gates(FeatureName.NONE, ReportJobName.LIMIT_ADD_AND_ACCEPT_NEW_FRIEND).Pass()) return false;
        EventTracerExtensions.AddEvent(name);
        return await errand.Run(this, () => VellApi.FriendRequest(request, who));
    }

    /// <summary>Whether the player's profile allows friends. Only the lobby can ask for missing data; in a match he is told where to add them.</summary>
    async Task<bool> MayMeetOthers()
    {
        if (Process.Scenes.Find<MasterWorkerHudSocial>() is not null)
            return await new Gates(FeatureName.ENTER_SOCIAL, ReportJobName.LIMIT_ACCESS_SOCIAL_FEATURE).Pass();
        if ((await MasterJobManager.DoJob(new MasterJobCheckLocalAccessForFeature(FeatureName.ENTER_SOCIAL, ShowResponse: false))).Access) return true;
        await Popups.Tell("Social", "FriendsLater");
        return false;
    }

    /// <summary>
    /// Groups of which the player is a member. The one shown beside his name comes first: the one he chose, or that in which he has the highest rank.
    /// </summary>
    ApiSocialGroupList[] OwnGroups =>
        [.. groups.Values.Where(static known => known.Stat <= EnumGroupStat.Member).OrderByDescending(known => known.Group.Id == selectedGroup)
            .ThenBy(static known => known.State)];

    /// <summary>Chooses the group shown beside the player's name.</summary>
    async Task<bool> ChooseGroup(string id)
    {
        if (!await errand.Run(this, () => VellApi.SelectGroup(id))) return false;
        selectedGroup = id;
        EventTracerExtensions.AddEvent("Success Choose group icon");
        await MasterBroadcast.Broadcast(new SocialGroupUserSyncedEvent([.. groups.Values]));
        return true;
    }

    void Send(Message message) => MessageManager.SendPacket(message, transport.NetManager);

    /// <summary>Number of unread messages from a player, or of a group's unread announcements.</summary>
    public int Unread(string id) =>
        notices.Values.Where(notice => notice.IsOfChat && id == (notice.Code == EnumNotificationCode.DirectMessageReceived ? notice.SenderId : notice.About))
            .Sum(static notice => notice.Count);

    /// <summary>Notices that a player has accepted a friend request, until their chat was opened.</summary>
    public IEnumerable<SocialNotice> Accepted(string uniqId) =>
        notices.Values.Where(notice => notice.Code == EnumNotificationCode.FriendRequestAccepted && notice.SenderId == uniqId);

    /// <summary>Number of unseen news and waiting requests in a group.</summary>
    public int NewsOf(string group) => notices.Values.Where(notice => notice.About == group).Sum(static notice => notice.Count);

    /// <summary>Time of a friend's newest unread message; minus infinity without one.</summary>
    public double LastWritten(string uniqId) =>
        notices.Values.Where(notice => notice.Code == EnumNotificationCode.DirectMessageReceived && notice.SenderId == uniqId)
            .Select(static notice => notice.At).DefaultIfEmpty(double.MinValue).Max();

    /// <summary>Opens the connection again at once, for example after the player has completed his profile.</summary>
    public void Restart()
    {
        if (!IsConnected || IsLost) Stay().Detach(this);
    }

    /// <summary>Forgets everything, because the next account must not see it.</summary>
    void Disconnect()
    {
        session = null;
        IsConnected = false;
        IsCurrent = false;
        selectedGroup = "";
        transport.Disconnect();
        closed.TrySetResult();
        unhandled.Clear();
        friends.Clear();
        groups.Clear();
        notices.Clear();
    }

    /// <summary>Keeps a connection open, until another player signs in. Whoever lacks a phone number or a birthday isn't admitted.</summary>
    public async Task Stay()
    {
        var mine = session = new();
        IsLost = false;
        transport.Disconnect();
        for (var pause = 1.0; session == mine; pause = Math.Min(pause * 2, LongestPause))
        {
            var line = await VellApi.OpenSocialLine();
            if (session != mine) return;
            if (line.ErrorCode == VellErrorCode.AccessLimited)
            {
                if ((await VellApi.GetProfile())?.Display is not { Authenticate: true, BirthDateConfirm: true }) return;
                // His profile is complete, so this is a penalty, which ends by itself.
                await Wait.Seconds(PauseInPenalty);
                continue;
            }
            transport.Ip = line.Host;
            transport.Port = line.Port;
            transport.ClientUseWss = line.Secure;
            ticket = line.Ticket;
            closed = new();
            if (line.Success && await transport.Connect()) await closed.Task;
            if (session != mine) return;
            if (IsConnected) pause = 1;
            if (IsConnected || !IsLost)
            {
                IsConnected = false;
                IsCurrent = false;
                IsLost = true;
                await MasterBroadcast.Broadcast(new SocialDisconnectedEvent());
            }
            await Wait.Seconds(pause);
        }
    }

    /// <summary>Sets the status that friends see. It is sent again after each reconnection.</summary>
    public void UpdateStatus(string word, string details = "")
    {
        status = (word, details);
        TellStatus();
    }

    void TellStatus()
    {
        if (IsConnected) Send(VisibilityMode ? new MessageSocialStatus { Status = status.Word, Details = status.Details } : new MessageSocialStatus());
    }

    void Put(MessageSocialNews news)
    {
        unhandled.Enqueue(news);
        if (!isHandling) Take().Detach(this);
    }

    /// <summary>Handles news one by one: while the lists are loaded, changes must wait, or the older list would undo them.</summary>
    async Task Take()
    {
        isHandling = true;
        try
        {
            while (unhandled.TryDequeue(out var news)) await Handle(news);
        }
        finally { isHandling = false; }
    }

    async Task Handle(MessageSocialNews news)
    {
        switch (news.Kind)
        {
            case "":
                var line = closed;
                (IsConnected, IsLost) = (true, false);
                TellStatus();
                IsCurrent = await Sync();
                if (IsCurrent) await MasterBroadcast.Broadcast(new SocialConnectedEvent());
                else if (line == closed && !line.Task.IsCompleted)
                {
                    IsLost = true;
                    Reload(line).Detach(this);
                    await MasterBroadcast.Broadcast(new SocialChangedEvent());
                }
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
                await MasterBroadcast.Broadcast(new SocialReceivedChannelPresenceEvent(news.Read<SocialPresence>()));
                return;
            case "Left":
                await MasterBroadcast.Broadcast(news.Read<SocialLeaveChatEvent>());
                return;
            case "Notice" when news.Read<SocialNotice>() is var notice:
                if (notice.Count == 0) notices.Remove(notice.Id);
                else
                {
                    if (!notice.IsInvitation) notices[notice.Id] = notice;
                    await MasterBroadcast.Broadcast(new SocialNotificationReceivedEvent(notice));
                    if (notice.Code == EnumNotificationCode.FriendRequestAccepted) await MasterBroadcast.Broadcast(new SocialNewFriendAddedEvent());
                    if (notice.Code == EnumNotificationCode.GroupRequestAccepted) await MasterBroadcast.Broadcast(new SocialNewGroupJoinedEvent());
                }
                break;
            case "Message":
                await MasterBroadcast.Broadcast(new SocialMessageReceivedEvent(news.Read<ChannelMessage>()));
                return;
        }
        await MasterBroadcast.Broadcast(new SocialChangedEvent());
    }

    async Task Reload(TaskCompletionSource line)
    {
        await Wait.Seconds(PauseBeforeReading);
        if (line == closed && !line.Task.IsCompleted) Put(new());
    }

    /// <summary>Loads the lists; true if all were loaded. After a failure the old ones stay.</summary>
    async Task<bool> Sync()
    {
        var (told, mine) = (new List<Friend>(), session);
        string? cursor = null;
        while (cursor != "")
        {
            var page = await VellApi.GetFriends(cursor ?? "");
            if (!page.Success || session != mine) return false;
            told.AddRange(page.Friends);
            cursor = page.Cursor;
        }
        friends.Clear();
        foreach (var friend in told) friends[friend.UniqueId] = friend;
        if (await VellApi.GetUserGroups() is not { Success: true, Groups: var joined } known || session != mine) return false;
        (selectedGroup, GroupMaxCount) = (known.SelectedGroupId, known.GroupMaxCount);
        groups.Clear();
        foreach (var one in joined) groups[one.Group.Id] = one;
        await MasterBroadcast.Broadcast(new SocialGroupUserSyncedEvent([.. groups.Values]));
        if (await VellApi.GetNotificationList() is not { Success: true, Notices: var waiting } || session != mine) return false;
        notices.Clear();
        foreach (var notice in waiting) notices[notice.Id] = notice;
        return true;
    }

    /// <summary>Fills an empty list with a note: that there is nothing, or that the data are missing.</summary>
    public void Explain(Note note, string none, string hint)
    {
        if (IsCurrent) note.Empty(none, hint);
        else if (IsLost) note.Offline(Restart);
        else note.Loading();
    }

    protected override void OnDestroyed()
    {
        session = null;
        closed.TrySetResult();
        MessageManager.RemoveSubscriptions(this);
        base.OnDestroyed();
    }
}
