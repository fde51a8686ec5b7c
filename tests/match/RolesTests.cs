using System.Globalization;

namespace Tarnwick.Tests.Match;

public class RolesTests
{
    static readonly CharacterNames[] deck =
    [
        CharacterNames.Dun, CharacterNames.Detective, CharacterNames.Doctor, CharacterNames.Armored, CharacterNames.Citizen,
        CharacterNames.MafiaSimple, CharacterNames.Sniper, CharacterNames.MafiaShotless, CharacterNames.MafiaNato,
        CharacterNames.Armored, CharacterNames.Reporter, CharacterNames.Citizen,
    ];

    static Table Sit(int players, int seed = 1, int? expected = null, string[]? moderators = null) => new(players, seed, match => match with
    {
        MatchType = MatchType.Party,
        PlayersCount = expected ?? players,
        WatchMenUniqIds = moderators ?? [],
        Deck = new DeckInformation("میز", [.. deck.Take(expected ?? players)], DeckInformationSettings.Create(), []).Write(),
    });

    static MasterWorkerCharacters Characters(GameProcess process) => process.Scenes.Find<MasterWorkerCharacters>()!;

    static void Deal(Table table)
    {
        table.Ask(new MasterJobStartTimer(1, TimerTag.PreGame));
        table.Clock.Run(2);
    }

    /// <summary>The roles that a process knows, with everything that can be read from them.</summary>
    static string[] Known(GameProcess process) =>
    [
        .. Characters(process).GetCharacterEntities().Select(static role => string.Create(CultureInfo.InvariantCulture,
            $"{role.ControllerId} {role.EntityId} {role.Character.characterName} {Attributes(role)}")).Order(StringComparer.Ordinal),
    ];

    static string Attributes(EntityBaseCharacter role) => string.Join(' ', (role.FindWorker<WorkerAttribute>()?.GetAllAtts() ?? [])
        .Select(static attribute => string.Create(CultureInfo.InvariantCulture, $"{attribute.AttributeName}:{attribute.Current}/{attribute.Max}")));

    /// <summary>Records each packet that tells a player the role of another one.</summary>
    static List<string> Overhear(Table table)
    {
        var heard = new List<string>();
        table.Network.Sent.Add(sent =>
        {
            if (sent.From != table.Server) return;
            foreach (var role in Characters(table.Server).GetCharacterEntities())
                if (role.ControllerId != sent.To.Name && sent.Bytes.AsSpan().IndexOf(BitConverter.GetBytes(role.EntityId)) >= 0)
                    heard.Add($"{sent.To.Name} is told of {role.ControllerId}");
        });
        return heard;
    }

    static void AssertEachKnowsHisOwn(Table table)
    {
        var roles = Known(table.Server);
        Assert.All(table.Phones, phone => Assert.Equal(
            roles.Where(role => role.StartsWith(phone.Id + " ", StringComparison.Ordinal)), Known(phone.Process)));
    }

    [Fact]
    public void AllRolesAreDealtAndEachPlayerLearnsOnlyHisOwn()
    {
        string[] Roles(int seed)
        {
            var table = Sit(12, seed);
            var heard = Overhear(table);
            table.JoinAll();
            Deal(table);

            Assert.Equal(deck.Order(), Characters(table.Server).GetCharacterEntities().Select(role => role.Character.characterName).Order());
            AssertEachKnowsHisOwn(table);
            Assert.Empty(heard);
            Assert.Empty(table.Errors);
            return Known(table.Server);
        }

        Assert.Equal(Roles(1), Roles(1));
        Assert.NotEqual(Roles(1), Roles(2));
    }

