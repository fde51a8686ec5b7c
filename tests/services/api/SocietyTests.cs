using System.Text.Json.Nodes;
using Tarnwick.Services.Api;

namespace Tarnwick.Tests.Services.Api;

/// <summary>Players who find each other, write and found groups, and some who try more than they may.</summary>
public sealed class SocietyTests : IDisposable
{
    static readonly ApiContent rich = House.Read(static () => new() { Codes = new([new("گنج", new("1", 500))]) });

    readonly House house = new(content: rich);
    readonly List<string> news = [];
    int phones;

    public SocietyTests() => house.Backend.OnNews = (to, kind, about) => news.Add($"{to} {kind} {about}");

    public void Dispose() => house.Dispose();

    /// <summary>A player who has given his phone number and birthday, and is online.</summary>
    Guest Friend(string name, bool isHere = true)
    {
        var guest = house.Guest(name);
        var token = guest.Get("RequestToAuthenticateDevice", ("phone_number", $"091212345{10 + phones++}"))["request_token"]!;
        guest.Get("CompleteDeviceAuth", ("request_token", token), ("code", house.Code));
        guest.Get("CompleteProfileAge", ("birth_date", "1380-5-5"), ("age", 25));
        if (!isHere) return guest;
        house.Backend.PhoneConnected(guest.Id);
        house.Backend.SetStatus(guest.Id, "Online", "");
        return guest;
    }

    static void Befriend(Guest one, Guest two)
    {
        Assert.Equal(0, one.ErrorOf("FriendRequest", ("request", "Add"), ("target_unique_id", two.Id)));
        Assert.Equal(0, two.ErrorOf("FriendRequest", ("request", "Accept"), ("target_unique_id", one.Id)));
    }

    static int State(Guest of, Guest to) =>
        of.Get("GetFriends")["friends"]!.AsArray().FirstOrDefault(row => $"{row!["UniqueId"]}" == to.Id)?["State"]!.GetValue<int>() ?? 4;

    static string[] Notices(Guest of) =>
        [.. of.Get("GetNotices")["notices"]!.AsArray().Select(static one => $"{one!["Code"]} {one["SenderName"]} x{one["Count"]}")];

    static JsonNode Join(Guest who, int kind, string target) => who.Get("JoinChannel", ("kind", kind), ("target", target));

    [Fact]
    public void AHiddenPlayersDepartureIsNotAnnounced()
    {
        var (a, b) = (Friend("مهسا"), Friend("بابک"));
        Befriend(a, b);
        house.Backend.SetStatus(b.Id, "", "");
        news.Clear();
        house.Backend.PhoneDisconnected(b.Id);
        Assert.Empty(news);
        house.Backend.PhoneDisconnected(a.Id);
        house.Backend.PhoneConnected(b.Id);
        Assert.Empty(news);
    }

