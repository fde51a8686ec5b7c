namespace Tarnwick.Tests.Match;

/// <summary>What happens to a match whose scenario is wrong, fails or is stopped.</summary>
public sealed class StateMachineTests : IDisposable
{
    sealed class Step(string name, List<string> told) : BaseState
    {
        public string Fails { get; init; } = "";

        public override Task Init() => Tell("Init");
        public override Task Start() => Tell("Start");
        public override Task End() => Tell("End");

        Task Tell(string phase)
        {
            told.Add($"{name} {phase}");
            return Fails.Contains(phase) ? throw new InvalidOperationException(phase) : Wait.Seconds(1);
        }
    }

    sealed class Asked(Func<bool> answer) : ScenarioCondition
    {
        protected override Task<bool> Ask() => Task.FromResult(answer());
    }

    readonly HandClock clock = new();
    readonly GameProcess process = new("server");
    readonly List<string> told = [], errors = [];
    readonly string folder = Directory.CreateTempSubdirectory("scenario-").FullName;
    TeamNames? winner;

    public StateMachineTests() => process.Log.Written.Add(entry =>
    {
        if (entry.Kind == LogKind.Error) errors.Add($"{entry.Tag}: {entry.Text}");
    });

    public void Dispose() => Directory.Delete(folder, true);

    MasterWorkerStateMachine Play(params BaseState[] states)
    {
        process.Use(new BaseDynamicStateMachine { States = states });
        var worker = new MasterWorkerStateMachine { scenario = "" };
        process.Scenes.Define("match", () => WorkerScene.Networked([new MasterWorkerStaticsInitiator(), worker]));
        process.Run(() =>
        {
            MasterJobManager.Init();
            MasterJobManager.SubscriptJob(this, (MasterJobGetAllPlayers _) => new MasterJobGetAllPlayersCallback([]));
            MasterJobManager.SubscriptJob(this, (MasterJobGameOver job) =>
            {
                winner = job.WinnerTeam;
            });
            process.Scenes.Kept.Add(new SceneObject("Blackboard")
            {
                Components = [new PublicData { dataHandler = new([new(PublicDataKeys.IsServer, true)]) }],
            });
            process.Scenes.Load("match").Detach("test");
        });
        clock.Add(process);
        return worker;
    }

    [Theory]
    [InlineData("Init", "a Init a End b Init b Start b End")]
    [InlineData("Start", "a Init a Start a End b Init b Start b End")]
    [InlineData("End", "a Init a Start a End b Init b Start b End")]
    public void AnErrorEndsOnlyOnePhaseOfAState(string phase, string expected)
    {
        Play(
            new Step("a", told) { Name = "a", Fails = phase, NextStates = [new("b")] },
            new Step("b", told) { Name = "b", NextStates = [new("end")] },
            new EndGame { Name = "end" });
        clock.Run(20);
        Assert.Equal(expected, string.Join(' ', told));
        Assert.StartsWith($"State a: System.InvalidOperationException: {phase}", Assert.Single(errors));
        Assert.Equal((TeamNames.Unknown, 0), (winner, process.ExitCode));
    }

    [Fact]
    public void AMatchCanBePausedBetweenStatesAndContinuedByHand()
    {
        Play(
            new Step("a", told) { Name = "a", NextStates = [new("b")] }, new Step("b", told) { Name = "b", NextStates = [new("c")] },
            new Step("c", told) { Name = "c", NextStates = [new("d")] }, new Step("d", told) { Name = "d", NextStates = [new("end")] },
            new EndGame { Name = "end" });
        clock.Run(.5);
        clock.Ask(process, new MasterJobGoToNextState());
        clock.Ask(process, new MasterJobControlStates(ControllType.Manual));
        clock.Run(60);
        Assert.Equal("a End", told[^1]);
        clock.Ask(process, new MasterJobGoToNextState());
        clock.Run(60);
        Assert.Equal("b End", told[^1]);
        clock.Ask(process, new MasterJobControlStates(ControllType.Auto));
        clock.Run(10);
        Assert.Equal("d End", told[^1]);
    }

