namespace Tarnwick.Lobby.Social;

/// <summary>What can be done between two players: to ask and to answer, to part, and to keep somebody away.</summary>
public sealed class FriendRequests
{
    static readonly Refusal unknown = new("Cant Find Player") { Group = "Social" };

    /// <summary>What the backend says to all that is social.</summary>
    public static readonly IReadOnlyDictionary<VellErrorCode, Refusal> Refusals = new Dictionary<VellErrorCode, Refusal>
    {
        [VellErrorCode.CantAddFriend] = new("CantAddFriend") { Group = "Social" },
        [VellErrorCode.AccessDenied] = new("NotAmongFriends") { Group = "Social" },
        [VellErrorCode.TryLater] = new("TooFast") { Group = "Social" },
        [VellErrorCode.NotSignedUp] = unknown,
        [VellErrorCode.PlayerNotFound] = unknown,
    };

    static readonly Dictionary<string, string> counted = new()
    {
        ["Add"] = "Send Friend Request", ["Accept"] = "Accept Friend Request", ["Reject"] = "Reject Friend Request", ["Remove"] = "Tap Unfriend btn",
        ["Block"] = "Block a friend", ["UnBan"] = "Unblock a Friend",
    };

    readonly MasterWorkerSocialApi social;
    readonly FriendRequestsWindow window;
    readonly Component owner;
    readonly Errand errand = new(Refusals);
    readonly TabController tabs;

    public FriendRequests(FriendRequestsWindow window, MasterWorkerSocialApi social, Component owner)
    {
        (this.window, this.social, this.owner) = (window, social, owner);
        tabs = new(-1, init: false, new Tab(window.Came), new Tab(window.Sent), new Tab(window.KeptAway));
        window.Came.Bind = (line, player) =>
        {
            Bind(line, player, "می‌خواهد با تو دوست شود");
            line.Answers = ("دوست شویم", () => Ask("Accept", player.UniqueId), "نه، ممنون", () => Ask("Reject", player.UniqueId));
        };
        window.Sent.Bind = (line, player) =>
        {
            Bind(line, player, "هنوز جواب نداده");
            line.Tool = ("icons/close", _ => Ask("Remove", player.UniqueId));
        };
        window.KeptAway.Bind = (line, player) =>
        {
            Bind(line, player, "نه پیغامش می‌رسد، نه می‌بیند کی این‌جایی");
            line.Answers = ("راهش بده", () => Ask("UnBan", player.UniqueId), "بماند", static () => { });
        };
    }

    sealed class Tab(LobbyPage page) : BaseTab(page);

    void Bind(SocialLine line, Friend player, string about)
    {
        line.Show(player);
        line.About = about;
        line.Pressed = () => ShowPage(player.UniqueId).Detach(owner);
    }

    public void Show()
    {
        EventTracerExtensions.AddEvent("Tap Request List in Social");
        Draw();
        window.Show();
        tabs.ActiveTab(0);
    }

    public void Draw()
    {
        Fill(window.Came, EnumFriendStatus.Pending, "کسی منتظر نیست", "هر کس بخواهد با تو دوست شود، این‌جا می‌ایستد.");
        Fill(window.Sent, EnumFriendStatus.Requested, "منتظر کسی نیستی", "هر کس را بخواهی، با کدش پیدا می‌شود.");
        Fill(window.KeptAway, EnumFriendStatus.Banned, "در به روی همه باز است", "کسی را که راه ندهی، این‌جا می‌بینی.");
    }

    void Fill(LinesPage<Friend> page, EnumFriendStatus relation, string none, string hint) =>
        page.Show([.. social.Friends.Values.Where(one => one.Relation == relation)], note => note.Empty(none, hint));

    /// <summary>What can be done with a friend beside writing to him.</summary>
    public void Offer(Widget place, Friend friend) => Popups.Offer(
        place, "Social", $"FriendInfoList-{friend.Relation}", friend.DisplayName, () => ShowPage(friend.UniqueId).Detach(owner),
        () => Popups.Ask("Social", "RemoveFriendPermission", () => Ask("Remove", friend.UniqueId), null).Detach(owner),
        () => Popups.Ask("Social", "BlockFriendPermission", () => Ask("Block", friend.UniqueId), null).Detach(owner)).Detach(owner);

    /// <summary>Asks the house for anything else that has to do with others.</summary>
    public void Run<T>(Func<Task<T>> request) where T : struct, IVellAnswer => errand.Run(owner, request).Detach(owner);

    public void Ask(string request, string who) => Do(request, who).Detach(owner);

    /// <returns>Whether it was done. The lists change when the house tells of it.</returns>
    public async Task<bool> Do(string request, string who)
    {
        if (request is "Add" or "Accept" && !await new Gates(FeatureName.NONE, ReportJobName.LIMIT_ADD_AND_ACCEPT_NEW_FRIEND).Pass()) return false;
        EventTracerExtensions.AddEvent(counted[request]);
        return await errand.Run(owner, () => VellApi.FriendRequest(request, who));
    }

    /// <summary>Another player's page. Whether there is such a player.</summary>
    public async Task<bool> ShowPage(string who)
    {
        var found = await errand.Ask(owner, () => VellApi.GetOtherProfile(who));
        if (found is not { Success: true, ProfileInfo: { } profile }) return false;
        await MasterJobManager.DoJob(new MasterJobShowOtherProfileHistory(profile));
        return true;
    }
}
