namespace Tarnwick.Lobby;

/// <summary>The player's friends: who is online, who has written, and how others can find him.</summary>
public sealed class TabSocialFriends : BaseTab
{
    readonly MasterWorkerSocialApi social;
    readonly SocialWindow window;
    readonly FriendRequests requests;
    readonly Action<Friend> chat;

    /// <param name="chat">Opens the chat with a friend.</param>
    public TabSocialFriends(SocialWindow window, MasterWorkerSocialApi social, FriendRequests requests, Action<Friend> chat) : base(window.Friends)
    {
        this.social = social;
        this.window = window;
        this.requests = requests;
        this.chat = chat;
        var page = window.Friends;
        page.Bind = Bind;
        page.RequestsLine.Pressed = requests.Show;
        page.buttonAddFriend.Pressed = ShowSearch;
        page.buttonCopy.Pressed = () =>
        {
            GameProcess.Current.The<Clipboard>().Text = page.textFriendId.Text;
            Toast.Say(page, "کدت کپی شد");
        };
        page.buttonOnline.Pressed = () =>
        {
            social.VisibilityMode = !social.VisibilityMode;
            EventTracerExtensions.AddEvent("Tap Online Status btn", "Status", social.VisibilityMode);
            Draw();
        };
        window.Search.buttonFriendRequest.Pressed = () => Find().Detach(window);
        window.Search.inputFieldAddFriend.Submitted = _ => Find().Detach(window);
    }

    public override void Active()
    {
        base.Active();
        Draw();
    }

    public void Draw()
    {
        var page = window.Friends;
        page.textFriendId.Text = PublicData.Instance.dataHandler.Text(PublicDataKeys.UniqId);
        (page.buttonOnline.Text, page.buttonOnline.Icon) = social.VisibilityMode ? ("دیده می‌شوی", "icons/eye") : ("پنهانی", "icons/eye-off");
        var (waiting, sent, keptAway) = (Count(EnumFriendStatus.Pending), Count(EnumFriendStatus.Requested), Count(EnumFriendStatus.Banned));
        // The button also leads to the player's own requests and to blocked players.
        page.Head.Active = waiting + sent + keptAway > 0;
        page.RequestsLine.Style = waiting > 0 ? LobbyLooks.OwnLine : LobbyLooks.Line;
        (page.RequestsLine.Heading, page.RequestsLine.About) = waiting switch
        {
            0 when sent == 0 => ("درخواست‌ها", $"{keptAway} نفر را راه نمی‌دهی"),
            0 when keptAway == 0 => ("درخواست‌ها", $"هنوز جواب {sent} نفر نیامده"),
            0 => ("درخواست‌ها", $"هنوز جواب {sent} نفر نیامده · {keptAway} نفر را راه نمی‌دهی"),
            1 => ("یک نفر منتظر جواب توست", "می‌خواهد با تو دوست شود"),
            _ => ($"{waiting} نفر منتظر جواب تو هستند", "می‌خواهند با تو دوست شوند"),
        };

        // Sorted by the last message, then by who is online.
        Friend[] friends =
        [
            .. social.Friends.Values.Where(static one => one.Relation == EnumFriendStatus.Friend)
                .OrderByDescending(friend => social.LastWritten(friend.UniqueId)).ThenByDescending(static friend => friend.Online),
        ];
        page.Show(friends, note =>
        {
            if (waiting == 0)
                social.Explain(note, "هنوز کسی سر میزت نیست", Connection.Solitude ?? "کد دوستت را بگیر و پیدایش کن، یا کد خودت را به او بده.");
        });
    }

    int Count(EnumFriendStatus relation) => social.Friends.Values.Count(one => one.Relation == relation);

    void Bind(SocialLine line, Friend friend)
    {
        var (unread, isNew) = (social.Unread(friend.UniqueId), social.Accepted(friend.UniqueId).Any());
        line.Show(friend);
        line.News = unread + (isNew ? 1 : 0);
        line.About =
            unread > 0 ? $"{unread} پیام تازه"
            : isNew ? "تازه با تو دوست شده"
            : friend.Whereabouts();
        line.AboutColour = unread > 0 || isNew ? Palette.SaffronLight : null;
        line.Pressed = () => chat(friend);
        line.Tool = ("icons/more", place => requests.Offer(place, friend));
    }

    void ShowSearch()
    {
        EventTracerExtensions.AddEvent("Tap Add Friend btn in Social");
        EventTracerExtensions.AddEvent("Tap Search Friend btn in add friends");
        window.Search.inputFieldAddFriend.Text = "";
        window.Search.Show();
        window.Search.inputFieldAddFriend.Focus();
    }

    async Task Find()
    {
        const int shortest = 3;
        var code = Converter.PersianDigitToEnglishDigit(window.Search.inputFieldAddFriend.Text).Trim().ToUpperInvariant();
        if (code.Length < shortest || !code.All(char.IsAsciiLetterOrDigit)) await Popups.Tell("Social", "NoFriendCode");
        else if (await requests.ShowPage(code)) window.Search.Hide();
    }
}
