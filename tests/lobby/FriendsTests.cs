using Tarnwick.Lobby.Social;

namespace Tarnwick.Tests.Lobby;

/// <summary>Players who find each other, write, and part again, by what they touch and read.</summary>
public sealed class FriendsTests : IDisposable
{
    readonly SocialTown town = new();

    public void Dispose() => town.Dispose();

    [Fact]
    public void TwoFindEachOtherWriteAndLoseNothing()
    {
        var (a, b) = (town.Phone("مهسا"), town.Phone("بابک"));
        town.Until(() => a.Client.IsConnected && b.Client.IsConnected, "Their lines");

        a.Tap("Social");
        a.Tap("Add friend");
        a.Type("Friend code", b.Guest.Id.ToLowerInvariant());
        a.Tap("Find");
        a.Tap("Relation");
        a.Answer("دوست شویم");
        town.Until(() => b.Client.Notices.Count == 1, "The question");
        b.Tap("Social");
        b.Tap("News");
        b.Tap("Yes", "مهسا");
        town.Until(() => a.Client.Friends.Values.Any(static one => one is { Relation: EnumFriendStatus.Friend, Online: true }), "Their friendship");
        a.Tap("Close profile");

        a.TapLine("بابک");
        a.Write("چای؟");
        b.Tap("Friends");
        town.Until(() => b.Reads("1 حرف تازه دارد"), "The mark");
        b.TapLine("مهسا");
        town.Until(() => b.Reads("چای؟"), "Reading it");
        b.Write("آمدم");
        town.Until(() => a.Reads("آمدم"), "The answer");
        Assert.Equal((1, 1), (a.Count("چای؟"), b.Count("چای؟")));

        Assert.Empty(town.Town.Errors);
    }
}
