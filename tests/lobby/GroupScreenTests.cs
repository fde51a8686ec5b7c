using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Lobby;

/// <summary>Saves pictures of all screens about groups in the folder "screens" beside the tests.</summary>
public sealed class GroupScreenTests : IDisposable
{
    readonly SocialTown town = new(House.Read(static () => new() { Codes = new([new("گنج", new("1", 5000))]) }));

    public void Dispose() => town.Dispose();

    [Theory, InlineData(450, 1000), InlineData(360, 640), InlineData(1280, 800)]
    public void GroupPagesHaveRoomForLongNames(int width, int height)
    {
        const string Long = "انجمن دوستداران چای و پولکی", About =
            "هر شب ساعت نه سر میز جمع می‌شویم، چای می‌خوریم، دروغ می‌گوییم و تا صبح از هم دلخور نمی‌مانیم. "
            + "تازه‌واردها هم قدمشان روی چشم؛ فقط اول قانون‌ها را بخوانید و بعد در بزنید.";
        var me = town.Phone("مهسا");
        void Shoot(string name)
        {
            town.Clock.Run(.6);
            me.SavePicture(Path.Combine(Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "screens")).FullName,
                $"groups-{name}-{width}x{height}.png"));
        }
        me.Process.Do(() => me.Process.The<Screen>().Resize(new(width, height)));
        me.Tap("Social");
        me.Tap("Groups");
        Shoot("none");
        me.Tap("Search groups");
        Shoot("search-none");
        me.Tap("Back");
        me.Tap("Create group");
        Shoot("form");
        me.Tap("Group rules");
        Shoot("rules");
        me.Tap("Close rules");
        me.Tap("Change emblem");
        me.Tap("SymbolBackground Plum");
        Shoot("emblem");
        me.Tap("Back");
        me.Tap("Back");

        // A player's way through several groups.
        me.Guest.Get("ClaimGiftCode", ("gift_code", "گنج"));
        me.Guest.Unpack();
        string Found(Guest founder, string name, string symbol) =>
            $"{founder.Get("RequestToCreateGroup", ("group_name", name), ("group_description", About), ("group_avatar", symbol))["group_id"]}";
        var id = Found(me.Guest, Long, """{"Background":"Tile","Frame":"Tray","Icon":"Moon"}""");
        var others = Enumerable.Range(1, 9).Select(i => town.Member(i % 4 == 3 ? $"Sir_Archibald_of_the_{i}th_Tea" : $"شاهزاده خانم گلاب افشان {i}")).ToArray();
        foreach (var other in others) other.Get("GroupRequest", ("request", "Join"), ("group_id", id));
        foreach (var other in others[..6]) me.Guest.Get("GroupRequest", ("request", "Accept"), ("group_id", id), ("target_unique_id", other.Id));
        me.Guest.Get("GroupRequest", ("request", "Promote"), ("group_id", id), ("target_unique_id", others[0].Id));
        me.Guest.Get("GroupRequest", ("request", "Ban"), ("group_id", id), ("target_unique_id", others[5].Id));
        others[1].Get("ClaimGiftCode", ("gift_code", "گنج"));
        others[1].Unpack();
        var foreign = Found(others[1], "مافیای محله", """{"Background":"Pomegranate","Frame":"Glass","Icon":"Mask"}""");
        Found(others[1], "Night owls", """{"Background":"Saffron","Frame":"Glass","Icon":"Sun"}""");
        me.Guest.Get("GroupRequest", ("request", "Join"), ("group_id", foreign));
        town.Until(() => me.Client.Groups.Count == 2);
        Shoot("list");
        me.Tap("Search groups");
        Shoot("search");
        me.TapLine("Night owls");
        Shoot("stranger");
        me.Tap("Back");
        me.Tap("Back");
        me.TapLine(Long);
        Shoot("talk-new");
        me.Write("سلام به همگی");
        Shoot("talk");
        me.Tap("Shares");
        Shoot("announcements-none");
        me.Tap("Members");
        Shoot("members");
        me.Tap("Offer upgrade");
        Shoot("upgrade");
        me.Tap("Close upgrade");
        me.Tap("Group requests");
        Shoot("asking");
        me.Tap("Banned");
        Shoot("banned");
        me.Tap("Back");
        me.Tap("Edit group");
        Shoot("edit");
        me.Tap("Back");
        me.TapLine("شاهزاده خانم گلاب افشان 2");
        Shoot("member");
        me.Answer("نمایه‌اش");
        Shoot("profile");
        me.Tap("Shown group");
        Shoot("his-groups");
        me.Tap("Close groups");
        me.Tap("Close profile");
        me.Tap("Back");
        me.Tap("Back");
        me.Tap("Me");
        Shoot("me");
        me.Tap("Shown group");
        Shoot("choose");
        Assert.Empty(town.Errors);
    }
}
