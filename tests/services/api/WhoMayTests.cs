using System.Text.RegularExpressions;
using Tarnwick.Services.Api;

namespace Tarnwick.Tests.Services.Api;

/// <summary>Who may do what to whom: every player tries everything.</summary>
public sealed class WhoMayTests : IDisposable
{
    /// <summary>Answers. The last one means that the request doesn't fit the relation between the players.</summary>
    const int Yes = 0, No = 403, Invalid = 311, WrongState = 1024;

    static readonly ApiContent rich = House.Read(static () => new() { Codes = new([new("گنج", new("1", 5000))]) });

    readonly House house = new(content: rich);
    int phones;

    public void Dispose() => house.Dispose();

    Guest Member(string name)
    {
        var guest = house.Guest(name);
        var token = guest.Get("RequestToAuthenticateDevice", ("phone_number", $"091212345{10 + phones++}"))["request_token"]!;
        guest.Get("CompleteDeviceAuth", ("request_token", token), ("code", house.Code));
        guest.Get("CompleteProfileAge", ("birth_date", "1380-5-5"), ("age", 25));
        return guest;
    }

    /// <summary>Moves the clock first, so that no limit on frequency applies.</summary>
    int Try(Guest who, string tag, params (string, object)[] fields)
    {
        house.Now = house.Now.AddHours(1);
        return who.ErrorOf(tag, fields);
    }

    int Ask(Guest who, string request, Guest other) => Try(who, "FriendRequest", ("request", request), ("target_unique_id", other.Id));

    static int State(Guest of, Guest to) =>
        of.Get("GetFriends")["friends"]!.AsArray().FirstOrDefault(row => $"{row!["UniqueId"]}" == to.Id)?["State"]!.GetValue<int>() ?? 4;

    /// <summary>
    /// The relation between two players, what one of them does, and the relation afterwards: 0 friends, 1 asked, 2 was asked, 3 blocks, 4 none.
    /// </summary>
    [Fact]
    public void RequestsBetweenPlayersNeedTheRightRelation()
    {
        var (a, b) = (Member("مهسا"), Member("بابک"));
        (string Before, string[] First, (string Does, int Code, int Mine, int Theirs)[] Cases)[] table =
        [
            ("nothing", [],
                [
                    ("Add", Yes, 1, 2), ("Accept", WrongState, 4, 4), ("Reject", Yes, 4, 4), ("Remove", Yes, 4, 4), ("Block", Yes, 3, 4),
                    ("UnBan", Yes, 4, 4),
                ]),
            ("asked", ["a Add"], [("Add", Yes, 1, 2), ("Accept", WrongState, 1, 2), ("Remove", Yes, 4, 4), ("Block", Yes, 3, 4)]),
            ("was asked", ["b Add"], [("Add", Yes, 0, 0), ("Accept", Yes, 0, 0), ("Reject", Yes, 4, 4), ("Block", Yes, 3, 4)]),
            ("friends", ["a Add", "b Accept"], [("Add", Yes, 0, 0), ("Accept", Yes, 0, 0), ("Remove", Yes, 4, 4), ("Block", Yes, 3, 4)]),
            ("blocks", ["a Block"], [("Add", WrongState, 3, 4), ("Accept", WrongState, 3, 4), ("UnBan", Yes, 4, 4), ("Block", Yes, 3, 4)]),
            // He sees the same as if the other just didn't answer.
            ("is blocked", ["b Block"], [("Add", Yes, 1, 3), ("Accept", WrongState, 4, 3), ("Remove", Yes, 4, 3), ("Block", Yes, 3, 3)]),
            ("asked, and is blocked", ["b Block", "a Add"], [("Add", Yes, 1, 3), ("Remove", Yes, 4, 3), ("Accept", WrongState, 1, 3)]),
        ];
        var wrong = new List<string>();
        foreach (var (before, first, cases) in table)
            foreach (var (does, code, mine, theirs) in cases)
            {
                foreach (var who in new[] { (a, b), (b, a) }) Ask(who.Item1, "UnBan", who.Item2);
                foreach (var step in first) Assert.Equal(Yes, step[0] == 'a' ? Ask(a, step[2..], b) : Ask(b, step[2..], a));
                var got = (Ask(a, does, b), State(a, b), State(b, a));
                if (got != (code, mine, theirs)) wrong.Add($"{before}, {does}: {got} in place of {(code, mine, theirs)}");

                // Only friends can write to each other, read their chat, and invite each other to a table.
                var isFriend = State(a, b) == 0 ? Yes : No;
                var channel = $"2.{(string.CompareOrdinal(a.Id, b.Id) < 0 ? $"{a.Id}.{b.Id}" : $"{b.Id}.{a.Id}")}";
                foreach (var one in new[] { a, b })
                {
                    var other = one == a ? b : a;
                    int[] codes =
                    [
                        Try(one, "JoinChannel", ("kind", 2), ("target", other.Id)), Try(one, "WriteMessage", ("channel_id", channel), ("text", "سلام")),
                        Try(one, "GetMessages", ("channel_id", channel)),
                    ];
                    if (codes.Any(found => found != isFriend)) wrong.Add($"{before}, {does}, {one.Name}: {string.Join(' ', codes)} in place of {isFriend}");
                }
            }
        Assert.Empty(wrong);
        Assert.Equal((Invalid, 106), (Ask(a, "Add", a), Try(a, "FriendRequest", ("request", "Add"), ("target_unique_id", "NOBODY"))));
    }

