using Tarnwick.Regulars;

namespace Tarnwick.Tests.Match;

public class VotingTests
{
    readonly Table table = new(5, change: match => match with { MatchType = MatchType.Party, WatchMenUniqIds = ["moderator"] });
    readonly Phone moderator;
    readonly Dictionary<string, List<string>> heard = [];

    public VotingTests()
    {
        moderator = new(table, "moderator", "ناظر", 99);
        table.JoinAll();
        moderator.Join();
        table.Clock.Run(2.5);
        table.Deal(TeamNames.Mafia, TeamNames.Citizen, TeamNames.Citizen, TeamNames.Citizen, TeamNames.Citizen);
        foreach (var phone in table.Phones.Append(moderator)) phone.Process.Do(() => Listen(heard[phone.Id] = []));
    }

    void Listen(List<string> told)
    {
        MasterBroadcast.SubscripBroadcast(told, (StartVotingEvent e) => told.Add($"{e.Tag} on {Short(e.TargetControllerIds)}"));
        MasterBroadcast.SubscripBroadcast(told, (StartVotingForSpecificPlayerEvent e) => told.Add($"on {Short(e.ControllerId)}"));
        MasterBroadcast.SubscripBroadcast(told, (VoterAddedEvent e) => told.Add($"{Short(e.Voter)} for {Short(e.Entity)}: {e.Count}"));
        MasterBroadcast.SubscripBroadcast(told, (VoterRemovedEvent e) => told.Add($"{Short(e.Voter)} not for {Short(e.Entity)}: {e.Count}"));
        MasterBroadcast.SubscripBroadcast(told, (EndVotingForSpecificPlayerEvent e) =>
            told.Add($"{Short(e.ControllerId)} {(e.HaveDefense ? "must" : "need not")} defend himself"));
        MasterBroadcast.SubscripBroadcast(told, (EndVotingEvent e) => told.Add($"over: {Short(e.DefensePlayerControllerIds)}"));
    }

    static string Short(params string[] ids) => string.Join(' ', ids.Select(static id => id[^1]));
    static string Short(IEntity entity) => Short(entity.ControllerId);

    Player Player(int number) => table.Ask(new MasterJobGetPlayer(Table.Id(number))).Player!;

    MasterWorkerPlayerVote Votes => table.Server.Scenes.Find<MasterWorkerPlayerVote>()!;

    /// <summary>Sends a vote from a player's phone, in his own name or in another's.</summary>
    void Send(CommandNames command, int sender, int? voter = null)
    {
        table.Phones[sender - 1].Send(command, new CustomDynamicData("EntityId", Player(voter ?? sender).EntityId));
        table.Clock.Run(0.2);
    }

    void Add(int sender, int? voter = null) => Send(CommandNames.PlayerAddVote, sender, voter);
    void Remove(int sender, int? voter = null) => Send(CommandNames.PlayerRemoveVote, sender, voter);

    void Begin(float seconds, params int[] candidates)
    {
        var players = candidates.Select(Player).ToArray();
        table.Server.Do(() => MasterJobManager.DoJob(
            new MasterJobTurnForVoting(TurnTitle.FirstVote, players, seconds, 1, VotingTag.First, ShowDirection: true)).Detach(this));
    }

    void WaitFor(string line) => Assert.True(table.Clock.Until(() => heard["player-1"].Contains(line), 60), $"Nobody heard: {line}");