    /// <summary>Only moderators can, and only if the server was started for it.</summary>
    [Theory]
    [InlineData(true, "moderator", "Talk")]
    [InlineData(true, "moderator", "Talk", CommandNames.PauseStates)]
    [InlineData(true, "moderator", "Vote", CommandNames.PauseStates, CommandNames.PauseStates)]
    [InlineData(true, "player-1", "Vote")]
    [InlineData(false, "moderator", "Vote")]
    public void OnlyModeratorsOfTestMatchesCanPauseStates(bool mayBeHeld, string who, string expected, params CommandNames[] commands)
    {
        var table = new Table(4, change: match => match with { MayBeHeld = mayBeHeld, MatchType = MatchType.Party, WatchMenUniqIds = ["moderator"] },
            scenario: new()
            {
                States =
                [
                    new Step("Talk", told) { Name = "Talk", breathTime = 10, NextStates = [new("Vote")] },
                    new Step("Vote", told) { Name = "Vote", NextStates = [new("End")] },
                    new EndGame { Name = "End" },
                ],
            });
        var moderator = new Phone(table, "moderator", "گرداننده", 99);
        table.JoinAll();
        moderator.Join();
        table.Clock.Run(2);
        foreach (var command in commands.DefaultIfEmpty(CommandNames.HoldStates)) (who == moderator.Id ? moderator : table.Phones[0]).Send(command);
        table.Clock.Run(30);
        Assert.StartsWith(expected, told[^1], StringComparison.Ordinal);
    }

    [Fact]
    public void AMatchEndsInOrderWhenAStateFailsThreeTimesInARow()
    {
        var tries = 0;
        // Succeeds at the third attempt.
        var question = new Asked(() => ++tries == 3 ? false : throw new InvalidOperationException("no answer")) { not = true };
        Play(
            new Step("a", told) { Name = "a", NextStates = [new("b") { Conditions = [question] }] },
            new Step("b", told) { Name = "b", NextStates = [new("a")] });
        clock.Run(100);
        Assert.Equal(6, tries);
        Assert.EndsWith("Error Message: State a has failed 3 times in a row.", errors[^1], StringComparison.Ordinal);
        Assert.Equal((TeamNames.Unknown, 0), (winner, process.ExitCode));
    }

    [Theory]
    [InlineData(false, "In State a We Haven't Any Choice!")]
    [InlineData(true, "SM is a NFA!\nWe Have More Than One Decision In State a!")]
    public void AMatchWithoutAClearNextStateEndsInOrder(bool open, string reason)
    {
        var way = new StateData("a") { Conditions = [new Asked(() => open)] };
        Play(new Step("a", told) { Name = "a", NextStates = [way, way] });
        clock.Run(10);
        Assert.EndsWith($"Error Message: {reason}", Assert.Single(errors), StringComparison.Ordinal);
        Assert.Equal((TeamNames.Unknown, 0), (winner, process.ExitCode));
    }

    [Fact]
    public void APauseStartsAfterTheStateAndAnotherRequestRestartsIt()
    {
        var worker = Play(
            new Step("a", told) { Name = "a", NextStates = [new("b")] },
            new Step("b", told) { Name = "b", NextStates = [new("a")] });
        worker.PauseRequest();
        clock.Run(10.5);
        worker.UnPauseRequest();
        clock.Run(2);
        worker.PauseRequest();
        clock.Run(10);
        worker.UnPauseRequest();
        clock.Run(2);
        Assert.Equal("a Init a Start a End", string.Join(' ', told));
        clock.Run(2);
        Assert.Equal("b Init", told[^1]);
    }

