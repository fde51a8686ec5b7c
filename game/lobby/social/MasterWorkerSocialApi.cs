namespace Tarnwick.Lobby;

/// <summary>Knows the player's friends and what waits for him, and hears of every change. It lives as long as the phone's program.</summary>
public sealed class MasterWorkerSocialApi : MasterWorkerAsync
{
    const double LongestPause = 30, PauseBeforeReading = 3;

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
    readonly Queue<MessageSocialNews> untaken = [];
    string ticket = "";
    (string Word, string Details) status = (Friend.Here, "");
    TaskCompletionSource closed = new();
    string selectedGroup = "";
    object? stay;
    bool takes;

    public MasterWorkerSocialApi() => Links = [transport];

    public NetworkTransportWebSocket transport { get; } = new();

    public bool IsConnected { get; private set; }

    /// <summary>The line wasn't to be had, or the lists weren't; it is tried again by and by.</summary>
    public bool IsLost { get; private set; }

    /// <summary>Whether the lists say what the house knows. What is missing there doesn't exist.</summary>
    public bool IsCurrent { get; private set; }

    public IReadOnlyDictionary<string, Friend> Friends => friends;

    /// <summary>The player's groups, and those that he has asked to join.</summary>
    public IReadOnlyDictionary<string, ApiSocialGroupList> Groups => groups;

    /// <summary>The most groups that he can have.</summary>
    public int GroupMaxCount { get; private set; } = 3;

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

    /// <summary>Does something about another player: see <see cref="VellApi.FriendRequest"/>. Whether it was done.</summary>
    public async Task<bool> Request(string request, string who)
    {
        if (!counted.TryGetValue(request, out var name)) return false;
        // Who has never been let in among the others is asked now for what they ask of everybody.
        if (!IsConnected)
        {
            if (!await MayMeetOthers()) return false;
            Restart();
        }
        if (request is "Add" or "Accept" && !await new Gates(FeatureName.NONE, ReportJobName.LIMIT_ADD_AND_ACCEPT_NEW_FRIEND).Pass()) return false;
        EventTracerExtensions.AddEvent(name);
        return await errand.Run(this, () => VellApi.FriendRequest(request, who));
    }

    /// <summary>Whether his profile allows friends. Only the lobby can ask for missing data; at a table he is told where to add them.</summary>
    async Task<bool> MayMeetOthers()
    {
        if (Process.Scenes.Find<MasterWorkerHudSocial>() is not null)
            return await new Gates(FeatureName.ENTER_SOCIAL, ReportJobName.LIMIT_ACCESS_SOCIAL_FEATURE).Pass();
        if ((await MasterJobManager.DoJob(new MasterJobCheckLocalAccessForFeature(FeatureName.ENTER_SOCIAL, ShowResponse: false))).Access) return true;
        await Popups.Tell("Social", "FriendsLater");
        return false;
    }

    /// <summary>Those that he belongs to, the one first that others see beside his name: he has chosen it, or has most to say there.</summary>
    ApiSocialGroupList[] OwnGroups =>
        [.. groups.Values.Where(static known => known.Stat <= EnumGroupStat.Member).OrderByDescending(known => known.Group.Id == selectedGroup)
            .ThenBy(static known => known.State)];

    /// <summary>Shows another of his groups beside his name.</summary>
    async Task<bool> ChooseGroup(string id)
    {
        if (!await errand.Run(this, () => VellApi.SelectGroup(id))) return false;
        selectedGroup = id;
        EventTracerExtensions.AddEvent("Success Choose group icon");
        await MasterBroadcast.Broadcast(new SocialGroupUserSyncedEvent([.. groups.Values]));
        return true;
    }

    void Send(Message message) => MessageManager.SendPacket(message, transport.NetManager);

    /// <summary>The number of unread messages of a player, or announcements of a group.</summary>
    public int Unread(string id) =>
        notices.Values.Where(notice => notice.IsOfChat && id == (notice.Code == EnumNotificationCode.DirectMessageReceived ? notice.SenderId : notice.About))
            .Sum(static notice => notice.Count);

    /// <summary>Notices that a player has accepted a friend request, until their chat was opened.</summary>
    public IEnumerable<SocialNotice> Accepted(string uniqId) =>
        notices.Values.Where(notice => notice.Code == EnumNotificationCode.FriendRequestAccepted && notice.SenderId == uniqId);

    /// <summary>The number of unseen news of a group, with requests that wait there.</summary>
    public int NewsOf(string group) => notices.Values.Where(notice => notice.About == group).Sum(static notice => notice.Count);

