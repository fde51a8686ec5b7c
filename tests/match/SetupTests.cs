using static Tarnwick.Backend.CharacterNames;

namespace Tarnwick.Tests.Match;

public class SetupTests
{
    [Theory]
    [InlineData("Classic")]
    [InlineData("Sniper")]
    [InlineData("GunSlinger")]
    public void ServerAndPhonesUseTheMatchsVariant(string setup)
    {
        var table = new Table(2, change: match => match with { SetupName = setup });
        table.JoinAll();
        Assert.All(table.Phones, phone => Assert.Equal(phone.Id, phone.Blackboard.Text(PublicDataKeys.OwnerId)));
        Assert.All([table.Server, .. table.Phones.Select(static phone => phone.Process)], process =>
        {
            var detail = table.Clock.Ask(process, new MasterJobSetupDetail());
            Assert.Equal((setup, 20), (detail.SetupId, detail.StartTime));
        });
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void AMatchOfAnUnknownVariantEndsAtOnce()
    {
        var table = new Table(1, change: static match => match with { SetupName = "classic" });
        table.JoinAll();
        Assert.Equal(1, table.Server.ExitCode);
        Assert.Equal("", table.Phones[0].Blackboard.Text(PublicDataKeys.OwnerId));
        Assert.Equal(["player-1: Setup: There is no setup \"classic\".", "server: Setup: There is no setup \"classic\"."], table.Errors.Order());
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(7, 1)]
    [InlineData(8, 2)]
    [InlineData(12, 3)]
    [InlineData(20, 3)]
    public void TheNumberOfPlayersLimitsStatusQueries(int players, int times)
    {
        var table = new Table(1);
        table.Clock.Run(1);
        table.Server.Do(() =>
        {
            MasterJobManager.RemoveSubscriptJob<MasterJobGetAllPlayers>();
            MasterJobManager.SubscriptJob(table, (MasterJobGetAllPlayers _) => new MasterJobGetAllPlayersCallback(new Player[players]));
        });
        Assert.Equal(times, table.Clock.Ask(table.Server, new MasterJobSetupDetail()).NumberOfStatuses);
    }

    const string Own =
        """ "Settings": { "SpeakingHeadType": 0, "SpeakTime": 45, "NighPhaseTime": 0, "DefenceVotePercent": 0.3, "ExitVotePercent": 0.6 } """;
    static readonly DeckInformationSettings own = new(0, 45, 0, .3f, .6f), usual = new(1, 30, 20, .4f, .5f);
    static readonly CharacterNames[] classic = [MafiaSimple, Detective, Doctor, Citizen, Citizen];

    public static TheoryData<string, string, CharacterNames[], DeckInformationSettings> Decks => new()
    {
        // Valid decks are used unchanged, whatever their size.
        { """{ "Name": "x", "Roles": [0, 3, 4, 7, 7, 7], """ + Own + "}", "x", [Dun, Detective, Doctor, Citizen, Citizen, Citizen], own },
        // Missing roles are added; incomplete settings are replaced as a whole.
        {
            """{ "Name": "x", "Roles": [2, 3, 4], "Settings": { "SpeakTime": 45, "ExitVotePercent": 0.6 }, "Addons": null }""",
            "x", [MafiaSimple, Detective, Doctor, Citizen, Citizen], usual
        },
        // Moderators, roles of other variants and unknown numbers are replaced.
        { """{ "Name": "x", "Roles": [18, 10, 2, 999, 29, 3, 4, 7, 7] }""", "x", classic, usual },
        // Unreadable decks are replaced.
        { "{}", "کلاسیک ۵ نفره", classic, usual },
        { """{ "Name": "x", "Roles": [999], """ + Own + "}", "کلاسیک ۵ نفره", classic, own },
        { """{ "Roles": "all" }""", "کلاسیک ۵ نفره", classic, new(1, 40, 12, .4f, .5f) },
    };

    [Theory]
    [MemberData(nameof(Decks))]
    public void AnInvalidDeckIsReplacedByTheUsualOne(string json, string name, CharacterNames[] roles, DeckInformationSettings settings)
    {
        var table = new Table(5, change: match => match with { Deck = json });
        DeckSettingsEvent? told = null;
        table.Server.Do(() => MasterBroadcast.SubscripBroadcast(table, (DeckSettingsEvent e) => { told = e; }));
        table.Clock.Run(3);

        var deck = table.Clock.Ask(table.Server, new MasterJobGetCharactersFromCharacterSetup());
        Assert.Equal((name, settings), (deck.DeckName, deck.Settings));
        Assert.Equal(roles, deck.SpawnCharacterList);
        Assert.Equal(settings, told?.Settings);
        Assert.Equal(name == "x" ? 0 : 1, table.Errors.Count);
    }

    [Fact]
    public void APhoneUsesTheServersDeck()
    {
        var table = new Table(1);
        table.JoinAll();
        var phone = table.Phones[0];
        var deck = new DeckInformation("x", [Dun, Citizen], new(2, 45, 10, .25f, .75f), [new("a", "b"), new("c", "")]);

        table.Server.Do(() => table.Server.Scenes.Find<MasterWorkerNetworkManager>()!.LinesHandler
            .SendToPlayer(phone.Id, new MessageSyncDeck { Deck = deck }));
        table.Clock.Run(1);

        var known = table.Clock.Ask(phone.Process, new MasterJobGetCharactersFromCharacterSetup());
        Assert.Equal(deck.Write(), new DeckInformation(known.DeckName, known.SpawnCharacterList, known.Settings, known.Addons).Write());
    }

    [Fact]
    public void UsersAreIdentifiedByDeviceAndIdTogether()
    {
        var table = new Table(1);
        table.Clock.Run(1);
        bool Valid(string[] devices, string[] ids) => table.Clock.Ask(table.Server, new MasterJobValidateUsers(devices, ids)).Result;

        Assert.False(Valid(["d1"], ["u1"]));
        UserGameData[] users = [new("d1", "u1", PlayerTypeEnum.InGame, []), new("d2", "u2", PlayerTypeEnum.InGame, [])];
        table.Clock.Ask(table.Server, new MasterJobSetUsersGameData(users));
        table.Clock.Ask(table.Server, new MasterJobSetUsersGameData(null));
        Assert.True(Valid(["d1", "d2"], ["u1", "u2"]));
        Assert.False(Valid(["d1", "d2"], ["u1"]));
        Assert.False(Valid(["d1"], ["u2"]));
    }
}
