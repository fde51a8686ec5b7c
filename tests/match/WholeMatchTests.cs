using System.Diagnostics;

namespace Tarnwick.Tests.Match;

public class WholeMatchTests(ITestOutputHelper output)
{
    [Theory]
    [InlineData(4, 1)]
    [InlineData(7, 2)]
    [InlineData(10, 3)]
    [InlineData(12, 4)]
    [InlineData(9, 5, "GunSlinger")]
    [InlineData(12, 6, "GunSlinger")]
    [InlineData(10, 7, "Sniper")]
    [InlineData(8, 8, "Russian")]
    public void AMatchEndsWithOneWinner(int players, int seed, string? setup = null)
    {
        var watch = Stopwatch.StartNew();
        var evening = new Evening(players, seed, setup: setup);
        var board = evening.PlayToTheEnd();
        output.WriteLine($"{players} players: {evening.Table.Clock.Time / 60:0} minutes in {watch.Elapsed.TotalSeconds:0.0} s, {evening.States.Count(state => state == "StartDay")} days");
        Assert.All(board,
            static line => Assert.Contains(line.Contains("Mafia", StringComparison.Ordinal) ? "Mafia" : "Citizen", line, StringComparison.Ordinal));
        Assert.Contains(board, static line => line.Contains("FirstVote", StringComparison.Ordinal)
            && !line.Contains("Accuracy = 0.5 }", StringComparison.Ordinal));
    }

    /// <summary>Meanwhile a phone loses its connection, often the speaker's, or sends random commands.</summary>
    [Fact]
    public void AfterEachDayAllPhonesKnowWhatTheServerKnows()
    {
        var evening = new Evening(7, seed: 5);
        var (table, random, days) = (evening.Table, new Random(5), 0);
        while (!evening.IsOver)
        {
            table.Clock.Until(() => evening.Speaker is not null, 300);
            table.Clock.Run(random.Next(5));
            var lost = random.Next(2) == 0 && evening.Speaker is { } speaker
                ? table.Phones.First(phone => phone.Id == speaker)
                : table.Phones[random.Next(7)];
            switch (random.Next(3))
            {
                case 0:
                    lost.Join();
                    break;
                case 1:
                    table.Network.Cut(lost.Process);
                    table.Clock.Run(random.Next(1, 12));
                    table.Network.Restore(lost.Process);
                    if (lost.Process.Scenes.Find<MasterWorkerNetworkManager>()!.transport.GetClients().Length == 0) lost.Join();
                    break;
                default:
                    foreach (var command in Enum.GetValues<CommandNames>())
                        lost.Send(command,
                            new("EntityId", evening.Entity(Anybody())), new("ControllerId", Anybody()), new("RequestAcceptor", Anybody()));
                    break;
            }
            if (!evening.Reach("EndDay")) break;
            table.Clock.Run(2);
            days++;
            var known = Known(table.Server);
            foreach (var phone in table.Phones) Assert.Equal(known, Known(phone.Process));
        }

        Assert.True(days > 1);
        Assert.Single(evening.Winners.Values.Distinct());
        Assert.Empty(table.Errors);

        string Anybody() => Table.Id(random.Next(1, 8));

        // Phones hear of each second a moment later.
        string[] Known(GameProcess process) => [.. table.OfTheMatch(process).Where(static line => !line.StartsWith("countdown", StringComparison.Ordinal))];
    }

    [Fact]
    public void ADayWithoutAnyActionEnds()
    {
        var evening = new Evening(5, seed: 6, plays: false);
        Assert.True(evening.Reach("EndDay"));
        Assert.True(evening.Reach("EndDay"));
        Assert.Equal(5, evening.Table.Ask(new MasterJobGetAllPlayers(false)).Players.Length);
        Assert.Empty(evening.Table.Errors);
    }