    /// <summary>The time of a friend's newest unread message; without one, never.</summary>
    public double LastWritten(string uniqId) =>
        notices.Values.Where(notice => notice.Code == EnumNotificationCode.DirectMessageReceived && notice.SenderId == uniqId)
            .Select(static notice => notice.At).DefaultIfEmpty(double.MinValue).Max();

    /// <summary>Opens the line anew at once, for example after the player has completed his profile.</summary>
    public void Restart()
    {
        if (!IsConnected || IsLost) Stay().Detach(this);
    }

    /// <summary>Forgets everything: the next account must not see it.</summary>
    void Disconnect()
    {
        (stay, IsConnected, IsCurrent, selectedGroup) = (null, false, false, "");
        transport.Disconnect();
        closed.TrySetResult();
        untaken.Clear();
        friends.Clear();
        groups.Clear();
        notices.Clear();
    }

    /// <summary>Opens a line, and another whenever it is lost, until somebody else signs in here or the player isn't let in.</summary>
    public async Task Stay()
    {
        var mine = stay = new();
        IsLost = false;
        transport.Disconnect();
        for (var pause = 1.0; stay == mine; pause = Math.Min(pause * 2, LongestPause))
        {
            var line = await VellApi.OpenSocialLine();
            if (stay != mine || line.ErrorCode == VellErrorCode.AccessLimited) return;
            (transport.Ip, transport.Port, transport.ClientUseWss, ticket, closed) = (line.Host, line.Port, line.Secure, line.Ticket, new());
            if (line.Success && await transport.Connect()) await closed.Task;
            if (stay != mine) return;
            if (IsConnected) pause = 1;
            if (IsConnected || !IsLost)
            {
                (IsConnected, IsCurrent, IsLost) = (false, false, true);
                await MasterBroadcast.Broadcast(new SocialDisconnectedEvent());
            }
            await Wait.Seconds(pause);
        }
    }

    /// <summary>Sets the status that friends see; it is sent again after each loss of the line.</summary>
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
        untaken.Enqueue(news);
        if (!takes) Take().Detach(this);
    }

    /// <summary>Handles news one after the other: a change that comes while the lists are read waits, or the older list would undo it.</summary>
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
                var line = closed;
                (IsConnected, IsLost) = (true, false);
                TellStatus();
                IsCurrent = await Sync();
                if (IsCurrent) await MasterBroadcast.Broadcast(new SocialConnectedEvent());
                else if (line == closed && !line.Task.IsCompleted)
                {
                    IsLost = true;
                    ReadAgain(line).Detach(this);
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
                }
                break;
            case "Message":
                await MasterBroadcast.Broadcast(new SocialMessageReceivedEvent(news.Read<ChannelMessage>()));
                return;
        }
        await MasterBroadcast.Broadcast(new SocialChangedEvent());
    }

    async Task ReadAgain(TaskCompletionSource line)
    {
        await Wait.Seconds(PauseBeforeReading);
        if (line == closed && !line.Task.IsCompleted) Put(new());
    }

    /// <summary>Reads the lists; old ones stay where an answer fails. Answers whether all were read.</summary>
    async Task<bool> Sync()
    {
        var (told, mine) = (new List<Friend>(), stay);
        string? cursor = null;
        while (cursor != "")
        {
            var page = await VellApi.GetFriends(cursor ?? "");
            if (!page.Success || stay != mine) return false;
            told.AddRange(page.Friends);
            cursor = page.Cursor;
        }
        friends.Clear();
        foreach (var friend in told) friends[friend.UniqueId] = friend;
        if (await VellApi.GetUserGroups() is not { Success: true, Groups: var joined } known || stay != mine) return false;
        (selectedGroup, GroupMaxCount) = (known.SelectedGroupId, known.GroupMaxCount);
        groups.Clear();
        foreach (var one in joined) groups[one.Group.Id] = one;
        await MasterBroadcast.Broadcast(new SocialGroupUserSyncedEvent([.. groups.Values]));
        if (await VellApi.GetNotificationList() is not { Success: true, Notices: var waiting } || stay != mine) return false;
        notices.Clear();
        foreach (var notice in waiting) notices[notice.Id] = notice;
        return true;
    }

    /// <summary>Says in an empty list that there is nothing, or that nobody knows.</summary>
    public void Explain(Note note, string none, string hint)
    {
        if (IsCurrent) note.Empty(none, hint);
        else if (IsLost) note.Offline(Restart);
        else note.Loading();
    }

    protected override void OnDestroyed()
    {
        stay = null;
        closed.TrySetResult();
        MessageManager.RemoveSubscriptions(this);
        base.OnDestroyed();
    }
}
