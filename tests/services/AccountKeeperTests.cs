using Tarnwick.Services;

namespace Tarnwick.Tests.Services;

/// <summary>What the load balancer asks the account service, and tells it.</summary>
public sealed class AccountKeeperTests : IAccounts
{
    readonly Town town = new(new() { Port = Town.Port, PlayersToStart = 1 });
    readonly List<string> told = [];
    bool mayQueue = true, hasNumber = true;

    public AccountKeeperTests() => town.Balancer.Do(() => town.Balancer.Use<IAccounts>(this));

    bool IAccounts.Knows(string uniqId, string deviceId, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out PlayerAccount? account)
    {
        account = new("نام حساب", 3, 1, mayQueue, AgeGroup: 1, HasNumber: hasNumber);
        return deviceId is "device of player-1" or "his tablet";
    }

    void IAccounts.MatchBegan(MatchData match, IReadOnlyDictionary<string, string> regularNames) => told.Add($"began: {match.DisplayNames[0]}");
    void IAccounts.MatchEnded(string matchId, MatchOutcome? outcome) => told.Add($"ended: {outcome?.Winner}");
    bool IAccounts.IsFull { set { } }
    void IAccounts.Wrote(string uniqId, string text, IReadOnlyCollection<string> readers) { }
    void IAccounts.SetOpenLobbies(IReadOnlyList<OpenLobby> lobbies) =>
        told.AddRange(lobbies.Select(static lobby => $"{lobby.Name} of {lobby.OwnerName}, medal {lobby.MedalId}"));

    [Fact]
    public void OnlyTheOwnersPhoneIsAdmitted()
    {
        var (thief, owner) = (town.Phone(1, "another device"), town.Phone(1));
        thief.Queue();
        town.Clock.Run(1);
        Assert.Empty(town.Servers);
        mayQueue = false;
        owner.Queue();
        town.Clock.Run(1);
        Assert.Empty(town.Servers);
    }

    /// <summary>A changed phone could seat an adult among children.</summary>
    [Fact]
    public void TheAccountSaysWithWhomAPlayerIsSeated()
    {
        var phone = town.Phone(1);
        phone.Queue();
        town.Until(() => phone.IsInMatch);
        Assert.True(town.Servers[0].Has<MatchData>(out var match));
        Assert.Equal(1, match.MapId);
    }

    [Fact]
    public void AnAccountsSecondPhoneReplacesTheFirst()
    {
        var (phone, tablet) = (town.Phone(1), town.Phone(1, "his tablet"));
        phone.Connect(EnumConnectMatchType.Custom,
            new("Type", "Custom"), new("Action", "Create"), new("LobbyName", "چای‌خانه"), new("MaxPlayer", 10), new("Deck", """{"Roles":[2,4,7,7]}"""));
        town.Until(() => told.Count > 0);
        tablet.Queue();
        town.Until(() => tablet.IsInMatch);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AResultIsReportedAtOnce(bool withResult)
    {
        var phone = town.Phone(1);
        phone.Queue();
        town.Until(() => phone.IsInMatch);
        Assert.Equal(["began: نام حساب"], told);
        if (withResult) town.Outcome = new(phone.Match!.MatchId, TeamNames.Mafia, 60, 1, true, [], []);
        town.Clock.Run(0.5);
        Assert.Equal(withResult ? ["ended: Mafia"] : [], told.Skip(1));
        town.Servers[0].Quit();
        town.Clock.Run(0.5);
        Assert.Equal([withResult ? "ended: Mafia" : "ended: "], told.Skip(1));
    }

    [Fact]
    public void OpenLobbiesAreListed()
    {
        town.Phone(1).Connect(EnumConnectMatchType.Custom,
            new("Type", "Custom"), new("Action", "Create"), new("LobbyName", "چای‌خانه"), new("MaxPlayer", 10), new("MedalId", 6),
            new("Deck", """{"Roles":[2,4,7,7]}"""));
        town.Until(() => told.Contains("چای‌خانه of نام حساب, medal 3"));
    }

    /// <summary>The host tells friends the code for their number. A stranger's changed phone could leave that step out.</summary>
    [Fact]
    public void NobodyWithoutANumberGetsToAFriendsTable()
    {
        var (owner, stranger) = (town.Phone(1), town.Phone(2, "his tablet"));
        owner.Hear<MessageJoinLobbySuccess>();
        stranger.Hear<MessageCreateMatchFailed>();
        stranger.Hear<MessageJoinLobbyFailed>();
        void Lay(LobbyPhone phone) => phone.Connect(EnumConnectMatchType.Custom,
            new("Type", "Custom"), new("Action", "Create"), new("LobbyName", "چای‌خانه"), new("MaxPlayer", 10), new("Deck", """{"Roles":[2,4,7,7]}"""));
        Lay(owner);
        town.Until(() => owner.Last<MessageJoinLobbySuccess>() is not null);
        hasNumber = false;
        stranger.Connect(EnumConnectMatchType.Custom,
            new("Type", "Custom"), new("Action", "Join"), new("LobbyId", owner.Last<MessageJoinLobbySuccess>()!.LobbyId));
        town.Until(() => stranger.Last<MessageJoinLobbyFailed>()?.Errors == CustomMatchErrors.JoinLobbyNotAllowed);
        Lay(stranger);
        town.Until(() => stranger.Last<MessageCreateMatchFailed>() is not null);
    }

    /// <summary>Whatever players' names contain, a result is one line that can't be mistaken for another.</summary>
    [Fact]
    public void AResultIsWrittenAsOneLineOfAscii()
    {
        var player = new PlayerDetails
        {
            DisplayName = "مهسا\n{\"MatchId\":1}", CharacterName = CharacterNames.Dun, Scores = [new("Guard", 1, 5, 0, "Character", 1)],
        };
        var sent = new MatchOutcome("m", TeamNames.Citizen, 60, 2, true, [player], [new(20, "a", ["b"], 1, CharacterNames.Dun, ["/clip.ogg"])]);
        var line = sent.Write();
        Assert.True(System.Text.Ascii.IsValid(line) && !line.Contains('\n'));
        var read = MatchOutcome.Read(line)!;
        var same = read.Players[0];
        Assert.Equal(
            (player.DisplayName, CharacterNames.Dun, 5, "/clip.ogg"),
            (same.DisplayName, same.CharacterName, same.Scores[0].Score, read.Reports[0].Clips[0]));
        Assert.Null(MatchOutcome.Read("12:00:00.000 Chat: " + line));
        Assert.Null(MatchOutcome.Read(line[..^5]));
    }
}