    [Fact]
    public void OnlyItsOwnerCanUnpackAGift()
    {
        var (a, b) = (house.Guest("مهسا"), house.Guest("بابک"));
        a.Get("ClaimGiftCode", ("gift_code", "گنج"));
        var gift = a.Get("GetUnpackedGifts")["gifts"]![0]!["id"]!;
        Assert.Equal((899, 0), (b.ErrorOf("ClaimGift", ("gift_id", gift)), a.ErrorOf("ClaimGift", ("gift_id", gift))));
    }

    [Fact]
    public void RequestsInAGroupNeedTheRightRank()
    {
        string[] places = ["founder", "helper", "member", "asks", "banned", "stranger"];
        var people = places.ToDictionary(static place => place, place => Member($"بازیکن {place}"));
        var (founder, other) = (people["founder"], Member("یک نفر"));
        founder.Get("ClaimGiftCode", ("gift_code", "گنج"));
        founder.Unpack();
        foreach (var rich in new[] { "helper", "member", "asks", "banned", "stranger" })
        {
            people[rich].Get("ClaimGiftCode", ("gift_code", "گنج"));
            people[rich].Unpack();
        }
        var group = $"{founder.Get("RequestToCreateGroup", ("group_name", "رفیقان"), ("group_is_open", "False"))["group_id"]}";
        Assert.Equal(Yes, Try(founder, "RequestToUpgradeGroup", ("group_id", group)));

        int Do(Guest who, string request, Guest? about = null) =>
            Try(who, "GroupRequest", ("request", request), ("group_id", group), ("target_unique_id", about?.Id ?? ""));
        void Become(Guest who, string place)
        {
            if (who == founder) return;
            Do(founder, "Kick", who);
            if (place == "stranger") return;
            Do(who, "Join");
            if (place is "member" or "helper") Do(founder, "Accept", who);
            if (place == "helper") Do(founder, "Promote", who);
            if (place == "banned") Do(founder, "Ban", who);
        }

        // Each line: the request, its target, and the answer to each player, in the order of the ranks above.
        (string Does, string About, int[] Codes)[] table =
        [
            ("Join", "", [Yes, Yes, Yes, Yes, No, Yes]),
            ("Leave", "", [No, Yes, Yes, Yes, No, Yes]),
            ("Accept", "asks", [Yes, Yes, No, No, No, No]),
            ("Accept", "stranger", [Invalid, Invalid, No, No, No, No]),
            ("Accept", "banned", [Invalid, Invalid, No, No, No, No]),
            ("Reject", "asks", [Yes, Yes, No, No, No, No]),
            ("Kick", "member", [Yes, Yes, No, No, No, No]),
            ("Kick", "helper", [Yes, No, No, No, No, No]),
            ("Ban", "member", [Yes, Yes, No, No, No, No]),
            ("Ban", "helper", [Yes, No, No, No, No, No]),
            ("UnBan", "banned", [Yes, Yes, No, No, No, No]),
            ("Promote", "member", [Yes, Invalid, No, No, No, No]),
            ("Promote", "asks", [Invalid, Invalid, No, No, No, No]),
            ("Demote", "helper", [Yes, No, No, No, No, No]),
            ("Kick", "founder", [No, No, No, No, No, No]),
            ("Demote", "founder", [No, No, No, No, No, No]),
        ];
        var wrong = new List<string>();
        void Check(string what, int[] wanted, Func<Guest, int> does)
        {
            foreach (var (place, code) in places.Zip(wanted))
            {
                Become(people[place], place);
                if (does(people[place]) is var got && got != code) wrong.Add($"{what} by {place}: {got} in place of {code}");
            }
        }
        foreach (var (does, about, codes) in table)
            Check($"{does} {about}", codes, who =>
            {
                if (about is not ("" or "founder")) Become(other, about);
                return Do(who, does, about == "founder" ? founder : other);
            });

        // The group's chat and its announcements.
        var (talk, board) = ($"3.{group}", $"1.{group}");
        int[] members = [Yes, Yes, Yes, No, No, No], leaders = [Yes, Yes, No, No, No, No];
        Check("Join its talk", members, who => Try(who, "JoinChannel", ("kind", 3), ("target", group)));
        Check("Read its talk", members, who => Try(who, "GetMessages", ("channel_id", talk)));
        Check("Write", members, who => Try(who, "WriteMessage", ("channel_id", talk), ("text", "سلام")));
        Check("Read its news", members, who => Try(who, "GetMessages", ("channel_id", board)));
        Check("Announce", leaders, who => Try(who, "WriteMessage", ("channel_id", board), ("text", "خبر!")));
        Check("Delete what another wrote", leaders, who => Try(who, "DeleteMessage", ("channel_id", talk), ("message_id", Written())));
        Check("Show it", members, who => Try(who, "SelectGroup", ("group_id", group)));
        int Written()
        {
            Become(other, "member");
            return other.Get("WriteMessage", ("channel_id", talk), ("text", "سلام"))["message"]!["Id"]!.GetValue<int>();
        }

        // Requests to join are shown to leaders; others get the list of members instead.
        Become(other, "asks");
        Check("See who asks", [3, 3, 0, 0, 0, 0], who => who.Get("GetGroupUsers", ("group_id", group), ("state", 3))["users"]!.AsArray()[^1]!["state"]!
            .GetValue<int>() is 3 ? 3 : 0);

        // The group's description, name and price.
        Check("Edit", leaders, who => Try(who, "RequestToUpdateGroupField", ("group_id", group), ("field_name", "description"), ("field_value", "هر شب")));
        Check("Rename", leaders, who => Try(who, "RequestGroupFullUpdate", ("group_id", group), ("name", $"رفیقان {who.Name.Length}"), ("open", "False")));
        // The group has level 2: emblems of higher levels are refused, and unknown ones replaced.
        Check("Wear a level's emblem", leaders, who => Wear(who, "Plum"));
        Check("Wear an unknown one", leaders, who => Wear(who, "Moonlight"));
        Check("Wear what isn't one", leaders,
            who => Try(who, "RequestToUpdateGroupField", ("group_id", group), ("field_name", "avatar"), ("field_value", "{[")));
        Check("Wear a higher one", [No, No, No, No, No, No], who => Wear(who, "Lamp"));
        int Wear(Guest who, string ground) =>
            Try(who, "RequestToUpdateGroupField", ("group_id", group), ("field_name", "avatar"),
                ("field_value", $$"""{"Background":"{{ground}}","Frame":"Glass","Icon":"Tea"}"""));
        Assert.Equal("""{"Background":"Night","Frame":"Glass","Icon":"Tea"}""", $"{founder.Get("GetGroups")["groups"]![0]!["group"]!["AvatarUrl"]}");
        // The founder has paid for it, and may have missed the answer.
        Check("Grow from a level that is past", [Yes, Invalid, No, No, No, No], who => Try(who, "RequestToUpgradeGroup", ("group_id", group), ("group_level", 1)));
        Check("Grow", [Yes, Yes, No, No, No, No], who => Try(who, "RequestToUpgradeGroup", ("group_id", group)));
        foreach (var place in places.Skip(1))
        {
            Become(people[place], place);
            if (Try(people[place], "RequestToRemoveGroup", ("group_id", group)) != No) wrong.Add($"Closed by {place}");
        }
        Assert.Empty(wrong);
        Assert.Equal(Yes, Try(founder, "RequestToRemoveGroup", ("group_id", group)));
    }