    [Fact]
    public void OthersGetTheirRolesDespiteAShortDeckOrAnError()
    {
        var table = Sit(4, expected: 2, moderators: ["moderator"]);
        var moderator = new Phone(table, "moderator", "ناظر", 99);
        table.JoinAll();
        moderator.Join();
        table.Clock.Run(1);
        table.Server.Do(() => MasterBroadcast.SubscripBroadcast(table, (SpawnObjectEvent spawned) =>
        {
            if (spawned.Entity is EntityBaseCharacter { ControllerId: "player-2" }) throw new InvalidOperationException("no place for player-2");
        }));

        Deal(table);

        Assert.Equal(
            [CharacterNames.WatchMan], Characters(moderator.Process).GetCharacterEntities().Select(role => role.Character.characterName));
        Assert.All(table.Phones, phone => Assert.Single(Known(phone.Process)));
        Assert.Contains("player-2", Assert.Single(table.Errors), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(12, 6, 2)]
    [InlineData(12, 3, 1)]
    [InlineData(8, 7, 2)]
    // With two, the Mafia would win by the first death.
    [InlineData(6, 5, 1)]
    [InlineData(5, 4, 1)]
    public void WithFewerPlayersBothSidesShrinkInProportion(int seats, int players, int mafia)
    {
        var table = Sit(players, expected: seats);
        table.JoinAll();
        var (characters, dealt) = (Characters(table.Server), new HashSet<string>());
        for (var deal = 0; deal < 12; deal++)
        {
            table.Clock.Await(table.Server, characters.DealCharacters);
            var roles = characters.GetCharacterEntities();
            Assert.Equal((players, mafia), (roles.Length, roles.Count(static role => role.Character.team == TeamNames.Mafia)));
            dealt.Add(string.Join(' ', roles.Select(static role => role.Character.characterName)));
            foreach (var role in roles) table.Clock.Await(table.Server, () => characters.DestroyCharacter(role.ControllerId));
        }
        Assert.InRange(dealt.Count, 5, 12);
        Assert.Empty(table.Errors);
    }

    /// <summary>Two of eight players don't come in time, and then one of them does. Until then nobody may learn which roles are left.</summary>
    [Fact]
    public void PhonesListOnlyTheRolesThatWereDealt()
    {
        var table = Sit(8);
        foreach (var phone in table.Phones.Take(6)) phone.Join();
        table.Clock.Run(2.5);
        Deal(table);
        table.Phones[6].Join();
        table.Clock.Run(3);
        table.Ask(new MasterJobDealLateCharacter(Table.Id(7)));
        table.Clock.Run(1);
        AssertListed(deck.Take(8));

        table.Ask(new MasterJobEndDeal());
        table.Restart(0).Join();
        table.Clock.Run(3);
        var dealt = Characters(table.Server).GetCharacterEntities().Select(static role => role.Character.characterName).ToList();
        Assert.Equal(7, dealt.Count);
        AssertListed(deck.Take(8).Where(dealt.Remove));
        Assert.Empty(table.Errors);

        void AssertListed(IEnumerable<CharacterNames> roles)
        {
            CharacterNames[] expected = [.. roles];
            Assert.All(table.Phones.Take(7), phone => Assert.Equal(expected, phone.Ask(new MasterJobGetCharactersFromCharacterSetup()).SpawnCharacterList));
        }
    }

    /// <summary>Ten seats and nine roles, for nine players.</summary>
    [Fact]
    public void AnEmptySeatBeyondTheDeckRemovesNoRole()
    {
        CharacterNames[] nine = [.. deck.Take(9)];
        var table = new Table(9, change: match => match with
        {
            PlayersCount = 10,
            Deck = new DeckInformation("میز", nine, DeckInformationSettings.Create(), []).Write(),
        });
        table.JoinAll();
        Deal(table);
        Assert.Equal(nine.Order(), Characters(table.Server).GetCharacterEntities().Select(static role => role.Character.characterName).Order());
    }

    [Fact]
    public void TheFirstTwoPlayersCanBeGivenCertainRoles()
    {
        var table = Sit(6);
        table.JoinAll();
        var characters = Characters(table.Server);
        (characters.forceFirstPlayerCharacter, characters.forceCharacterName) = (true, CharacterNames.Doctor);
        (characters.forceSecondPlayerCharacter, characters.forceSecondCharacterName) = (true, CharacterNames.Dun);

        Deal(table);

        Assert.Equal(
            [CharacterNames.Doctor, CharacterNames.Dun],
            characters.GetCharacterEntities().Take(2).Select(role => role.Character.characterName));
        Assert.Equal(6, characters.GetCharacterEntities().Length);
    }

    [Fact]
    public void ARoleCanBeChangedOnlyToAKnownOne()
    {
        var table = Sit(3);
        table.JoinAll();
        Deal(table);
        var heard = Overhear(table);
        var before = Known(table.Server);
        var seat = table.Ask(new MasterJobGetPlayer("player-2")).Player!.EntityId;

        Assert.Throws<InvalidOperationException>(() =>
            table.Ask(new MasterJobChangeCharacter(seat, "player-2", CharacterNames.Hybird_Mafia_Hacker, [])));
        table.Clock.Run(1);
        Assert.Equal(before, Known(table.Server));
        AssertEachKnowsHisOwn(table);

        table.Ask(new MasterJobChangeCharacter(seat, "player-2", CharacterNames.Negotiated, [new("Negotiated", true)]));
        table.Clock.Run(1);
        Assert.Single(before.Except(Known(table.Server)));
        var changed = Assert.Single(Characters(table.Phones[1].Process).GetCharacterEntities());
        Assert.Equal(CharacterNames.Negotiated, changed.Character.characterName);
        Assert.True(changed.CustomDataHandler.Bool("Negotiated"));
        AssertEachKnowsHisOwn(table);
        Assert.Empty(heard);
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void AReturningPhoneForgetsARoleThatWasChangedMeanwhile()
    {
        var table = Sit(2);
        table.JoinAll();
        Deal(table);
        var network = table.Phones[1].Process.Scenes.Find<MasterWorkerNetworkManager>()!;

        table.Phones[1].Process.Do(network.Disconnect);
        table.Clock.Run(1);
        table.Ask(new MasterJobChangeCharacter(-1, "player-2", CharacterNames.Negotiated, []));
        table.Clock.Await(table.Phones[1].Process, network.ConnectToServer);
        table.Clock.Run(1);
        var role = Characters(table.Server).GetCharacterByUniqueId("player-2")!;
        var told = new MessageCharacterCreated
        {
            ControllerId = "player-2", EntityId = role.EntityId, CharacterName = CharacterNames.Negotiated, IsSyncOperation = true,
        };
        table.Server.Do(() => table.Server.Scenes.Find<MasterWorkerNetworkManager>()!.LinesHandler.SendToPlayer("player-2", told));
        table.Clock.Run(1);

        AssertEachKnowsHisOwn(table);
        Assert.Empty(table.Errors);
    }

    /// <summary>Otherwise he could miss that he has changed sides.</summary>
    [Fact]
    public void ARoleThatAPlayerGotWhileHeWasAwayIsNewToHimWhenHeReturns()
    {
        var table = Sit(2);
        table.JoinAll();
        Deal(table);
        bool[] Return()
        {
            var news = new List<bool>();
            var phone = table.Restart(1);
            phone.Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (CharacterCreatedEvent told) => { news.Add(!told.IsSyncOperation); }));
            phone.Join();
            table.Clock.Run(3);
            return [.. news];
        }

        table.Clock.Remove(table.Phones[1].Process);
        table.Clock.Run(20);
        table.Ask(new MasterJobChangeCharacter(-1, "player-2", CharacterNames.Negotiated, []));
        Assert.Equal([false, true], Return());
        Assert.Equal([false], Return());
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void APlayerCanShowAndHideOnlyHisOwnCard()
    {
        var table = Sit(2);
        table.JoinAll();
        Deal(table);
        var (mine, other) = (Role("player-1"), Role("player-2"));

        EntityBaseCharacter Role(string id) => Characters(table.Server).GetCharacterByUniqueId(id)!;
        ShowStatus Card(EntityBaseCharacter role) => role.FindWorker<WorkerPlayerCharacterStatus>()!.RoleCardStatus;
        void Send(params CustomDynamicData[] data)
        {
            table.Phones[0].Send(CommandNames.ChangePlayerCharacterStatus, data);
            table.Clock.Run(0.5);
        }

        Send(new("EntityId", other.EntityId), new("RoleCardStatus", 1));
        Assert.Equal(ShowStatus.Show, Card(other));
        Send(new("EntityId", mine.EntityId), new("RoleCardStatus", 1));
        Assert.Equal(ShowStatus.Hide, Card(mine));
        Send(new("EntityId", mine.EntityId), new("RoleCardStatus", 7));
        Send(new CustomDynamicData("EntityId", mine.EntityId));
        Assert.Equal(ShowStatus.Hide, Card(mine));
        Assert.Empty(table.Errors);
    }

    [Theory]
    [InlineData(false, "player-1 player-2")]
    [InlineData(true, "player-1 player-2 player-3")]
    public void AnnouncedRolesReachThosePlayersAndByNightTheWholeMafia(bool night, string told)
    {
        var table = new Table(5);
        table.JoinAll();
        table.Deal(TeamNames.Mafia, TeamNames.Mafia, TeamNames.Mafia, TeamNames.Citizen);
        if (night) table.Ask(new MasterJobGoNight(20));
        var heard = new HashSet<string>();
        foreach (var phone in table.Phones)
            phone.Process.Do(() => MasterBroadcast.SubscripBroadcast(heard, (AnnouncedPlayerRoleEvent e) =>
            {
                if (e.Roles.Count == 2) heard.Add(phone.Id);
            }));

        table.Ask(new MasterJobAnnouncePlayerRole(new() { ["player-1"] = CharacterNames.Dun, ["player-2"] = CharacterNames.MafiaSimple }));
        table.Clock.Run(1);

        Assert.Equal(told, string.Join(' ', heard.Order()));
    }

    [Theory]
    [InlineData(0, 0, 0, true, false)]
    [InlineData(1, 2, 2, false, false)]
    [InlineData(1, 2, 3, true, true)]
    [InlineData(1, 2, 4, true, false)]
    public void ADeathInTheMafiaCountsForOneDay(int dead, int diedOn, int today, bool noneToday, bool oneSince)
    {
        var process = new GameProcess("server");
        var clock = new HandClock();
        clock.Add(process);
        process.Do(() =>
        {
            MasterJobManager.Init();
            MasterJobManager.SubscriptJob(process, (MasterJobGetRelatedData _) =>
                new MasterJobGetRelatedDataCallback(new() { [TeamNames.Mafia] = new(dead, diedOn) }));
            MasterJobManager.SubscriptJob(process, (MasterJobGetDayNumber _) => new MasterJobGetDayNumberCallback(today));
            MasterJobManager.SubscriptJob(process, (MasterJobDayDetail _) => new MasterJobDayDetailCallback(today, false, false));
        });

        bool Holds(ICondition condition) => clock.Await(process, () => condition.CheckCondition(null, new()));
        Assert.Equal((noneToday, oneSince), (Holds(new ConditionIsNoMafiaDiedToday()), Holds(new ConditionIsOneOrMoreMafiaDiedToday())));
    }
}
