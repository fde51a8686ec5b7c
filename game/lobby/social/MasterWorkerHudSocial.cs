namespace Tarnwick.Lobby;

/// <summary>The window for friends and groups. It redraws whenever the client's data change.</summary>
public sealed class MasterWorkerHudSocial : MasterWorkerAsync
{
    readonly SocialWindow view;
    readonly MasterWorkerSocialApi social;
    readonly FriendRequests requests;
    readonly TabSocialFriends friends;
    readonly TabSocialGroups groups;
    readonly TabSocialNotifications news;
    readonly TabController tabs;

    public MasterWorkerHudSocial(SocialWindow view, MasterWorkerSocialApi social)
    {
        (this.view, this.social) = (view, social);
        Chats = new(social, view);
        requests = new(view.Requests, social, this);
        friends = new(view, social, requests, friend => Chats.Open(friend, requests));
        groups = new(view.Groups, view.GroupViews, social, Chats, this);
        news = new(view.News, social, requests, groups);
        tabs = new(-1, init: true, friends, groups, news);
        view.buttonOptions.Pressed = () => Popups.Offer(view.buttonOptions, "Social", "Main Options", "", news.DeleteAll, Reset).Detach(this);
    }

    public TabSocialChats Chats { get; }

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (SocialChangedEvent _) => Draw());
        MasterBroadcast.SubscripBroadcast(this, (SocialConnectedEvent _) => Draw());
        MasterBroadcast.SubscripBroadcast(this, (SocialDisconnectedEvent _) => Draw());
        MasterJobManager.SubscriptJob(this, (MasterJobSocialHudFriendsOverlayRequest job) =>
            view.Picker.Ask(social.Friends.Values, job.Status, job.Single, job.ApplyRequestCallback));
        MasterJobManager.SubscriptJob(this, async (MasterJobSocialHudSendRequestToFriends job) =>
            new MasterJobSocialHudSendRequestToFriendsCallback((await VellApi.InviteFriends(job.LobbyId, job.Password, job.Friends)).Success));
        MasterJobManager.SubscriptJob(this,
            (MasterJobSocialHudGetLoadedNotification _) => new MasterJobSocialHudGetLoadedNotificationCallback([.. news.Shown]));
        groups.Listen(this);
        Chats.Listen(this);
        return Task.CompletedTask;
    }

    void Draw()
    {
        if (view.IsHidden) return;
        int Waiting(Func<SocialNotice, bool> there) => social.Notices.Values.Count(there);
        view.Friends.Waiting = Waiting(static notice => notice.Code == EnumNotificationCode.DirectMessageReceived);
        view.Groups.Waiting = Waiting(static notice => notice.Code == EnumNotificationCode.GroupChannelMessageReceived);
        view.News.Waiting = Waiting(static notice => !notice.IsOfChat);
        (tabs.CurrentTab switch { 0 => friends.Draw, 1 => groups.Draw, _ => (Action)news.Draw })();
        if (view.Requests.IsVisible) requests.Draw();
    }

    /// <summary>Opens the window, if the player meets its conditions.</summary>
    public void ShowSocialRequest() => Show().Detach(this);

    async Task Show()
    {
        EventTracerExtensions.AddEvent("Tap Social btn");
        if (!await new Gates(FeatureName.ENTER_SOCIAL, ReportJobName.LIMIT_ACCESS_SOCIAL_FEATURE).Pass()) return;
        social.Restart();
        view.Show();
        tabs.ActiveTab(0);
        Draw();
    }

    void Reset()
    {
        EventTracerExtensions.AddEvent("tap reconnect social");
        MasterJobManager.DoJob(new MasterJobSocialRestart()).Detach(this);
    }
}