    /// <summary>Notices are shown only to their receiver, and without his device id nobody can act for a player.</summary>
    [Fact]
    public void NobodyCanUseAnothersNoticesOrAccount()
    {
        var (a, b, c) = (Member("مهسا"), Member("بابک"), Member("غریبه"));
        Ask(a, "Add", b);
        var notice = b.Get("GetNotices")["notices"]![0]!["Id"]!;
        Assert.Equal(Yes, Try(c, "DeleteNotices", ("ids", notice)));
        Assert.Single(b.Get("GetNotices")["notices"]!.AsArray());
        string[] social =
        [
            "OpenSocialLine", "GetFriends", "FriendRequest", "InviteFriends", "GetGroups", "FindGroups", "GetGroupUsers", "GroupRequest", "SelectGroup",
            "RequestToCreateGroup", "RequestToUpgradeGroup", "RequestToUpdateGroupField", "RequestGroupFullUpdate", "RequestToRemoveGroup",
            "GetGroupUpgradeCost", "JoinChannel", "LeaveChannel", "WriteMessage", "GetMessages", "DeleteMessage", "GetNotices", "DeleteNotices",
        ];
        foreach (var tag in social)
        {
            Assert.Equal((tag, 416), (tag, Guest.Error(house.Ask(tag, ("unique_id", b.Id), ("device_id", c.Device), ("target_unique_id", a.Id)))));
            Assert.Equal((tag, 1004), (tag, house.Guest($"تازه {tag}").ErrorOf(tag, ("target_unique_id", a.Id))));
        }
    }

