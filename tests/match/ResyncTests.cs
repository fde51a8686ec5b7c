using Tarnwick.Regulars;

namespace Tarnwick.Tests.Match;

public class ResyncTests
{
    /// <summary>Ways in which a player is absent for a while.</summary>
    static readonly Action<Table, int>[] absences =
    [
        // His connection is slow, but holds.
        static (table, seat) =>
        {
            table.Network.Cut(table.Phones[seat].Process);
            table.Clock.Run(3);
            table.Network.Restore(table.Phones[seat].Process);
        },
        // He loses the connection, and returns when his phone notices.
        static (table, seat) =>
        {
            table.Network.Cut(table.Phones[seat].Process);
            table.Clock.Run(8);
            table.Network.Restore(table.Phones[seat].Process);
            table.Phones[seat].Join();
        },
        // His program ends, and he starts it again.
        static (table, seat) => table.Restart(seat).Join(),
    ];

    static readonly string[] attributes = [AttributesData.ATTRIBUTE_ENERGY, AttributesData.ATTRIBUTE_HEALTH];

    /// <summary>The reporter may act only after the Mafia has negotiated.</summary>
    [Fact]
    public void AReturningPhoneKnowsThatTheMafiaHasNegotiated()
    {
        var table = new Table(5);
        table.JoinAll();
        table.Ask(new MasterJobAddInGameData(InGameDataData.NEGOTIATED, true));
        table.Restart(2).Join();
        table.Clock.Run(3);
        Assert.True(table.Phones[2].Ask(new MasterJobGetInGameData(InGameDataData.NEGOTIATED)).Value?.boolValue);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void AReturningPhoneKnowsAsMuchAsTheOthers(int seed)
    {
        var table = new Table(5, seed);
        table.JoinAll();
        _ = table.Server.Begin(new MasterJobStartTimer(1, TimerTag.PreGame));
        table.Clock.Run(3);
        var chance = new Random(seed);
        Action[] happenings =
        [
            () => _ = table.Server.Begin(new MasterJobGoNight(chance.Next(3, 30))),
            () => _ = table.Server.Begin(new MasterJobGoDay()),
            () => _ = table.Server.Begin(new MasterJobStartTimer(chance.Next(3, 30), TimerTag.Turn)),
            () => _ = table.Server.Begin(new MasterJobChangeStatus((GameStatusTag)chance.Next(1, 8), $"وضعیت {chance.Next()}")),
            () => _ = table.Server.Begin(new MasterJobResetAttributesTo(chance.GetItems(attributes, 1)[0], chance.Next(3))),
            () => _ = table.Server.Begin(new MasterJobChangeCharacter(-1, AnyBody(), CharacterNames.Reporter, [])),
            () => _ = table.Server.Begin(new MasterJobChangeCharacter(-1, AnyBody(), CharacterNames.MafiaSimple, [])),
            () => _ = table.Server.Begin(new MasterJobRemovePlayer(AnyBody())),
            () => Mark(by => new StatusEffectDurable(
                by, StatusEffectsData.FREEZE_ACTIONS, chance.Next(3, 30), StatusEffectsData.GROUP_TYPE_ENDTIMER), SyncInfo.Everybody),
            () => Mark(
                static by => new(by, StatusEffectsData.CITIZEN_GUNSHOT, StatusEffectsData.GROUP_TYPE_STARTNIGHT), SyncInfo.Everybody),
            () => Mark(static by => new(by, StatusEffectsData.GUARDED, StatusEffectsData.GROUP_TYPE_STARTDAY)),
            () => Mark(static by => new StatusEffectStackOwner(by, StatusEffectsData.SNIPE, StatusEffectsData.GROUP_TYPE_STARTNIGHT)),
        ];

        void Mark(Func<string, BaseStatusEffect> mark, SyncInfo? told = null) => table.Server.Do(() =>
        {
            var marked = table.Server.Scenes.Find<MasterWorkerPlayers>()!.GetPlayerByUniqId(AnyBody())!.Entity;
            var by = AnyBody();
            marked.FindWorker<WorkerStatusEffect>()!.Add(mark(by), told ?? SyncInfo.Only(by));
        });

        string AnyBody() => Table.Id(chance.Next(1, 6));

        for (var moment = 0; moment < 40; moment++)
        {
            chance.GetItems(happenings, 1)[0]();
            table.Clock.Run(chance.NextDouble() * 3);
            // Phone 0 always stays.
            chance.GetItems(absences, 1)[0](table, chance.Next(1, 5));
            table.Clock.Run(chance.NextDouble());
            chance.GetItems(happenings, 1)[0]();
            table.Clock.Run(3);
            AssertAllKnowTheSame(table);
        }
        Assert.Empty(table.Errors);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void AMatchSurvivesPlayersWhoComeAndGo(int seed)
    {
        var table = new Table(6, seed, plays: true);
        var chance = new Random(seed);
        table.JoinAll();
        var over = false;
        table.Server.Do(() => MasterBroadcast.SubscripBroadcast(table, (PostGameProcessEvent _) => { over = true; }));
        while (!over)
        {
            foreach (var phone in table.Phones) Play(phone);
            table.Clock.Run(chance.NextDouble() * 20);
            if (over) break;
            chance.GetItems(absences, 1)[0](table, chance.Next(1, 6));
            table.Clock.Run(3);
            AssertAllKnowTheSame(table);
        }
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void APlayerWhoReturnsDuringAVoteCanVoteAndWithdrawIt()
    {
        var table = new Table(3);
        table.JoinAll();
        table.Deal(TeamNames.Mafia, TeamNames.Citizen, TeamNames.Citizen);
        var (me, server) = (table.Phones[1].Process, table.Server);
        me.The<Screen>();
        var candidate = table.Clock.Await(server, () => MasterJobManager.DoJob(new MasterJobGetPlayer(Table.Id(1)))).Player!;
        server.Run(() => MasterJobManager.DoJob(
            new MasterJobTurnForVoting(TurnTitle.FirstVote, [candidate], 60, 0, VotingTag.First, false)).Detach(table));
        table.Clock.Run(5);

        foreach (var button in new[] { "Add vote", "Remove vote" })
        {
            table.Phones[1].Join();
            table.Clock.Run(3);
            me.Do(() => me.The<Input>().TapOn(me.Scenes.All<Button>().Single(shown => shown.Name == button)));
            table.Clock.Run(1);
            Assert.Equal(button == "Add vote" ? 1 : 0, candidate.Entity.FindWorker<WorkerPlayerVote>()!.VoterList.Count);
        }
    }

    static void Play(Phone phone) => phone.Process.Do(() =>
    {
        if (phone.Process.Scenes.All<RegularPlayer>().Any()) return;
        phone.Process.Scenes.Kept.Add(new SceneObject("Guest") { Components = [new RegularPlayer()] });
        // These phones aren't drawn.
        phone.Process.FramesASecond = 10;
    });

    static void AssertAllKnowTheSame(Table table)
    {
        (string[] Expected, string[] Actual)[] known = [];
        // At the turn of a second, some phones have the new value and others don't.
        table.Clock.Until(() =>
        {
            var one = table.OfTheMatch(table.Phones[0].Process);
            known =
            [
                .. table.Phones.Select(phone => (one, table.OfTheMatch(phone.Process))),
                .. table.Phones.Select(phone => (table.OfThePlayer(table.Server, phone.Id), table.OfThePlayer(phone.Process, phone.Id))),
            ];
            return known.All(static pair => pair.Expected.SequenceEqual(pair.Actual));
        }, 1);
        Assert.All(known, static pair => Assert.Equal(pair.Expected, pair.Actual));
    }
}