    [Theory]
    [InlineData("'type': 'Speaking'", "", "3: unknown type \"Speaking\"; known are ")]
    [InlineData("'type': 'FirstVoting'", "{ 'state': 'end' }", "3: \"turnTime\" is missing")]
    [InlineData("'type': 'LastWord',\n 'turnTime': 0", "{ 'state': 'end' }", "4: The field turnTime must be between 1 and 600.")]
    [InlineData("'type': 'StartDay'", "{ 'state': 'end', 'conditions': [{ 'type': 'IsMonday' }] }",
        "4: unknown type \"IsMonday\"; known are ")]
    [InlineData("'type': 'StartDay'", "{ 'state': 'b' }", "4: there is no state \"b\"", "5: no way leads to \"end\"")]
    [InlineData("'type': 'StartDay'", "{ 'state': 'end' }] },\n { 'type': 'StartDay', 'name': 'b', 'nextStates': [{ 'state': 'end' }",
        "5: no way leads to \"b\"")]
    [InlineData("'type': 'StartDay'", "{ 'state': 'end' }] },\n { 'type': 'StartDay', 'name': 'a', 'nextStates': [{ 'state': 'end' }",
        "5: another state is called \"a\" too")]
    [InlineData("'type': 'StartDay'", "", "3: no transition is open")]
    [InlineData("'type': 'StartDay'", "{ 'state': 'end', 'conditions': [{ 'type': 'IsLastDay' }] }",
        "3: no transition is open when not IsLastDay")]
    [InlineData("'type': 'StartDay'", "{ 'state': 'end' },\n { 'state': 'a', 'conditions': [{ 'type': 'IsLastDay' }] }",
        "5: both this transition and the one to \"end\" are open when IsLastDay")]
    [InlineData("'type': 'StartDay'",
        "{ 'state': 'end' },\n { 'state': 'a', 'conditions': [{ 'type': 'IsGameEnded' }, { 'type': 'IsGameContinued' }] }",
        "5: this transition is never open")]
    public void ScenarioErrorsAreReportedWithTheirLines(string state, string ways, params string[] reasons)
    {
        var path = Path.Combine(folder, "Wrong");
        File.WriteAllText(path + ".json", $$"""
            { 'states': [
                { 'type': 'MessageState', 'name': 'first', 'nextStates': [{ 'state': 'a' }] },
                { 'name': 'a', {{state}}, 'nextStates': [
                    {{ways}}] },
                { 'type': 'EndGame', 'name': 'end' } ] }
            """.Replace('\'', '"'));
        process.Do(() => Assert.Null(DataFile.Read<BaseDynamicStateMachine>(path)));
        Assert.Equal(reasons.Length, errors.Count);
        foreach (var (reason, error) in reasons.Zip(errors)) Assert.Contains("Wrong.json:" + reason, error);
    }

    [Theory]
    [InlineData("Nowhere", "a", "Nowhere.json: there is no such file", "Wrong.json:1: \"Nowhere\" is no complete scenario")]
    [InlineData("Russian", "a", "Russian.json:4: unknown member \"like\"", "Wrong.json:1: \"Russian\" is no complete scenario")]
    [InlineData("Classic", "a", "Wrong.json:2: there is no state \"a\"")]
    [InlineData("Classic", "StartNight", null)]
    public void AScenarioCanBeLikeACompleteOne(string model, string next, params string[]? reasons)
    {
        var path = Path.Combine(folder, "Wrong");
        File.WriteAllText(path + ".json", $$"""
            { "like": "{{model}}", "states": [
                { "type": "StartDay", "name": "StartDay", "nextStates": [{ "state": "{{next}}" }] } ] }
            """);
        process.Do(() =>
        {
            var read = DataFile.Read<ScenarioFile>(path);
            Assert.Equal(reasons is null, read is not null);
            // It begins like the other one, and its own state replaces that one's.
            if (read is not null) Assert.Equal(("Initializing", "StartNight"), (read.Beginning.Name, read.Find("StartDay")!.NextStates[0].State));
        });
        Assert.All(reasons ?? [], reason => Assert.Contains(errors, error => error.Contains(reason, StringComparison.Ordinal)));
    }
}
