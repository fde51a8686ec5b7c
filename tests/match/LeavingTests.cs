using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match;

public class LeavingTests(ITestOutputHelper output)
{
    /// <summary>A quarter of the players, half of them, or all but three leave, one by one or all at once.</summary>
    [Theory]
    [InlineData(12, 3, 1, 240)]
    [InlineData(12, 6, 2, 120)]
    [InlineData(12, 9, 3, 120)]
    [InlineData(7, 4, 7, 2)]
    [InlineData(12, 6, 8, 120, "Hybird")]
    [InlineData(7, 4, 9, 2, "Hybird")]
    public void TheRemainingPlayersFinishTheMatch(int players, int leavers, int seed, int pause, string? setup = null)
    {
        var evening = new Evening(players, seed, setup: setup);
        var (table, chance, turnsOfLeavers) = (evening.Table, new Random(seed), new List<string>());
        table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, async (TurnSpeakPlayerStartEvent turn) =>
        {
            if ((await MasterJobManager.DoJob(new MasterJobGetLeavedGames())).LeavedPlayers.Any(leaver => leaver.UniqId == turn.ControllerId))
                turnsOfLeavers.Add(turn.ControllerId);
        }));
        table.Clock.Run(chance.Next(300));
        for (var gone = 0; gone < leavers; gone++)
        {
            table.Clock.Run(chance.Next(pause));
            evening.LeaveForGood(table.Phones[chance.Next(table.Phones.Count)], withoutAWord: chance.Next(2) == 0);
        }
        var (last, days) = (table.Clock.Time, evening.States.Count);
        Assert.True(evening.End(), $"It never ended: {string.Join(' ', evening.States.TakeLast(12))}");

        output.WriteLine($"{players - leavers} of {players} play {(table.Clock.Time - last) / 60:0} minutes more: {string.Join(' ', evening.States.Skip(days))}");
        Assert.InRange(evening.States.Skip(days).Count(static state => state is "StartDay" or "Dawn"), 0, table.Phones.Count);
        Assert.Empty(turnsOfLeavers);
        Assert.Single(evening.Winners.Values.Distinct());
        Assert.Empty(table.Errors);
    }

    /// <summary>As when the host's connection fails: a lost connection must not cost anybody points.</summary>
    [Theory]
    [InlineData("Classic")]
    [InlineData("Hybird")]
    public void NobodyWinsWhenAllHaveLeft(string setup)
    {
        var evening = new Evening(7, seed: 4, setup: setup);
        var (table, told) = (evening.Table, new List<MatchOutcome>());
        table.Server.Use(new OutcomeReader(told.Add));
        Assert.True(evening.Reach("Night" + (setup == "Classic" ? "Turn_Mafia" : "")));
        foreach (var phone in table.Phones) table.Network.Cut(phone.Process);
        Assert.True(table.Clock.Until(() => table.Server.ExitCode is not null, 600));
        var outcome = Assert.Single(told);
        Assert.Equal((TeamNames.Unknown, false), (outcome.Winner, outcome.Scored));
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void RegularsTakeItCalmlyWhenAModeratorSendsAllAwayDuringAVote()
    {
        var evening = new Evening(5, seed: 4, setup: "Classic");
        Assert.True(evening.Reach("FirstVoting"));
        evening.Table.Clock.Run(4);
        foreach (var phone in evening.Table.Phones) evening.Table.Ask(new MasterJobForceLeaveOnePlayer(phone.Id, LeaveReasons.Moderator));
        Assert.True(evening.End());
        Assert.Empty(evening.Table.Errors);
    }

    /// <summary>The player is away twice. Time that he has used up doesn't come back, and a moderator's pause doesn't count.</summary>
    [Fact]
    public void APlayerWhoIsAwayTooLongHasLeftAndAllPhonesKnow()
    {
        var table = new Table(4);
        table.JoinAll();
        var (leaver, server) = (table.Phones[3], table.Server);

        void GoAway(double seconds)
        {
            leaver.Process.Run(leaver.Process.Scenes.Close);
            table.Clock.Run(seconds);
        }

        PlayerDisconnectInfo Known(Phone phone) =>
            phone.Ask(new MasterJobGetPlayersDisconnectInfo()).PlayersDisconnectInfo.Single(player => player.UniqId == leaver.Id);

        GoAway(60);
        leaver = table.Restart(3);
        leaver.Join();
        table.Clock.Run(3);
        Assert.All(table.Phones, phone => Assert.True(Known(phone) is { Connected: true, Left: false, Timer: > 85 and < 91 }));

        GoAway(5);
        _ = server.Begin(new MasterJobStartTimer(30, TimerTag.Extra));
        table.Clock.Run(30);
        _ = server.Begin(new MasterJobStartTimer(500, TimerTag.Turn));
        table.Clock.Run(75);
        Assert.True(Known(table.Phones[0]) is { Connected: false, Left: false, Timer: < 11 });
        Assert.False(IsSafeToLeave(table.Phones[0]));

        table.Clock.Run(12);
        Assert.True(Known(table.Phones[0]) is { Left: true, ReasonId: LeaveReasons.TimeIsUp, ReasonTitle.Length: > 0 });
        var late = table.Restart(2);
        late.Join();
        table.Clock.Run(3);
        Assert.All(table.Phones.Take(3), static phone => Assert.True(IsSafeToLeave(phone)));
        Assert.Empty(table.Errors);
    }

    /// <summary>Whoever leaves first sets the others free to go. He is told so too if he comes back, and may rely on it.</summary>
    [Fact]
    public void WhoeverWasFreeToGoCanComeBackToWatch()
    {
        var table = new Table(4);
        table.JoinAll();

        void GoAway(int seat)
        {
            table.Phones[seat].Process.Run(table.Phones[seat].Process.Scenes.Close);
            table.Clock.Run(155);
        }

        void Return(int seat)
        {
            table.Restart(seat).Join();
            table.Clock.Run(3);
        }

        string[] Excused() =>
            [.. table.Ask(new MasterJobGetConnectionDatas()).LeavedPlayers.Where(static player => player.Excused).Select(static player => player.UniqId)];

        GoAway(3);
        GoAway(2);
        Return(2);
        Return(3);
        Assert.Equal([Table.Id(3)], Excused());
        Assert.True(IsSafeToLeave(table.Phones[3]));
        GoAway(3);
        Assert.Equal([Table.Id(3), Table.Id(4)], Excused());
    }

    [Fact]
    public void ADeadPlayerMayGoHome()
    {
        var evening = new Evening(7, seed: 3, plays: false, setup: "Hybird");
        Assert.True(evening.Reach("Talk"));
        var (table, dead) = (evening.Table, evening.Table.Phones[3]);
        table.Server.Do(() => MasterJobManager.DoJob(new MasterJobRemovePlayer(dead.Id)).Detach(this));
        table.Clock.Run(5);
        Assert.DoesNotContain(dead.Id, evening.Living);
        dead.Process.Run(dead.Process.Scenes.Close);
        table.Clock.Run(170);
        var known = table.Phones[0].Ask(new MasterJobGetPlayersDisconnectInfo()).PlayersDisconnectInfo.Single(player => player.UniqId == dead.Id);
        Assert.Equal((false, false), (known.Connected, known.Left));
    }

    /// <summary>He has left, and died before the others were told of it.</summary>
    [Fact]
    public void ADeadLeaverIsNotExpelledOnceMore()
    {
        var evening = new Evening(7, seed: 3, plays: false);
        Assert.True(evening.Reach("Speaking"));
        var (table, gone, told) = (evening.Table, evening.Table.Phones[3].Id, new List<string>());
        table.Phones[0].Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (CreateCustomPopupEvent news) => told.Add(news.Info)));
        table.Ask(new MasterJobForceLeaveOnePlayer(gone, LeaveReasons.TimeIsUp));
        table.Ask(new MasterJobRemovePlayer(gone));
        Assert.True(evening.Reach("CheckingPlayersWhoLeft_EndOfTalk"));
        table.Clock.Run(1);
        Assert.DoesNotContain(told, static text => text.Contains("اخراج"));
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void AModeratorsKickCanBeWithdrawnUntilItIsCarriedOut()
    {
        var table = new Table(4);
        table.JoinAll();
        var id = table.Phones[1].Id;

        (bool Left, int Reason) Known()
        {
            table.Clock.Run(1);
            var player = table.Phones[0].Ask(new MasterJobGetPlayersDisconnectInfo()).PlayersDisconnectInfo.Single(player => player.UniqId == id);
            return (player.Left, player.ReasonId);
        }

        table.Ask(new MasterJobForceLeaveOnePlayer(id, LeaveReasons.Moderator));
        Assert.Equal((true, LeaveReasons.Moderator), Known());
        table.Ask(new MasterJobUndoLeaveForOnePlayer(id));
        Assert.Equal((false, -1), Known());
        table.Ask(new MasterJobForceLeaveOnePlayer(id, LeaveReasons.Moderator));
        table.Ask(new MasterJobLeftPlayersKicked());
        table.Ask(new MasterJobUndoLeaveForOnePlayer(id));
        Assert.Equal((true, LeaveReasons.Moderator), Known());
        Assert.False(IsSafeToLeave(table.Phones[0]));
        Assert.Empty(table.Errors);
    }

    /// <summary>A moderator's pause begins when the next speaker or candidate has been announced.</summary>
    [Theory]
    [InlineData("Speaking")]
    [InlineData("FirstVoting")]
    public void WhoeverIsKickedBeforeHisTurnDoesNotGetIt(string state)
    {
        var evening = new Evening(5, seed: 6, plays: false);
        var table = evening.Table;
        Assert.True(evening.Reach(state));
        table.Clock.Run(1);
        var told = table.Ask(new MasterJobGetCurrentGameSatus()).Message;
        var next = table.Ask(new MasterJobGetAllPlayers(false)).Players.Single(player => told.Contains($"\"{player.DisplayName}\"", StringComparison.Ordinal));
        table.Ask(new MasterJobForceLeaveOnePlayer(next.ConnectionId, LeaveReasons.Moderator));
        Player? Turned() => table.Ask(new MasterJobGetTurnedPlayerData()).Player;
        Assert.True(table.Clock.Until(() => Turned() is not null, 10));
        Assert.NotEqual(next, Turned());
    }

    [Fact]
    public void PhonesLeaveOutWhoeverWasToSpeakNextUnlessHisKickIsWithdrawn()
    {
        var evening = new Evening(5, seed: 6, plays: false, screens: true);
        var (table, order) = (evening.Table, evening.Table.Phones[0].Process.Scenes.Find<MasterWorkerDirectionHud>()!);
        Assert.True(evening.Reach("Speaking"));
        Assert.True(table.Clock.Until(() => evening.Speaker is not null, 20));
        table.Clock.Run(1);
        string[] waiting = [.. evening.Living.Where(id => order.Before(id) is not null).OrderBy(order.Before)];
        string?[] Read() =>
        [
            .. waiting.Select(id => table.Phones.First(phone => phone.Id == id).Process.Scenes.Find<ListenerPanel>()?.Below<Label>().First().Text),
        ];
        var before = Read();
        table.Ask(new MasterJobForceLeaveOnePlayer(waiting[0], LeaveReasons.Moderator));
        table.Clock.Run(1);
        Assert.Equal((null, 0), (order.Before(waiting[0]), order.Before(waiting[1])));
        // Nobody who listens has to wait for the next speech to read it.
        Assert.Equal([null, .. before[..^1]], Read());
        table.Ask(new MasterJobUndoLeaveForOnePlayer(waiting[0]));
        table.Clock.Run(1);
        Assert.Equal((0, 1), (order.Before(waiting[0]), order.Before(waiting[1])));
        Assert.Equal(before, Read());
    }

    /// <summary>The server no longer obeys him. Nothing may tell him that he has asked for a challenge, or voted.</summary>
    [Theory]
    [InlineData("Classic", "Speaking", "FirstVoting", "StartNight")]
    [InlineData("Hybird", "Talk", "Vote", "Night")]
    public void WhoeverIsKickedLosesHisButtonsUntilHisKickIsWithdrawn(string setup, string speeches, string vote, string night)
    {
        var evening = new Evening(6, seed: 6, plays: false, setup: setup, screens: true);
        var table = evening.Table;
        foreach (var (state, buttons) in ((string, int)[])[(speeches, 2), (vote, 1)])
        {
            Phone? kicked = null;
            Assert.True(evening.Reach(state));
            table.Clock.Run(1);
            Assert.True(table.Clock.Until(() => (kicked = table.Phones.Find(phone => Buttons(phone) == buttons)) is not null, 20));
            KickAndForgive(kicked!, () => Assert.Equal(0, Buttons(kicked!)));
            Assert.Equal(buttons, Buttons(kicked!));
        }
        Assert.True(evening.Reach(night));
        KickAndForgive(table.Phones[0], static () => { });
        Assert.All(table.Phones, static phone => Assert.Equal(0, Buttons(phone)));

        static int Buttons(Phone phone) =>
            phone.Process.Scenes.All<Widget>().Count(static widget => widget is ChallengeButton or UiContentButtonStatusEffect or VotePanel);

        void KickAndForgive(Phone player, Action between)
        {
            table.Ask(new MasterJobForceLeaveOnePlayer(player.Id, LeaveReasons.Moderator));
            table.Clock.Run(.5);
            between();
            table.Ask(new MasterJobUndoLeaveForOnePlayer(player.Id));
            table.Clock.Run(.5);
        }
    }

    /// <summary>The kick is carried out later. Several players talk at once then; on the last day he is kicked before they begin, or after.</summary>
    [Theory]
    [InlineData("LastDay", 2)]
    [InlineData("LastDay", 30)]
    [InlineData("NightTurn_Mafia", 2)]
    [InlineData("Night", 2, "Hybird")]
    public void WhoeverIsKickedIsNoLongerHeard(string state, int after, string setup = "Classic")
    {
        var evening = new Evening(state == "LastDay" ? 4 : 7, 1, plays: false, setup);
        var table = evening.Table;
        Assert.True(evening.Reach("ShowRoles"));
        table.Clock.Run(1);
        var roles = table.Ask(new MasterJobGetAllCharacterEntities(TeamNames.Unknown)).Characters;
        if (state == "LastDay") evening.Votes[roles.First(static role => role.Character.team == TeamNames.Citizen).ControllerId] = 3;
        Assert.True(evening.Reach(state));
        table.Clock.Run(after);
        string[] mafia = [.. roles.Where(static role => role.Character.team == TeamNames.Mafia).Select(static role => role.ControllerId)];
        table.Ask(new MasterJobForceLeaveOnePlayer(mafia[0], LeaveReasons.Moderator));
        table.Clock.Run(state == "LastDay" ? 25 : 5);
        Assert.Equal(state, evening.States[^1]);
        string[] Heard() =>
            [.. table.Ask(new MasterJobGetEntitiesMuteStatus()).Workers.Where(static voice => !voice.IsMute).Select(static voice => voice.Entity.ControllerId)];
        var others = state == "LastDay" ? evening.Living : mafia[1..];
        Assert.Equivalent(others, Heard(), strict: true);
        if (after == 2 && state == "LastDay") return;

        table.Ask(new MasterJobUndoLeaveForOnePlayer(mafia[0]));
        table.Clock.Run(1.5);
        Assert.Equivalent(others.Append(mafia[0]), Heard(), strict: true);
        table.Ask(new MasterJobForceLeaveOnePlayer(mafia[0], LeaveReasons.Moderator));
        table.Ask(new MasterJobMuteAllPlayers());
        table.Ask(new MasterJobUndoLeaveForOnePlayer(mafia[0]));
        Assert.Empty(Heard());
    }

    [Fact]
    public void AnIdlePlayerIsRemovedEvenIfConnected()
    {
        var table = new Table(4);
        table.JoinAll();
        table.Server.Do(() => table.Server.Scenes.Find<MasterWorkerAFKManager>()!.onAFKDetectedEvent.Raise(new(Table.Id(2))));
        table.Clock.Run(1.5);
        var leaver = Assert.Single(table.Phones[0].Ask(new MasterJobGetLeavedGames()).LeavedPlayers);
        Assert.Equal((Table.Id(2), LeaveReasons.Idle), (leaver.UniqId, leaver.ReasonId));
    }

    [Fact]
    public void AKickedPlayerNoLongerCountsUnlessTheKickIsWithdrawn()
    {
        var table = new Table(5);
        table.JoinAll();
        table.Deal(TeamNames.Mafia, TeamNames.Citizen, TeamNames.Citizen, TeamNames.Citizen, TeamNames.Citizen);
        var (leaver, candidate) = (table.Phones[1], table.Ask(new MasterJobGetPlayer(Table.Id(1))).Player!);
        var votes = candidate.Entity.FindWorker<WorkerPlayerVote>()!;

        int Living(GameProcess of) => table.Clock.Ask(of, new MasterJobGetAllPlayers(false)).Players.Length;

        void Vote() =>
            leaver.Send(CommandNames.PlayerAddVote, new CustomDynamicData("EntityId", table.Ask(new MasterJobGetPlayer(leaver.Id)).Player!.EntityId));

        table.Ask(new MasterJobForceLeaveOnePlayer(leaver.Id, LeaveReasons.Moderator));
        _ = table.Server.Begin(new MasterJobTurnForVoting(TurnTitle.FirstVote, [candidate], 60, 0, VotingTag.First, false));
        table.Clock.Run(5);
        Vote();
        table.Clock.Run(1);
        Assert.Equal((0, 4, 4), (votes.VoterList.Count, Living(table.Server), Living(table.Phones[2].Process)));

        table.Ask(new MasterJobUndoLeaveForOnePlayer(leaver.Id));
        Vote();
        table.Clock.Run(1);
        Assert.Equal((1, 5, 5), (votes.VoterList.Count, Living(table.Server), Living(table.Phones[2].Process)));
        Assert.Empty(table.Errors);
    }

    /// <summary>The only Mafia member leaves for good, at different moments.</summary>
    [Theory]
    [InlineData("FirstNight", "StartDay")]
    [InlineData("Speaking", "FirstVoting")]
    [InlineData("FirstVoting", "StartNight")]
    [InlineData("LastDay", "")]
    [InlineData("LastDayVoting", "")]
    [InlineData("FirstNight", "StartDay", "Russian")]
    [InlineData("Speaking", "FirstVoting", "Russian")]
    [InlineData("FirstVoting", "StartNight", "Russian")]
    [InlineData("Talk", "Vote", "Hybird")]
    public void TheMafiaLosesIfItsLastMemberLeaves(string when, string skipped, string? setup = null)
    {
        var evening = new Evening(4, 1, plays: false, setup);
        var table = evening.Table;
        Assert.True(evening.Reach("ShowRoles"));
        table.Clock.Run(1);
        var roles = table.Ask(new MasterJobGetAllCharacterEntities(TeamNames.Unknown)).Characters;
        // The first day ends without a vote.
        if (setup == "Hybird") Assert.True(evening.Reach("Dawn"));
        if (when.StartsWith("LastDay", StringComparison.Ordinal))
            evening.Votes[roles.First(static role => role.Character.team == TeamNames.Citizen).ControllerId] = 3;
        Assert.True(evening.Reach(when));
        table.Clock.Run(1);
        var before = evening.States.Count;
        table.Ask(new MasterJobForceLeaveOnePlayer(roles.Single(static role => role.Character.team == TeamNames.Mafia).ControllerId, LeaveReasons.TimeIsUp));

        Assert.True(evening.End());
        Assert.Equal([TeamNames.Citizen], evening.Winners.Values.Distinct());
        Assert.DoesNotContain(skipped, evening.States.Skip(before));
        Assert.Empty(table.Errors);
    }

    static bool IsSafeToLeave(Phone phone) => phone.Process.Scenes.Find<MasterWorkerSafeToLeave>()!.GameIsSafeToLeave;
}
