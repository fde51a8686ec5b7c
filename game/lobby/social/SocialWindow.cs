namespace Tarnwick.Lobby;

/// <summary>The player's friends, his groups, and the news since he last looked.</summary>
public sealed class SocialWindow : LobbyWindow
{
    public SocialWindow() : this(new Button { Name = "Social options", Style = Buttons.Round, Icon = "icons/more" }) { }

    SocialWindow(Button options) : base("Social", "دوستان", options)
    {
        buttonOptions = options;
        Attendant = Attendants.Neighbour;
        Body.MaxSize = LobbyLooks.Spread;
        Pages = [Friends, Groups, News];
        foreach (var sheet in new View[] { Search, Requests }) Add(sheet);
    }

    public Button buttonOptions { get; }
    public FriendsPage Friends { get; } = new();
    public GroupsPage Groups { get; } = new();
    public LinesPage<SocialNotice> News { get; } = new("News", "خبرها");
    public FriendSearchSheet Search { get; } = new();
    public FriendRequestsWindow Requests { get; } = new();

    /// <summary>This and the following sheets are also opened by other screens.</summary>
    public FriendPicker Picker { get; } = new();
    public GroupViews GroupViews { get; } = new();
}

/// <summary>A page with a list that may be long.</summary>
public class LinesPage<T> : LobbyPage
{
    public LinesPage(string name, string text, Func<Widget>? picture = null) : base(name, text)
    {
        Lines = new RecyclingList<T, SocialLine>(
            () => new SocialLine(picture?.Invoke() ?? new Face(SocialLine.PictureSize, Palette.Border) { Anchor = Anchor.Fill }) { Inset = new(12, 8) },
            (line, item) => Bind?.Invoke(line, item))
        {
            Anchor = Anchor.Fill, Inset = new(24, 20, 24, 0),
        }.InLanes();
        Add(new Column { Anchor = Anchor.Fill, Children = [Head, new Panel { Grow = 1, Children = [Lines, Note] }] });
    }

    /// <summary>Widgets above the list.</summary>
    public Column Head { get; } = new() { Padding = new(36, 20, 36, 0), Active = false };
    public RecyclingList<T, SocialLine> Lines { get; }
    public Note Note { get; } = new();

    /// <summary>Shows an item in a line, which may have shown another one before.</summary>
    public Action<SocialLine, T>? Bind { get; set; }

    /// <param name="none">Shows that there are no items.</param>
    public void Show(IReadOnlyCollection<T> items, Action<Note>? none = null)
    {
        Lines.SetAll(items);
        Note.Clear();
        if (items.Count == 0) none?.Invoke(Note);
    }
}

public sealed class FriendsPage : LinesPage<Friend>
{
    public FriendsPage() : base("Friends", "دوستان")
    {
        Head.Add(RequestsLine);
        Foot.Add(new Row
        {
            Style = Panels.Well with { Padding = new(28, 12) }, Spacing = 12, Wraps = true,
            Children = [new Column { Grow = 1, Children = [new Label("کد تو") { Style = Styles.Small }, textFriendId] }, buttonOnline, buttonCopy],
        });
        Foot.Add(buttonAddFriend);
    }

    /// <summary>Opens the waiting friend requests.</summary>
    public SocialLine RequestsLine { get; } = new(new Panel
    {
        Anchor = Anchor.Fill, Style = new() { Fill = Palette.Saffron.Fade(.2f), Radius = 99 },
        Children = [new Image("icons/friends") { Size = new(60), Tint = Palette.SaffronLight }],
    })
    {
        Name = "Requests", Style = LobbyLooks.OwnLine,
    };

    public readonly Label textFriendId = new() { Style = new(44, 700, Palette.SaffronLight), AsWritten = true, MaxLines = 1, SmallestSize = 28 };
    public readonly Button
        buttonOnline = new() { Name = "Visibility", Style = Buttons.Bare with { Padding = new(16) } },
        buttonCopy = new() { Name = "Copy code", Style = Buttons.Round, Icon = "icons/copy" },
        buttonAddFriend = new("دوست پیدا کن") { Name = "Add friend", Style = Buttons.Primary, Icon = "icons/search" };
}

/// <summary>Finds a player by his friend code.</summary>
public sealed class FriendSearchSheet : LobbySheet
{
    public FriendSearchSheet() : base("Find friend")
    {
        Things = [Title("کد دوستت چیست؟"), Text("کدش پایین صفحه‌ی «دوستان» خودش است."), inputFieldAddFriend, buttonFriendRequest,
            Close("Close search", "بی‌خیال", Buttons.Bare)];
    }

    public readonly TextInput inputFieldAddFriend = new()
    {
        Name = "Friend code", Placeholder = "کد", Side = TextSide.Centre, MaxLength = 40,
    };
    public readonly Button buttonFriendRequest = new("پیدایش کن") { Name = "Find", Style = Buttons.Primary, Icon = "icons/search" };
}

/// <summary>The window with received and sent friend requests, and blocked players.</summary>
public sealed class FriendRequestsWindow : LobbyWindow
{
    public FriendRequestsWindow() : base("Friend requests", "درخواست‌ها")
    {
        Pages = [Came, Sent, Blocked];
        Attendant = Attendants.EternalGuest;
        Body.MaxSize = LobbyLooks.Spread;
    }

    public LinesPage<Friend> Came { get; } = new("Came", "رسیده");
    public LinesPage<Friend> Sent { get; } = new("Sent", "فرستاده");
    public LinesPage<Friend> Blocked { get; } = new("Kept away", "راه‌ندادنی‌ها");
}