    [Fact]
    public void LivingPlayersVoteDuringACandidatesTurnAndAllPhonesLearnIt()
    {
        table.Ask(new MasterJobRemovePlayer(Table.Id(5)));
        Add(2);
        Begin(7, 1, 3);
        WaitFor("First on 1 3");
        Add(2);
        WaitFor("on 1");
        Add(1);
        Add(5);
        Add(2, voter: 4);
        Add(2);
        Add(2);
        Add(3);
        Remove(2, voter: 3);
        Add(4);
        Remove(4);
        var seat = table.Ask(new MasterJobGetPlayer("moderator")).Player!.EntityId;
        moderator.Send(CommandNames.PlayerAddVote, new CustomDynamicData("EntityId", seat));
        // At zero the vote is over.
        Assert.True(table.Clock.Until(() => table.Ask(new MasterJobGetTimerDetail()) is { Tag: TimerTag.Turn, Timer: 0 }, 10));
        moderator.Send(CommandNames.ResetVotes);
        Add(4);
        WaitFor("1 must defend himself");
        // The votes are being counted: taking one back now must not save the candidate.
        moderator.Send(CommandNames.ResetVotes);
        Remove(2);
        Assert.Equal(2, Player(1).Entity.FindWorker<WorkerPlayerVote>()!.VoterList.Count);
        WaitFor("on 3");
        Add(2);
        WaitFor("over: 1");
        Remove(2);
        Add(4);

        string[] expected =
        [
            "First on 1 3",
            "on 1", "2 for 1: 1", "3 for 1: 2", "4 for 1: 3", "4 not for 1: 2", "1 must defend himself",
            "on 3", "2 for 3: 1", "3 need not defend himself",
            "over: 1",
        ];
        table.Clock.Run(1);
        Assert.All(heard.Values, told => Assert.Equal(expected, told));
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void ASingleVoteCanRunOutsideARound()
    {
        Player[] candidates = [Player(1), Player(3)];
        var vote = table.Server.Begin(() => MasterJobManager.DoJob(new MasterJobStartVoting(candidates, VotingTag.First, 7, true)));
        WaitFor("on 1");
        Add(2);
        Add(4);
        Assert.True(table.Clock.Until(() => vote.IsCompleted, 60));
        table.Clock.Run(1);
        Assert.Equal(
        [
            "First on 1 3", "on 1", "2 for 1: 1", "4 for 1: 2", "1 must defend himself", "on 3", "3 need not defend himself", "over: 1",
        ], heard["player-5"]);
        Assert.Equal(TurnTag.None, table.Ask(new MasterJobGetTurnDetail()).CurrentTurnTag);
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void OnlyAModeratorCanSelectACandidateAndRestartHisVote()
    {
        var (resets, owner) = (0, Player(4));
        // There is no candidate yet.
        moderator.Send(CommandNames.SetVoteTarget, new("EntityId", owner.EntityId), new("ControllerId", owner.ConnectionId));
        table.Clock.Run(0.5);
        Assert.Null(Votes.VoteTarget);
        Begin(20, 1, 4);
        WaitFor("on 1");
        Add(2);
        table.Server.Do(() => MasterBroadcast.SubscripBroadcast(this, (VoteChangedEvent changed) => { resets += changed.Reset ? 1 : 0; }));

        void Command(Phone sender)
        {
            sender.Send(CommandNames.ResetVotes);
            sender.Send(CommandNames.SetVoteTarget, new("EntityId", owner.EntityId), new("ControllerId", owner.ConnectionId));
            table.Clock.Run(0.5);
        }

        Command(table.Phones[3]);
        Assert.Equal((0, "player-1"), (resets, Votes.VoteTarget!.Entity.ControllerId));
        Command(moderator);
        Assert.Equal((6, "player-4"), (resets, Votes.VoteTarget!.Entity.ControllerId));
        // Old votes don't count for the next candidate.
        Assert.Empty(Player(1).Entity.FindWorker<WorkerPlayerVote>()!.VoterList);
        Assert.Empty(table.Errors);
    }

    /// <summary>A candidate's own turn, if it is still to come, decides about him.</summary>
    [Fact]
    public void VotesCountForTheCandidateWhomTheModeratorCalled()
    {
        void Call(int number)
        {
            moderator.Send(CommandNames.SetVoteTarget, new("EntityId", Player(number).EntityId), new("ControllerId", Table.Id(number)));
            table.Clock.Run(0.2);
        }
        void VoteAll()
        {
            foreach (var voter in (int[])[2, 4, 5]) Add(voter);
        }

        Begin(7, 1, 3);
        WaitFor("on 1");
        Call(3);
        VoteAll();
        // Not a candidate.
        Call(5);
        WaitFor("3 must defend himself");
        WaitFor("on 3");
        Call(1);
        VoteAll();
        table.Restart(3).Join();
        table.Clock.Run(1.5);
        Assert.Equal("player-1", table.Phones[3].Process.Scenes.Find<MasterWorkerPlayerVote>()!.VoteTarget?.Entity.ControllerId);
        // Votes for whom he called before still count.
        Call(3);
        WaitFor("over: 1");
        Assert.Equal(["1 need not defend himself", "3 must defend himself", "3 need not defend himself", "1 must defend himself"],
            heard["player-1"].Where(static line => line.EndsWith("defend himself", StringComparison.Ordinal)));
        Assert.Empty(table.Errors);
    }

    /// <summary>A regular who is the detective, and knows the answer to his inquiry.</summary>
    [Theory]
    [InlineData(StatusEffectsData.INQUIRY_SUCCESS, true)]
    [InlineData(StatusEffectsData.INQUIRY_FAILED, false)]
    public void ARegularVotesAsHeHasFoundOut(string answer, bool votes)
    {
        var table = new Table(4, plays: true);
        var regular = table.Phones[0].Process;
        regular.Run(() => regular.Scenes.Kept.Add(new SceneObject("Guest") { Components = [new RegularPlayer { Patience = (1, 6) }] }));
        table.JoinAll();
        table.Deal(TeamNames.Citizen, TeamNames.Mafia, TeamNames.Citizen, TeamNames.Citizen);
        var hands = 0;
        table.Server.Do(() => MasterBroadcast.SubscripBroadcast(this, (VoterAddedEvent _) => { hands++; }));
        var found = table.Clock.Ask(regular, new MasterJobGetPlayer(Table.Id(2))).Player!.Entity;
        regular.Do(() => MasterBroadcast.Broadcast(new StatusEffectStackOwnerAddedEvent(found, new(Table.Id(1), answer, ""), SyncInfo.Everybody)).Detach(this));
        var suspect = table.Ask(new MasterJobGetPlayer(Table.Id(2))).Player!;
        for (var round = 0; round < 5; round++) table.Ask(new MasterJobStartVoting([suspect], VotingTag.First, 7, true), 100);
        Assert.Equal(votes, hands > 2);
    }
}
