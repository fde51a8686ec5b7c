namespace Tarnwick.Lobby;

/// <summary>The window with requests to join a group, and its banned players.</summary>
public sealed class GroupDoor : LobbyWindow
{
    public GroupDoor() : base("Group door", "دم در")
    {
        Pages = [JoinRequests, Banned];
        Attendant = Attendants.Mountaineer;
        Body.MaxSize = LobbyLooks.Spread;
    }

    public LinesPage<GroupUser> JoinRequests { get; } = new("Asking", "پشت در");
    public LinesPage<GroupUser> Banned { get; } = new("Banned", "راه‌ندادنی‌ها");
}

/// <summary>Lets leaders answer requests to join a group, and unban players.</summary>
public sealed class GroupDoorTabs
{
    readonly GroupDoor door;
    readonly LongList<GroupUser> joinRequests, banned;
    readonly TabController tabs;
    ApiSocialGroupList shown = null!;

    public GroupDoorTabs(GroupDoor door, GroupRequests requests)
    {
        this.door = door;
        joinRequests = List(door.JoinRequests, EnumGroupStat.JoinRequest, "کسی پشت در نیست", "هر کس بخواهد بیاید، این‌جا می‌ایستد.");
        banned = List(door.Banned, EnumGroupStat.Banned, "در به روی همه باز است", "کسی را که راه ندهی، این‌جا می‌بینی.");
        tabs = new(-1, init: false, new Tab(door.JoinRequests, joinRequests), new Tab(door.Banned, banned));
        door.JoinRequests.Bind = (line, player) =>
        {
            Bind(line, player, "می‌خواهد بیاید تو");
            line.Pressed = () => requests.Offer(line, shown.Group, shown.Stat, player);
            void Answer(string request) => requests.Decide(request, shown.Group.Id, player.UniqueId);
            line.Answers = ("بفرما تو", () => Answer("Accept"), "جا نداریم", () => Answer("Reject"));
        };
        door.Banned.Bind = (line, player) =>
        {
            Bind(line, player, "نمی‌تواند دوباره در بزند");
            line.Pressed = () => OtherPlayer.ShowProfile(player.UniqueId).Detach(door);
            line.Answers = ("راهش بده", () => requests.Decide("UnBan", shown.Group.Id, player.UniqueId), "", static () => { });
        };
    }

    sealed class Tab(LinesPage<GroupUser> page, LongList<GroupUser> list) : BaseTab(page)
    {
        public override void Active()
        {
            base.Active();
            list.Begin().Detach(page);
        }
    }

    LongList<GroupUser> List(LinesPage<GroupUser> page, EnumGroupStat state, string none, string hint) =>
        new(page, from => GroupLines.Members(shown.Group.Id, state, from), note => note.Empty(none, hint));

    static void Bind(SocialLine line, GroupUser player, string about)
    {
        line.Show(player);
        line.About = about;
    }

    public void Show(ApiSocialGroupList known, bool showsBanned)
    {
        if (known.Group.Id != shown?.Group.Id)
        {
            joinRequests.Clear();
            banned.Clear();
        }
        shown = known;
        door.Show();
        tabs.ActiveTab(showsBanned ? 1 : 0);
    }

    /// <summary>Loads the list again when requests have changed. Closes it when the player no longer decides about them.</summary>
    /// <param name="known">Null if the player has left the group.</param>
    public void Refresh(string id, ApiSocialGroupList? known)
    {
        if (!door.IsVisible || id != shown.Group.Id) return;
        if (known is { Stat: <= EnumGroupStat.Admin } led)
        {
            shown = led;
            tabs.ActiveTab(tabs.CurrentTab);
        }
        else door.Hide();
    }
}
