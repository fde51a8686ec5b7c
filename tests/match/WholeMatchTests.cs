using System.Diagnostics;
using Tarnwick.Devtools;

namespace Tarnwick.Tests.Match;

public class WholeMatchTests(ITestOutputHelper output)
{
    /// <summary>A table at which everybody plays by himself.</summary>
    sealed class Evening
    {
        public Evening(int players, int seed, bool plays = true)
        {
            Table = new(players, seed, plays: true);
            foreach (var phone in Table.Phones)
            {
                // Nobody looks at these phones.
                phone.Process.FramesASecond = 15;
                if (plays) phone.Process.Run(() => phone.Process.Scenes.Kept.Add(new SceneObject("Guest") { Components = [new ScriptedGuest { Patience = (1, 6) }] }));
                phone.Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent over) => { Winners[phone.Id] = over.WinnerTeam; }));
            }
            Table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (StateMachineStateChangedEvent told) =>
            {
                States.Add(told.To.Name);
                Entered?.Invoke(told.To.Name);
            }));
            Table.JoinAll();
        }

        public Table Table { get; }
        public Dictionary<string, TeamNames> Winners { get; } = [];
        public List<string> States { get; } = [];
        public Action<string>? Entered { get; set; }

        /// <summary>Lets the match go on until it is in a state for the next time, or over.</summary>
        public bool Reach(string state, double seconds = 3600)
        {
            var before = States.Count;
            return Table.Clock.Until(() => IsOver || States.Skip(before).Contains(state), seconds) && !IsOver;
        }

        public T Ask<T>(IMasterJobArgs<T> job) where T : IMasterJobCallback => Table.Clock.Await(Table.Server, () => MasterJobManager.DoJob(job));

        public bool IsOver => Winners.Count == Table.Phones.Count;
    }

    [Theory]
    [InlineData(4, 1)]
    [InlineData(7, 2)]
    [InlineData(10, 3)]
    [InlineData(12, 4)]
    public void AMatchOfDaysRunsToOneWinner(int players, int seed)
    {
        var watch = Stopwatch.StartNew();
        var evening = new Evening(players, seed);
        Assert.True(evening.Table.Clock.Until(() => evening.IsOver, 4 * 3600), $"It never ended: {string.Join(' ', evening.States.TakeLast(12))}");

        output.WriteLine($"{players} players: {evening.Table.Clock.Time / 60:0} minutes in {watch.Elapsed.TotalSeconds:0.0} s, {evening.States.Count(state => state == "StartDay")} days");
        Assert.Single(evening.Winners.Values.Distinct());
        Assert.Empty(evening.Table.Errors);
    }

    /// <summary>All the while somebody's line is lost, or his program is started anew: sometimes the speaker's own.</summary>
    [Fact]
    public void EachEveningAllPhonesKnowWhatTheServerKnows()
    {
        var evening = new Evening(7, seed: 5);
        var (table, random, days) = (evening.Table, new Random(5), 0);
        while (!evening.IsOver)
        {
            var lost = evening.Ask(new MasterJobGetTurnedPlayerData()).Player is { } speaker && random.Next(3) == 0
                ? table.Phones.First(phone => phone.Id == speaker.ConnectionId)
                : table.Phones[random.Next(7)];
            if (random.Next(2) == 0) lost.Join();
            else
            {
                table.Network.Cut(lost.Process);
                table.Clock.Run(random.Next(1, 12));
                table.Network.Restore(lost.Process);
                if (lost.Process.Scenes.Find<MasterWorkerNetworkManager>()!.transport.GetClients().Length == 0) lost.Join();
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

        // A phone hears of each second a moment later.
        string[] Known(GameProcess process) => [.. table.OfTheMatch(process).Where(static line => !line.StartsWith("countdown", StringComparison.Ordinal))];
    }

    [Fact]
    public void ADayOnWhichNobodyDoesAnythingPasses()
    {
        var evening = new Evening(5, seed: 6, plays: false);
        Assert.True(evening.Reach("EndDay"));
        Assert.True(evening.Reach("EndDay"));
        Assert.Equal(5, evening.Ask(new MasterJobGetAllPlayers(false)).Players.Length);
        Assert.Empty(evening.Table.Errors);
    }

    [Fact]
    public void APauseHoldsAnyKindOfTurnBackAndTheMatchGoesOn()
    {
        var evening = new Evening(7, seed: 7);
        foreach (var state in new[] { "FirstDaySpeaking", "Speaking", "FirstVoting", "DefenseSpeaking" })
        {
            Assert.True(evening.Reach(state), state);
            evening.Table.Clock.Run(5);
            evening.Ask(new MasterJobPauseRequest(60));
            Assert.True(evening.Table.Clock.Until(() => evening.Ask(new MasterJobGetTimerDetail()).Tag == TimerTag.Extra, 120), state);
            evening.Table.Clock.Run(20);
            Assert.Equal(TimerTag.Extra, evening.Ask(new MasterJobGetTimerDetail()).Tag);
            evening.Ask(new MasterJobBreakTimer());
        }
        Assert.True(evening.Table.Clock.Until(() => evening.IsOver, 4 * 3600));
        Assert.Empty(evening.Table.Errors);
    }

    [Fact]
    public void AServerEndsItselfWhenAllHaveLeftAfterTheEnd()
    {
        var evening = new Evening(4, seed: 8);
        Assert.True(evening.Table.Clock.Until(() => evening.IsOver, 4 * 3600));
        foreach (var phone in evening.Table.Phones) phone.Process.Run(phone.Process.Scenes.Close);
        Assert.True(evening.Table.Clock.Until(() => evening.Table.Server.ExitCode is not null, 60));
        Assert.Equal(0, evening.Table.Server.ExitCode);
    }

    /// <summary>Whatever a changed phone sends, only what its player may do counts.</summary>
    [Fact]
    public void ForgedCommandsChangeNothing()
    {
        var evening = new Evening(6, seed: 9, plays: false);
        var (table, votes) = (evening.Table, 0);
        table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (VoterAddedEvent _) => { votes++; }));
        int Entity(Phone phone) => evening.Ask(new MasterJobGetPlayer(phone.Id)).Player!.EntityId;
        var (forger, other) = (table.Phones[0], table.Phones[1]);

        void Vote(Phone sender, Phone voter)
        {
            sender.Send(CommandNames.PlayerAddVote, new("EntityId", Entity(voter)), new("ControllerId", voter.Id));
            table.Clock.Run(0.5);
        }

        Assert.True(evening.Reach("Speaking"));
        table.Clock.Run(20);
        Vote(forger, forger);
        var speaker = evening.Ask(new MasterJobGetTurnedPlayerData()).Player!.ConnectionId;
        table.Phones.First(phone => phone.Id != speaker).Send(CommandNames.GoNextPlayer);
        table.Clock.Run(2);
        Assert.Equal(speaker, evening.Ask(new MasterJobGetTurnedPlayerData()).Player?.ConnectionId);

        Assert.True(evening.Reach("FirstVoting"));
        Assert.True(table.Clock.Until(() => evening.Ask(new MasterJobGetTurnedPlayerData()).Player is { } candidate && candidate.ConnectionId != forger.Id, 120));
        var target = evening.Ask(new MasterJobGetTurnedPlayerData()).Player!.ConnectionId;
        Vote(forger, other);
        Assert.Equal(0, votes);
        forger.Send(CommandNames.SetVoteTarget, new("EntityId", Entity(other)), new("ControllerId", other.Id));
        Vote(forger, forger);
        Assert.Equal(1, votes);
        Assert.Equal(target, table.Server.Scenes.Find<MasterWorkerPlayerVote>()!.VoteTarget!.Entity.ControllerId);
        forger.Send(CommandNames.ResetVotes);
        table.Clock.Run(0.5);
        Assert.Single(table.Server.Scenes.Find<MasterWorkerPlayerVote>()!.VoteTarget!.VoterList);

        evening.Ask(new MasterJobRemovePlayer(other.Id));
        Vote(other, other);
        Assert.Equal(1, votes);
    }
}