    [Fact]
    public void TwoPlayersBecomeFriendsWriteAndAreNotified()
    {
        var (a, b) = (Friend("مهسا"), Friend("بابک"));
        Assert.Equal(403, a.ErrorOf("JoinChannel", ("kind", 2), ("target", b.Id)));
        Assert.Equal(0, a.ErrorOf("FriendRequest", ("request", "Add"), ("target_unique_id", b.Id)));
        Assert.Equal((1, 2), (State(a, b), State(b, a)));
        Assert.Equal(["-2 مهسا x1"], Notices(b));
        b.Get("FriendRequest", ("request", "Accept"), ("target_unique_id", a.Id));
        Assert.Equal((0, 0), (State(a, b), State(b, a)));
        Assert.Empty(Notices(b));
        Assert.Equal(["-3 بابک x1"], Notices(a));

        news.Clear();
        var channel = $"{Join(a, 2, b.Id)["channel_id"]}";
        a.Get("WriteMessage", ("channel_id", channel), ("text", "سلام‌ احمق\n\u202eخوبی\u064b\u064b\u064b\u064b؟"));
        a.Get("WriteMessage", ("channel_id", channel), ("text", "هستی؟"));
        Assert.Equal(["18 مهسا x2"], Notices(b));
        Assert.Equal(channel, $"{Join(b, 2, a.Id)["channel_id"]}");
        Assert.Empty(Notices(b));
        b.Get("WriteMessage", ("channel_id", channel), ("text", "آمدم"));
        Assert.Contains(news, told => told.StartsWith($"{a.Id} Message", StringComparison.Ordinal) && told.Contains("آمدم", StringComparison.Ordinal));
        house.Now = house.Now.AddMinutes(5);
        var history = b.Get("GetMessages", ("channel_id", channel))["messages"]!.AsArray();
        Assert.Equal(300, history[0]!["Age"]!.GetValue<int>());
        Assert.Equal(["آمدم", "هستی؟", "سلام‌ **** خوبی\u064b\u064b؟"], history.Select(static one => $"{one!["Text"]}"));

        // A player who has left the chat gets a notice of new messages.
        a.Get("LeaveChannel");
        b.Get("WriteMessage", ("channel_id", channel), ("text", "کجا رفتی؟"));
        Assert.Equal(["-3 بابک x1", "18 بابک x1"], Notices(a).Order());

        var first = history[^1]!["Id"]!;
        Assert.Equal((403, 0),
            (b.ErrorOf("DeleteMessage", ("channel_id", channel), ("message_id", first)), a.ErrorOf("DeleteMessage", ("channel_id", channel), ("message_id", first))));
        Assert.Equal("", $"{b.Get("GetMessages", ("channel_id", channel))["messages"]!.AsArray()[^1]!["Text"]}");
    }

    /// <summary>The badge of a chat that can't be opened would stay for ever.</summary>
    [Theory, InlineData("Remove"), InlineData("Block")]
    public void EndingAFriendshipRemovesItsNotices(string request)
    {
        var (a, b) = (Friend("مهسا"), Friend("بابک"));
        Befriend(a, b);
        a.Get("WriteMessage", ("channel_id", Join(a, 2, b.Id)["channel_id"]!), ("text", "چای؟"));
        Assert.Equal(["-3 بابک x1", "18 مهسا x1"], Notices(a).Concat(Notices(b)));
        a.Get("FriendRequest", ("request", request), ("target_unique_id", b.Id));
        Assert.Empty(Notices(a).Concat(Notices(b)));
    }

    /// <summary>Not everybody comes, so he calls more than there are seats.</summary>
    [Fact]
    public void AllWhomAPlayerInvitesAreTold()
    {
        var host = Friend("مهسا");
        Guest[] friends = [.. Enumerable.Range(0, 15).Select(i => Friend($"رفیق {i}"))];
        foreach (var friend in friends) Befriend(host, friend);
        house.Backend.SetOpenLobbies([new("table", "شب‌نشینی", new(), host.Id, host.Name, 1, 0, 0, "", "", 1, 0)]);
        news.Clear();
        host.Get("InviteFriends", ("lobby_id", "table"), ("ids", string.Join(',', friends.Select(static friend => friend.Id))), ("password", ""));
        Assert.Equal(friends.Select(static friend => friend.Id), news.Select(static told => told.Split(' ')[0]));
    }

