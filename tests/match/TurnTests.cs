namespace Tarnwick.Tests.Match;

public class TurnTests
{
    readonly Table table = new(4);
    readonly List<string> heard = [];

    public TurnTests()
    {
        table.JoinAll();
        table.Deal(TeamNames.Citizen, TeamNames.Citizen, TeamNames.Mafia, TeamNames.Citizen);
        var phone = table.Phones[0].Process;
        phone.Run(() =>
        {
            MasterBroadcast.SubscripBroadcast(this, (StartTurningEvent e) => heard.Add($"round of {e.Tag} from {e.StartControllId} on"));
            MasterBroadcast.SubscripBroadcast(this, (EndTurningEvent e) => heard.Add($"round of {e.Title} ends"));
            MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent e) => heard.Add($"{e.ControllerId} speaks"));
            MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerEndEvent e) => heard.Add($"{e.ControllerId} ends"));
            MasterBroadcast.SubscripBroadcast(this, (TurnTimerChangedEvent e) => heard.Add($"{e.Time}"));
            phone.Scenes.Find<MasterWorkerTurnManager>()!.onSetPlayerTurnEvent.Add(e => heard.Add($"{e.Player.ConnectionId} has {e.Time}"));
        });
    }

    Player Player(int number) => table.Ask(new MasterJobGetPlayer(Table.Id(number))).Player!;

    Player[] Players => [.. Enumerable.Range(1, 4).Select(Player)];

    MasterJobTurnToPlayer Speaking(float time, bool challenges = false) =>
        new(TurnTitle.Speaking, Players, time, 1, "حرف می‌زند", challenges, ShowDirection: true, CommunicationAction: true);

    string? Speaker => table.Ask(new MasterJobGetTurnedPlayerData()) is { TurnTag: TurnTag.Speaking, Player: { } player } ? player.ConnectionId : null;

    void WaitFor(int speaker) => Assert.True(table.Clock.Until(() => Speaker == Table.Id(speaker), 120), $"{speaker} never spoke");

    /// <summary>The speakers, in order.</summary>
    string Spoke => string.Concat(heard.Where(static line => line.EndsWith("speaks", StringComparison.Ordinal)).Select(static line => line[7]));

    [Theory]
    [InlineData(0, 1, 3, 4)]
    [InlineData(2, 4, 3, 1)]
    [InlineData(3, 3, 4, 1)]
    public void LivingPlayersSpeakInTheDaysOrderOnEveryPhone(int day, params int[] order)
    {
        table.Ask(new MasterJobChangeDay(day));
        table.Ask(new MasterJobRemovePlayer(Table.Id(2)));
        Assert.True(table.Ask(Speaking(2)).Success);
        table.Clock.Run(1);

        Assert.Equal(
        [
            $"round of Speaking from {Table.Id(order[0])} on",
            .. order.Select(Table.Id).SelectMany(static id => new[] { $"{id} speaks", $"{id} has 2", "1", "0", $"{id} ends" }),
            "round of Speaking ends",
        ], heard);
        Assert.Equal(new("player-1", 0, TurnTitle.Speaking), table.Ask(new MasterJobGetPlayerLastSpeakingTurnData("player-1")).Data);
        Assert.Equal(new("player-2", -1, TurnTitle.None), table.Ask(new MasterJobGetPlayerLastSpeakingTurnData("player-2")).Data);
        Assert.False(table.Ask(Speaking(2) with { Players = [] }).Success);
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void OnlyTheSpeakerCanEndHisTurnAndNotInItsFirstSeconds()
    {
        var told = new List<string>();
        foreach (var phone in table.Phones)
            phone.Process.Run(() =>
            {
                MasterBroadcast.SubscripBroadcast(this, (SpeakingHudsTimersChangedEvent huds) => told.Add($"{phone.Id} in {huds.Timer}"));
                MasterBroadcast.SubscripBroadcast(this, (ActiveSpeakingHudsEvent huds) => told.Add($"{phone.Id} {huds.NextButton}"));
            });
        var round = table.Server.Begin(() => MasterJobManager.DoJob(Speaking(30)));
        WaitFor(1);
        table.Clock.Run(5);
        table.Phones[0].Send(CommandNames.GoNextPlayer);
        table.Clock.Run(6);
        table.Phones[1].Send(CommandNames.GoNextPlayer);
        table.Clock.Run(2);
        Assert.Equal("player-1", Speaker);
        Assert.Equal([.. Enumerable.Range(1, 10).Reverse().Select(static left => $"player-1 in {left}"), "player-1 True"], told);

        table.Phones[0].Send(CommandNames.GoNextPlayer);
        table.Clock.Run(1.5);
        Assert.Null(Speaker);
        Assert.Equal("player-1 False", told[^1]);

        // A turn that ends before its countdown: the countdown must not unlock anything afterwards.
        WaitFor(2);
        var second = Player(2);
        table.Clock.Run(9.2);
        table.Server.Do(() => table.Server.Scenes.Find<MasterWorkerTurnManager>()!.CancelTurn(second));
        table.Clock.Run(1.5);
        Assert.Equal("player-2 False", told[^1]);
        Assert.False(round.IsCompleted);
    }

    [Fact]
    public void TheAcceptedChallengerSpeaksNextAndUsesUpHisChallenge()
    {
        var may = new Dictionary<string, int>();
        foreach (var phone in table.Phones)
            phone.Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (ActiveChallengeRequestEvent told) =>
            {
                may[phone.Id] = told.NumberOfLegalChallenge;
            }));
        var round = table.Server.Begin(() => MasterJobManager.DoJob(Speaking(15, challenges: true)));
        WaitFor(1);
        foreach (var phone in table.Phones.Skip(2)) phone.Send(CommandNames.ChallengeRequest, new CustomDynamicData("ControllerId", phone.Id));
        table.Clock.Run(1);
        Assert.Equal([1, 1, 1], [may["player-2"], may["player-3"], may["player-4"]]);

        table.Phones[0].Send(CommandNames.AcceptPlayerRequest,
            new("EntityId", Player(4).EntityId), new("ControllerId", "player-4"), new("RequestAcceptor", "player-1"));
        table.Clock.Run(1);
        Assert.Equal("player-4", table.Ask(new MasterJobGetSpeakChallenger()).Player?.ConnectionId);
        // The speaker has already chosen his challenger.
        table.Phones[1].Send(CommandNames.ChallengeRequest, new CustomDynamicData("ControllerId", Table.Id(2)));
        table.Clock.Run(1);
        Assert.Null(Player(2).Entity.FindWorker<WorkerPlayerRequest>()!.Request);

        WaitFor(4);
        Assert.Equal(TurnTitle.Challenge, table.Ask(new MasterJobGetTurnedPlayerData()).Title);
        WaitFor(2);
        table.Clock.Run(1);
        Assert.Equal((TurnTitle.Speaking, 0), (table.Ask(new MasterJobGetTurnedPlayerData()).Title, may["player-4"]));
        table.Phones[3].Send(CommandNames.ChallengeRequest, new CustomDynamicData("ControllerId", Table.Id(4)));
        table.Clock.Run(1);
        Assert.Null(Player(4).Entity.FindWorker<WorkerPlayerRequest>()!.Request);

        Assert.True(table.Clock.Until(() => round.IsCompleted, 120));
        table.Clock.Run(1);
        Assert.Equal("14234", Spoke);
        Assert.Contains("player-4 has 21", heard);
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void ALastWordComesBeforeTheNextTurnAndCanEndTheRound()
    {
        var round = table.Server.Begin(() => MasterJobManager.DoJob(Speaking(3)));
        WaitFor(1);
        table.Ask(new MasterJobAddToInterruptList(Player(3).EntityId, "player-3", 5, InterruptType.LastWord, (_, id) =>
        {
            heard.Add($"{id} is gone");
            MasterJobManager.DoJob(new MasterJobRemovePlayer(id)).Detach(table);
        }));
        WaitFor(3);
        WaitFor(2);
        table.Ask(new MasterJobBreakTurning(TurnTag.Voting));
        WaitFor(4);
        // No speaker is left to be skipped, and the next round must not be affected.
        table.Ask(new MasterJobBreakTurning(TurnTag.Speaking));
        Assert.True(table.Clock.Until(() => round.IsCompleted, 20));

        round = table.Server.Begin(() => MasterJobManager.DoJob(Speaking(3)));
        WaitFor(1);
        table.Ask(new MasterJobAddToInterruptList(Player(4).EntityId, "player-4", 3, InterruptType.LastWord, (_, _) =>
            MasterJobManager.DoJob(new MasterJobBreakTurning(TurnTag.Speaking)).Detach(table)));
        Assert.True(table.Clock.Until(() => round.IsCompleted, 60));
        table.Clock.Run(1);
        Assert.Equal("1324" + "14", Spoke);
        Assert.Single(heard, "player-3 is gone");
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void TheLastWordOfAPlayerWhoHasLeftIsSkipped()
    {
        table.Ask(new MasterJobForceLeaveOnePlayer("player-3", LeaveReasons.Moderator));
        table.Ask(new MasterJobAddToInterruptList(Player(3).EntityId, "player-3", 20, InterruptType.LastWord, (_, id) => heard.Add($"{id} is gone")));
        table.Ask(new MasterJobCheckInterruptList(), seconds: 1);
        Assert.Equal("", Spoke);
        Assert.Contains("player-3 is gone", heard);
    }

    /// <summary>Last words are usually spoken before the next player's turn, and here there is none.</summary>
    [Fact]
    public void APlayerHitDuringTheLastChallengeStillHasALastWord()
    {
        var round = table.Server.Begin(() => MasterJobManager.DoJob(Speaking(8, challenges: true) with { Players = [Player(1)] }));
        WaitFor(1);
        table.Ask(new MasterJobSetSpeakingChallengePlayer("player-4"));
        WaitFor(4);
        table.Ask(new MasterJobAddToInterruptList(Player(3).EntityId, "player-3", 3, InterruptType.LastWord));
        Assert.True(table.Clock.Until(() => round.IsCompleted, 120));
        table.Clock.Run(1);
        Assert.Equal("143", Spoke);
    }

    [Fact]
    public void ANewSpeakerEndsTheCurrentTurn()
    {
        var turns = table.Server.Scenes.Find<MasterWorkerTurnManager>()!;
        var (first, second) = (Player(1), Player(2));
        var before = table.Server.Begin(() => turns.TurnToSpeak(first, 30, 1, "", false, false, endAfterTimesUp: true));
        table.Clock.Run(5);
        var after = table.Server.Begin(() => turns.TurnToSpeak(second, 3, 1, "", false, false, endAfterTimesUp: true));
        table.Clock.Run(1);
        Assert.True(before.IsCompleted);
        Assert.Equal("player-2", Speaker);
        Assert.True(table.Clock.Until(() => after.IsCompleted, 10));
        table.Clock.Run(1);
        Assert.Equal(
            ["player-1 speaks", "player-1 ends", "player-2 speaks", "player-2 ends"],
            heard.Where(static line => line.EndsWith('s')));
    }

    [Fact]
    public void OnTheLastDayNobodyHasATurnOfHisOwn()
    {
        (bool Mine, bool NotMine) Turn(int number)
        {
            var target = new EntityConditionTarget(Player(number).Entity);
            return (table.Clock.Await(table.Server, () => new ConditionIsMySpeakTurn().CheckCondition(target, new())),
                table.Clock.Await(table.Server, () => new ConditionIsNotMySpeakTurn().CheckCondition(target, new())));
        }

        Assert.Equal((false, false), Turn(1));
        table.Server.Do(() => MasterJobManager.DoJob(Speaking(20)).Detach(table));
        WaitFor(1);
        Assert.Equal([(true, false), (false, true)], [Turn(1), Turn(2)]);
        table.Ask(new MasterJobGoToLastDay(Players));
        Assert.Equal([(false, true), (false, true)], [Turn(1), Turn(2)]);
        Assert.Equal(TurnTitle.LastDay, table.Ask(new MasterJobGetPlayerLastSpeakingTurnData("player-4")).Data?.TurnTitle);
    }

    [Fact]
    public void EachLivingCandidateIsVotedOnUntilTheRoundIsCancelled()
    {
        var votes = new List<string>();
        var turns = table.Server.Scenes.Find<MasterWorkerTurnManager>()!;
        turns.onStartVotingEvent.Add(e => votes.Add($"{e.Tag} on {string.Join(' ', e.TargetControllerIds)}"));
        turns.onTurnVotePlayerStartEvent.Add(e => votes.Add($"on {e.Player.ConnectionId}"));
        turns.onTurnVotePlayerEndEvent.Add(e => votes.Add($"no longer on {e.Player.ConnectionId}"));
        turns.onEndVotingEvent.Add(_ => votes.Add("over"));
        table.Ask(new MasterJobRemovePlayer("player-2"));
        var round = table.Server.Begin(() => MasterJobManager.DoJob(new MasterJobTurnForVoting(TurnTitle.FirstVote, Players, 5, 1, VotingTag.First, true)));
        Assert.True(table.Clock.Until(() => votes.Contains("on player-3"), 60));
        table.Ask(new MasterJobBreakTurning(TurnTag.Voting));
        Assert.True(table.Clock.Until(() => round.IsCompleted, 60));

        Assert.Equal(
        [
            "First on player-1 player-2 player-3 player-4",
            "on player-1", "no longer on player-1", "on player-3", "no longer on player-3", "over",
        ], votes);
        Assert.Equal((TurnTag.None, TurnTitle.FirstVote),
            (table.Ask(new MasterJobGetTurnedPlayerData()).TurnTag, table.Ask(new MasterJobGetTurnedPlayerData()).Title));
    }
}