    [Fact]
    public void ATieIsDecidedByEarlierDefencesAndTheLastThreeFindTheMafia()
    {
        var evening = new Evening(5, seed: 10, plays: false);
        var (table, free) = (evening.Table, new List<string>());
        foreach (var phone in table.Phones)
            phone.Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (CommunicationActionActivationEvent talk) =>
            {
                free.Add($"{phone.Id} {talk.CommunicationActionActivation}");
            }));
        Assert.True(evening.Reach("FirstDaySpeaking"));
        var teams = evening.Living.ToLookup(id => evening.Table.Ask(new MasterJobFindEntityCharacter(id)).Entity!.Character.team);
        var (mafia, city) = (Assert.Single(teams[TeamNames.Mafia]), teams[TeamNames.Citizen].ToArray());

        void Day(Dictionary<string, int> votes, params string[] living)
        {
            evening.Votes = votes;
            Assert.True(evening.Reach("EndDay"));
            Assert.Equal(living.Order(), evening.Living.Order());
        }

        // Two votes are enough for a defence, but not to leave the match.
        Day(new() { [city[1]] = 2 }, [mafia, .. city]);
        Day(new() { [city[0]] = 3, [city[1]] = 3 }, mafia, city[0], city[2], city[3]);
        Assert.Contains("DefenseHistoryKick", evening.States);
        Day(new() { [city[0]] = 2 }, mafia, city[2], city[3]);

        evening.Votes = new() { [mafia] = 2 };
        Assert.True(evening.End());
        string[] lastThree = [mafia, city[2], city[3]];
        Assert.Equal(lastThree.SelectMany(static id => new[] { $"{id} False", $"{id} True" }).Order(), free.Order());
        Assert.All(evening.Winners.Values, static winner => Assert.Equal(TeamNames.Citizen, winner));
        Assert.Empty(table.Errors);
    }

    /// <summary>Phones are told what their players may do, not only whose turn it is.</summary>
    [Fact]
    public void PhonesRestartedDuringASpeechCanEndOrChallengeIt()
    {
        var evening = new Evening(4, seed: 11, plays: false);
        var table = evening.Table;
        Assert.True(evening.Reach("Speaking"));
        table.Clock.Until(() => evening.Speaker is not null, 60);
        var first = evening.Speaker;
        Assert.True(table.Clock.Until(() => evening.Speaker is { } next && next != first, 120));
        var speaker = evening.Speaker!;
        table.Clock.Run(12);

        var phone = table.Restart(table.Phones.FindIndex(phone => phone.Id == speaker));
        var unlocked = false;
        phone.Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (ActiveSpeakingHudsEvent huds) => { unlocked = huds.NextButton; }));
        phone.Join();
        var listener = table.Restart(table.Phones.FindIndex(phone => phone.Id != speaker));
        var challenges = 0;
        listener.Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (ActiveChallengeRequestEvent may) => { challenges = may.NumberOfLegalChallenge; }));
        listener.Join();
        table.Clock.Run(4);
        Assert.True(unlocked);
        Assert.True(challenges > 0);
        foreach (var each in table.Phones)
        {
            var turn = table.Clock.Await(each.Process, () => MasterJobManager.DoJob(new MasterJobGetTurnedPlayerData()));
            Assert.Equal((speaker, TurnTag.Speaking), (turn.Player?.ConnectionId, turn.TurnTag));
        }

        phone.Send(CommandNames.GoNextPlayer);
        table.Clock.Run(2);
        Assert.NotEqual(speaker, evening.Speaker);
        Assert.False(unlocked);
        Assert.Empty(table.Errors);
    }

    [Theory]
    [InlineData("Speaking")]
    [InlineData("FirstVoting")]
    public void AMatchGoesOnAfterAnErrorDuringATurn(string state)
    {
        var evening = new Evening(7, seed: 12);
        var (table, fails) = (evening.Table, true);
        Assert.True(evening.Reach(state));
        var timer = table.Server.Scenes.Find<MasterWorkerTimer>()!;
        table.Server.Do(() =>
        {
            MasterJobManager.RemoveSubscriptJob<MasterJobStartTimer>();
            MasterJobManager.SubscriptJob(this, async (MasterJobStartTimer job) =>
            {
                if (fails)
                {
                    fails = false;
                    throw new InvalidOperationException("a clock is broken");
                }
                await timer.TimerStart(job.Time, job.Tag, job.Text, 0, job.ShowProgress);
                return new MasterJobStartTimerCallback(timer.onTimerEndsEvent);
            });
        });
        Assert.True(table.Clock.Until(() => evening.States[^1] != state, 60));
        table.Clock.Run(1);
        foreach (var process in table.Phones.Select(static phone => phone.Process).Append(table.Server))
        {
            Assert.False(table.Clock.Await(process, () => MasterJobManager.DoJob(new MasterJobIsVoteTime())).VoteTime && state == "FirstVoting");
            Assert.Null(table.Clock.Await(process, () => MasterJobManager.DoJob(new MasterJobGetTurnedPlayerData())).Player);
        }
        Assert.True(evening.End());
        Assert.Single(evening.Winners.Values.Distinct());
        Assert.Contains("a clock is broken", Assert.Single(table.Errors));
    }

    /// <summary>Code that waits for the end of a turn must go on even if a listener fails.</summary>
    [Fact]
    public void AFailingListenerDoesNotStopTheMatch()
    {
        var evening = new Evening(4, seed: 13);
        var turns = evening.Table.Server.Scenes.Find<MasterWorkerTurnManager>()!;
        var fails = 2;

        void Fail()
        {
            if (fails-- > 0) throw new InvalidOperationException("a wire is loose");
        }

        turns.onSetPlayerTurnEvent.Add(_ => Fail());
        turns.onCancelPlayerTurnEvent.Add(_ => Fail());
        Assert.True(evening.End());
        Assert.Equal(2, evening.Table.Errors.Count(static error => error.Contains("a wire is loose", StringComparison.Ordinal)));
    }

    [Fact]
    public void AnyKindOfTurnCanBePausedAndTheMatchGoesOn()
    {
        var evening = new Evening(7, seed: 7);
        foreach (var state in new[] { "FirstDaySpeaking", "Speaking", "FirstVoting", "DefenseSpeaking", "SecondVoting", "LastWord" })
        {
            Assert.True(evening.Reach(state), state);
            evening.Table.Clock.Run(5);
            evening.Table.Ask(new MasterJobPauseRequest(60));
            Assert.True(evening.Table.Clock.Until(() => evening.Table.Ask(new MasterJobGetTimerDetail()).Tag == TimerTag.Extra, 120), state);
            evening.Table.Clock.Run(20);
            Assert.Equal(TimerTag.Extra, evening.Table.Ask(new MasterJobGetTimerDetail()).Tag);
            evening.Table.Ask(new MasterJobBreakTimer());
        }
        Assert.True(evening.End());
        Assert.Empty(evening.Table.Errors);
    }

    [Fact]
    public void AServerEndsItselfWhenAllHaveLeftAfterTheEnd()
    {
        var evening = new Evening(4, seed: 8);
        Assert.True(evening.End());
        foreach (var phone in evening.Table.Phones) phone.Process.Run(phone.Process.Scenes.Close);
        Assert.True(evening.Table.Clock.Until(() => evening.Table.Server.ExitCode is not null, 60));
        Assert.Equal(0, evening.Table.Server.ExitCode);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(1, "Hybird")]
    public void PlayersDisconnectedAtTheEndStillGetTheResult(int away, string? setup = null)
    {
        var evening = new Evening(4, seed: 14, setup: setup);
        var (table, isOver) = (evening.Table, false);
        table.Server.Do(() =>
        {
            table.Server.Scenes.Find<MasterWorkerGameOver>()!.onGameEndedEvent.Add(_ => CutOff());
            table.Server.Scenes.Find<MasterWorkerGameOverHyBird>()?.eventGameOverSynced.Add(_ => CutOff());
        });
        Assert.True(table.Clock.Until(() => isOver, 4 * 3600));
        table.Clock.Run(100);
        Assert.Equal(4 - away, evening.Winners.Count);
        foreach (var phone in table.Phones)
        {
            table.Network.Restore(phone.Process);
            if (!evening.Winners.ContainsKey(phone.Id)) phone.Join();
            table.Clock.Run(5);
        }
        Assert.True(evening.IsOver);
        foreach (var phone in table.Phones) phone.Process.Run(phone.Process.Scenes.Close);
        Assert.True(table.Clock.Until(() => table.Server.ExitCode is not null, 5));

        void CutOff()
        {
            isOver = true;
            foreach (var phone in table.Phones.Take(away)) table.Network.Cut(phone.Process);
        }
    }

    /// <summary>Whatever a changed phone sends, only what its player may do has an effect.</summary>
    [Fact]
    public void ForgedCommandsChangeNothing()
    {
        var evening = new Evening(6, seed: 9, plays: false);
        var (table, votes) = (evening.Table, 0);
        table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (VoterAddedEvent _) => { votes++; }));
        int Entity(Phone phone) => evening.Entity(phone.Id);
        var (forger, other) = (table.Phones[0], table.Phones[1]);

        void Vote(Phone sender, Phone voter)
        {
            sender.Send(CommandNames.PlayerAddVote, new("EntityId", Entity(voter)), new("ControllerId", voter.Id));
            table.Clock.Run(0.5);
        }

        Assert.True(evening.Reach("Speaking"));
        table.Clock.Run(20);
        Vote(forger, forger);
        var speaker = evening.Speaker;
        var listener = table.Phones.First(phone => phone.Id != speaker);
        listener.Send(CommandNames.GoNextPlayer);
        // Nobody can make himself the next speaker, neither by accepting his own request nor by answering for the speaker.
        listener.Send(CommandNames.SetPlayerRequest, new("EntityId", Entity(listener)), new("ControllerId", listener.Id),
            new("AcceptorId", listener.Id), new("RequestId", 0), new("SyncType", 0), new("SyncTarget", ""));
        listener.Send(CommandNames.ChallengeRequest, new("EntityId", Entity(listener)), new("ControllerId", listener.Id));
        foreach (var acceptor in new[] { listener.Id, speaker! })
            listener.Send(CommandNames.AcceptPlayerRequest,
                new("EntityId", Entity(listener)), new("ControllerId", listener.Id), new("RequestAcceptor", acceptor));
        table.Clock.Run(2);
        Assert.Equal(speaker, evening.Speaker);
        Assert.Null(evening.Table.Ask(new MasterJobGetSpeakChallenger()).Player);

        Assert.True(evening.Reach("FirstVoting"));
        Assert.True(table.Clock.Until(() => evening.Table.Ask(new MasterJobGetTurnedPlayerData()).Player is { } candidate
            && candidate.ConnectionId != forger.Id, 120));
        var target = evening.Table.Ask(new MasterJobGetTurnedPlayerData()).Player!.ConnectionId;
        Vote(forger, other);
        Assert.Equal(0, votes);
        forger.Send(CommandNames.SetVoteTarget, new("EntityId", Entity(other)), new("ControllerId", other.Id));
        Vote(forger, forger);
        Assert.Equal(1, votes);
        Assert.Equal(target, table.Server.Scenes.Find<MasterWorkerPlayerVote>()!.VoteTarget!.Entity.ControllerId);
        var resets = 0;
        table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (VoteChangedEvent changed) => { resets += changed.Reset ? 1 : 0; }));
        forger.Send(CommandNames.ResetVotes);
        table.Clock.Run(0.5);
        Assert.Equal(0, resets);

        evening.Table.Ask(new MasterJobRemovePlayer(other.Id));
        Vote(other, other);
        Assert.Equal(1, votes);
        other.Send(CommandNames.StatusQueryVote, new CustomDynamicData("ControllerId", other.Id));
        forger.Send(CommandNames.StatusQueryVote, new CustomDynamicData("ControllerId", table.Phones[2].Id));
        table.Clock.Run(0.5);
        Assert.Equal(0, table.Server.Scenes.Find<MasterWorkerStatusQuery>()!.VoteListCount);
    }
}
