namespace Tarnwick.Lobby;

/// <summary>Friend requests: asking, answering, removing and blocking.</summary>
public sealed class FriendRequests
{
    readonly MasterWorkerSocialApi social;
    readonly FriendRequestsWindow window;
    readonly Component owner;
    readonly Errand errand = new(SocialRefusals.All);
    readonly TabController tabs;

    public FriendRequests(FriendRequestsWindow window, MasterWorkerSocialApi social, Component owner)
    {
        this.window = window;
        this.social = social;
        this.owner = owner;
        tabs = new(-1, init: false, new Tab(window.Came), new Tab(window.Sent), new Tab(window.Blocked, "Tap Block List in Social"));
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
        window.Blocked.Bind = (line, player) =>
        {
            Bind(line, player, "پیامش نمی‌رسد، مگر سر میز دوستان");
            line.Answers = ("راهش بده", () => Ask("UnBan", player.UniqueId), "", static () => { });
        };
    }

    sealed class Tab(LobbyPage page, string counted = "") : BaseTab(page)
    {
        public override void Active()
        {
            base.Active();
            if (counted.Length > 0) EventTracerExtensions.AddEvent(counted);
        }
    }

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
        // Opens the page with waiting requests, or else the first that isn't empty.
        tabs.ActiveTab(Math.Max(0, Array.FindIndex([window.Came, window.Sent, window.Blocked], static page => page.Lines.Count > 0)));
    }

    public void Draw()
    {
        Fill(window.Came, EnumFriendStatus.Pending, "کسی منتظر نیست", "هر کس بخواهد با تو دوست شود، این‌جا می‌ایستد.");
        Fill(window.Sent, EnumFriendStatus.Requested, "منتظر کسی نیستی", "هر کس را بخواهی، با کدش پیدا می‌شود.");
        Fill(window.Blocked, EnumFriendStatus.Banned, "در به روی همه باز است", "کسی را که راه ندهی، این‌جا می‌بینی.");
    }

    void Fill(LinesPage<Friend> page, EnumFriendStatus relation, string none, string hint) =>
        page.Show([.. social.Friends.Values.Where(one => one.Relation == relation)], note => social.Explain(note, none, hint));

    /// <summary>Opens the list of actions for a friend.</summary>
    public void Offer(Widget place, Friend friend) => Popups.Offer(
        place, "Social", $"FriendInfoList-{friend.Relation}", friend.DisplayName, () => ShowPage(friend.UniqueId).Detach(owner),
        () => Popups.Ask("Social", "RemoveFriendPermission", () => Ask("Remove", friend.UniqueId), null).Detach(owner),
        () => Popups.Ask("Social", "BlockFriendPermission", () => Ask("Block", friend.UniqueId), null).Detach(owner)).Detach(owner);

    /// <summary>The lists change when the services confirm it.</summary>
    public void Ask(string request, string who) => social.Request(request, who).Detach(owner);

    /// <summary>Shows another player's profile; false if there is no such player.</summary>
    public async Task<bool> ShowPage(string who)
    {
        var found = await errand.Ask(owner, () => VellApi.GetOtherProfile(who));
        if (found is not { Success: true, ProfileInfo: { } profile }) return false;
        await MasterJobManager.DoJob(new MasterJobShowOtherProfileHistory(profile));
        return true;
    }
}