    /// <summary>All requests wait for each other, so a single text could stop the whole house.</summary>
    [Fact]
    public void AnEndlessTextIsRefusedAtOnce()
    {
        var (player, watch) = (Friend("مهسا"), System.Diagnostics.Stopwatch.StartNew());
        Assert.Equal(311, player.ErrorOf(
            "RequestToCreateGroup", ("group_name", "کوچه"), ("group_description", string.Concat(Enumerable.Repeat("احمق ", 30_000)))));
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 5);
    }

    [Fact]
    public void StrangersBlockedPlayersAndFloodsAreRefused()
    {
        var (a, b, c) = (Friend("مهسا"), Friend("بابک"), Friend("غریبه"));
        Befriend(a, b);
        var channel = $"{Join(a, 2, b.Id)["channel_id"]}";
        Assert.Equal((403, 403, 403), (c.ErrorOf("GetMessages", ("channel_id", channel)), c.ErrorOf("WriteMessage", ("channel_id", channel), ("text", "؟")),
            c.ErrorOf("JoinChannel", ("kind", 2), ("target", a.Id))));
        Assert.Equal(311, a.ErrorOf("WriteMessage", ("channel_id", channel), ("text", new string('آ', 501))));
        Assert.Contains(420, Enumerable.Range(0, 20).Select(_ => a.ErrorOf("WriteMessage", ("channel_id", channel), ("text", "های!"))));

        house.Backend.SetOpenLobbies([new("table", "شب‌نشینی", new(), a.Id, a.Name, 1, 0, 0, "", "", 1, 0)]);
        news.Clear();
        Assert.Equal((0, 311), (a.ErrorOf("InviteFriends", ("lobby_id", "table"), ("ids", $"{b.Id},{c.Id}"), ("password", "گل")),
            a.ErrorOf("InviteFriends", ("lobby_id", "elsewhere"), ("ids", b.Id))));
        var invitation = Assert.Single(news);
        Assert.StartsWith($"{b.Id} Notice", invitation, StringComparison.Ordinal);
        Assert.Contains("\"Password\":\"گل\"", invitation, StringComparison.Ordinal);

        b.Get("FriendRequest", ("request", "Block"), ("target_unique_id", a.Id));
        Assert.Equal((4, 3), (State(a, b), State(b, a)));
        Assert.Equal(403, a.ErrorOf("WriteMessage", ("channel_id", channel), ("text", "چرا؟")));
        // The blocked player sees his request as sent, but the other isn't told.
        a.Get("FriendRequest", ("request", "Add"), ("target_unique_id", b.Id));
        Assert.Equal((1, 3), (State(a, b), State(b, a)));
        Assert.Empty(Notices(b));

        var stranger = house.Guest("تازه وارد");
        Assert.Equal(1004, stranger.ErrorOf("GetFriends"));
    }

    [Fact]
    public void ABlockedPlayerIsNotHeardInAGroup()
    {
        var (a, b, c) = (Friend("مهسا"), Friend("بابک"), Friend("غریبه"));
        var id = $"{a.Get("RequestToCreateGroup", ("group_name", "رفیقان"), ("group_is_open", "True"))["group_id"]}";
        foreach (var one in new[] { b, c }) one.Get("GroupRequest", ("request", "Join"), ("group_id", id));
        foreach (var one in new[] { a, b, c }) Join(one, 3, id);
        b.Get("FriendRequest", ("request", "Block"), ("target_unique_id", a.Id));
        string[] HearWriting(Guest who)
        {
            news.Clear();
            who.Get("WriteMessage", ("channel_id", $"3.{id}"), ("text", "سلام"));
            return [.. news.Where(static one => one.Contains(" Message ", StringComparison.Ordinal)).Select(static one => one.Split(' ')[0]).Order()];
        }
        Assert.Equal(new[] { a.Id, c.Id }.Order(), HearWriting(a));
        Assert.Equal(new[] { a.Id, b.Id, c.Id }.Order(), HearWriting(b));
        // Who can't read an announcement isn't told that there is one.
        a.Get("WriteMessage", ("channel_id", $"1.{id}"), ("text", "جمعه ساعت نه"));
        Assert.Equal((0, 1), (Notices(b).Length, Notices(c).Length));
    }

    [Fact]
    public void AGroupIsFoundedJoinedAndManaged()
    {
        var (a, b, c) = (Friend("مهسا"), Friend("بابک"), Friend("غریبه"));
        // A new player's gems are enough for one group.
        a.Get("RequestToRemoveGroup", ("group_id", a.Get("RequestToCreateGroup", ("group_name", "قندان"))["group_id"]!));
        Assert.Equal(107, a.ErrorOf("RequestToCreateGroup", ("group_name", "رفیقان")));
        a.Get("ClaimGiftCode", ("gift_code", "گنج"));
        a.Unpack();
        var id = $"{a.Get("RequestToCreateGroup", ("group_name", "رفیقان"), ("group_is_open", "False"))["group_id"]}";
        var purse = a.Balance;
        Assert.Equal(1009, b.ErrorOf("RequestToCreateGroup", ("group_name", "رفيقان")));
        Assert.Equal(purse, a.Balance);
        Assert.Equal(0, a.ErrorOf("RequestToUpdateGroupField", ("group_id", id), ("field_name", "description"), ("field_value", "هر شب ساعت نه")));
        Assert.Equal(purse, a.Balance);
        Assert.Equal("هر شب ساعت نه", $"{a.Get("GetGroups")["groups"]![0]!["group"]!["Description"]}");

        int Do(Guest who, string what, Guest? to = null) => who.ErrorOf("GroupRequest", ("request", what), ("group_id", id), ("target_unique_id", to?.Id ?? ""));
        Assert.Equal((0, 0), (Do(b, "Join"), Do(c, "Join")));
        Assert.Equal(403, b.ErrorOf("JoinChannel", ("kind", 3), ("target", id)));
        Assert.Equal(["-5 بابک x1", "-5 غریبه x1"], Notices(a).Order());
        Assert.Equal((403, 0, 0), (Do(b, "Accept", b), Do(a, "Accept", b), Do(a, "Reject", c)));
        Assert.Empty(Notices(a));
        Assert.Equal(["-4 مهسا x1"], Notices(b));
        Assert.Equal(["11 مهسا x1"], Notices(c));
        static string Content(Guest of) => $"{of.Get("GetNotices")["notices"]!.AsArray().First(static one => $"{one!["Code"]}" == "11")!["Content"]}";
        Assert.Equal("Refused", Content(c));

        var talk = $"{Join(b, 3, id)["channel_id"]}";
        Join(a, 3, id);
        var board = Join(b, 1, $"{id}-Channel");
        Assert.False(board["may_write"]!.GetValue<bool>());
        Assert.Equal(403, b.ErrorOf("WriteMessage", ("channel_id", board["channel_id"]!), ("text", "خبر!")));
        b.Get("LeaveChannel", ("channel_id", board["channel_id"]!));
        a.Get("WriteMessage", ("channel_id", board["channel_id"]!), ("text", "جمعه ساعت نه"));
        Assert.Equal(["-4 مهسا x1", "17 مهسا x1"], Notices(b).Order());
        Join(b, 1, $"{id}-Channel");
        Assert.Equal(["-4 مهسا x1"], Notices(b));

        // A former leader, who can no longer answer requests, isn't told of them.
        Assert.Equal((0, 0), (Do(a, "Promote", b), Do(c, "Join")));
        Assert.Equal(["-5 غریبه x1", "11 مهسا x1"], Notices(b).Order());
        Assert.Equal("Promoted", Content(b));
        Assert.Equal(0, Do(a, "Demote", b));
        Assert.Equal(["13 مهسا x1"], Notices(b));

        Assert.Equal((403, 0, 403), (Do(b, "Promote", b), Do(a, "Promote", b), Do(b, "Kick", a)));
        // A new leader is told of requests that came before.
        Assert.Contains("-5 غریبه x1", Notices(b));
        Assert.Equal(0, Do(a, "Ban", b));
        // Members read what happened to whom, by event numbers: description changed, joined, promoted, demoted, promoted, kicked.
        var told = a.Get("GetMessages", ("channel_id", talk))["messages"]!.AsArray().Where(static one => (int)one!["Model"]! == ChannelMessage.House);
        Assert.Equal(["1 ", "5 بابک", "3 بابک", "4 بابک", "3 بابک", "7 بابک"],
            told.OrderBy(static one => (long)one!["Id"]!).Select(static one => $"{one!["Notice"]} {one["Text"]}"));
        Assert.Equal((403, 403), (b.ErrorOf("GetMessages", ("channel_id", talk)), Do(b, "Join")));
        Assert.Equal((0, 403), (a.ErrorOf("RequestToRemoveGroup", ("group_id", id)), a.ErrorOf("GetMessages", ("channel_id", talk))));
        Assert.Empty(a.Get("GetGroups")["groups"]!.AsArray());
    }
}