    /// <summary>Any sign at all would tell a player that he is blocked.</summary>
    [Fact]
    public void ABlockedPlayerDoesNotNoticeIt()
    {
        var (a, b) = (Member("مهسا"), Member("بابک"));
        house.Backend.PhoneConnected(b.Id);
        house.Backend.SetStatus(b.Id, "Online", "");
        var heard = new List<string>();
        house.Backend.OnNews = (to, kind, about) =>
        {
            // Each notice has its own number.
            if (to == b.Id) heard.Add(Regex.Replace($"{kind} {about}", "\"Id\":\\d+", ""));
        };
        Ask(a, "Block", b);
        Ask(a, "UnBan", b);
        Ask(a, "Block", b);
        Assert.Empty(heard);
        Ask(b, "Add", a);
        Assert.Contains("\"State\":1", Assert.Single(heard), StringComparison.Ordinal);

        // A friend sees the same as if he were only removed.
        Ask(a, "UnBan", b);
        Assert.Equal((Yes, Yes), (Ask(b, "Add", a), Ask(a, "Accept", b)));
        string[] After(string request)
        {
            heard.Clear();
            Ask(a, request, b);
            return [.. heard.Select(static news => Regex.Replace(news, "\"Id\":[0-9]+", ""))];
        }
        var left = After("Remove");
        Assert.Equal((Yes, Yes), (Ask(b, "Add", a), Ask(a, "Accept", b)));
        Assert.Equal(left, After("Block"));
    }

    [Fact]
    public void TooManyRequestsAreRefusedWithoutNotices()
    {
        var (a, b) = (Member("مهسا"), Member("بابک"));
        var heard = 0;
        house.Backend.PhoneConnected(b.Id);
        house.Backend.OnNews = (to, kind, about) => heard += to == b.Id && kind == "Notice" && about.Contains("\"Count\":1,", StringComparison.Ordinal) ? 1 : 0;
        // Requests friendship and takes the request back, many times.
        for (var i = 0; i < 100; i++) a.ErrorOf("FriendRequest", ("request", i % 2 == 0 ? "Add" : "Remove"), ("target_unique_id", b.Id));
        Assert.Equal((30, WrongState), (heard, a.ErrorOf("FriendRequest", ("request", "Add"), ("target_unique_id", b.Id))));

        house.Now = house.Now.AddDays(1);
        Assert.Equal((Yes, Yes), (Ask(a, "Add", b), Ask(b, "Accept", a)));
        house.Backend.SetOpenLobbies([new("table", "شب‌نشینی", new(), a.Id, a.Name, 1, 0, 0, "", "", 1, 0)]);
        heard = 0;
        for (var i = 0; i < 50; i++) Assert.Equal(Yes, a.ErrorOf("InviteFriends", ("lobby_id", "table"), ("ids", b.Id)));
        Assert.Equal(2, heard);
    }

    /// <summary>A misspelt name would otherwise silently allow everything.</summary>
    [Fact]
    public void UnknownFeatureNamesAreErrorsAndAllowNothing()
    {
        var process = new GameProcess("content");
        var errors = new List<string>();
        process.Log.Written.Add(entry => errors.Add(entry.Text));
        process.Do(() =>
        {
            Assert.Null(DataFile.Read<Feature>("features", """{ "name": "EnterSocail", "title": "", "conditions": [] }"""u8));
            Assert.Null(DataFile.Read<Penalty>("penalties", """{ "reasons": [], "limits": ["Limit Rename", "Limit Renam"], "minutes": [] }"""u8));
        });
        Assert.Equal(["features:1: no feature is called \"EnterSocail\"", "penalties:1: no limit is called \"Limit Renam\""], errors);
        Assert.False(Member("مهسا").Get("CheckAccessFeatureForPlayer", ("feature", "EnterSocail"))["result"]!.GetValue<bool>());
    }
}
