namespace Tarnwick.Tests.Match;

/// <summary>Whole matches in which the players speak and vote by a script.</summary>
public class ScenarioTests
{
    /// <summary>The players who defend themselves and the one who leaves, by the numbers of their phones.</summary>
    /// <param name="Asking">How many players ask for the state of the game first.</param>
    sealed record Day(string Defend = "", string Leaves = "", bool Tie = false, int Asking = 0);

    readonly Table table = new(6, plays: true);
    readonly List<string> course = [], heard = [], popups = [];
    readonly Dictionary<int, (bool Speaker, bool Microphone)> voices = [];
    readonly PlayerDisconnectInfo[] leavers = [new(Table.Id(4)) { ReasonTitle = "قطع ارتباط" }, new(Table.Id(5)), new(Table.Id(6))];
    Queue<Day> days = new();
    Day today = new();
    GameOveredEvent? result;

    public ScenarioTests()
    {
        table.Server.Do(() =>
        {
            MasterBroadcast.SubscripBroadcast(this, (StateMachineChangeStateEvent e) => course.Add(e.CurrentStateName));
            MasterBroadcast.SubscripBroadcast(this, (TimerEndsEvent e) => { if (e.TimerTag == TimerTag.PreGame) course.Add("(roles)"); });
            AnswerByScript();
        });
        table.JoinAll();
        table.Deal(TeamNames.Mafia, TeamNames.Citizen, TeamNames.Citizen, TeamNames.Citizen, TeamNames.Citizen, TeamNames.Citizen);
        table.Phones[0].Process.Do(() =>
        {
            MasterBroadcast.SubscripBroadcast(this, (StateMachineChangeStateEvent e) => heard.Add(e.CurrentStateName));
            MasterBroadcast.SubscripBroadcast(this, (GameOveredEvent e) => { result = e; });
        });
    }

    void AnswerByScript()
    {
        Answer(async (MasterJobTurnToPlayer job) =>
        {
            await Turns(job.Title, job.Players);
            return new MasterJobTurnToPlayerCallback(true);
        });
        Answer(async (MasterJobTurnForVoting job) =>
        {
            if (job.Tag != VotingTag.Second) today = days.Dequeue();
            await Turns(job.Title, job.Players);
            if (today.Leaves != "") await MasterJobManager.DoJob(new MasterJobSetStatusQueryPermision(true));
            return new MasterJobTurnForVotingCallback(true);
        });
        Answer((MasterJobCheckForDefenseProcess _) => new MasterJobCheckForDefenseProcessCallback(today.Defend != "", []));
        Answer((MasterJobCalculationForDefence _) => new MasterJobCalculationForDefenceCallback(Players(today.Defend)));
        Answer((MasterJobThereIsPlayerWhoKickByVoting _) =>
            new MasterJobThereIsPlayerWhoKickByVotingCallback(Players(today.Leaves).FirstOrDefault()));
        Answer((MasterJobGetDetailsOfSecondVoting _) => new MasterJobGetDetailsOfSecondVotingCallback(false, today.Tie, []));
        Answer((MasterJobStartStatusQuery job) => new MasterJobStartStatusQueryCallback(!job.Start, days.Peek().Asking));
        Answer((MasterJobGetLeavedGames _) => new MasterJobGetLeavedGamesCallback([.. leavers.Where(static leaver => leaver.Left)]));
        Answer((MasterJobLeftPlayersKicked _) =>
        {
            foreach (var leaver in leavers) leaver.Kicked = leaver.Left;
            return new MasterJobLeftPlayersKickedCallback(true);
        });
        Answer((MasterJobCreateCustomPopup job) =>
        {
            popups.Add(job.Info);
        });
        Answer((MasterJobSetEnablePlayerSpeaker job) =>
        {
            voices[job.EntityId] = (job.Active, voices.GetValueOrDefault(job.EntityId).Microphone);
        });
        Answer((MasterJobSetEnablePlayerMicrophone job) =>
        {
            voices[job.Entity] = (voices.GetValueOrDefault(job.Entity).Speaker, job.Active);
        });
    }

    void Answer<TJob>(Action<TJob> handler) where TJob : IMasterJobArgs
    {
        MasterJobManager.RemoveSubscriptJob<TJob>();
        MasterJobManager.SubscriptJob(this, handler);
    }

    void Answer<TJob, TCallback>(Func<TJob, Task<TCallback>> handler)
        where TJob : IMasterJobArgs<TCallback> where TCallback : IMasterJobCallback
    {
        MasterJobManager.RemoveSubscriptJob<TJob>();
        MasterJobManager.SubscriptJob(this, handler);
    }

    void Answer<TJob, TCallback>(Func<TJob, TCallback> handler)
        where TJob : IMasterJobArgs<TCallback> where TCallback : IMasterJobCallback =>
        Answer((TJob job) => Task.FromResult(handler(job)));

    async Task Turns(TurnTitle title, Player[] players)
    {
        course.Add($"({title} {string.Join("", players.Select(static player => player.ConnectionId[^1]).Order())})");
        await Wait.Seconds(players.Length);
    }

    Player[] Players(string numbers)
    {
        var seated = table.Server.Scenes.Find<MasterWorkerPlayers>()!;
        return [.. numbers.Select(number => seated.GetPlayerByUniqId(Table.Id(number - '0'))!)];
    }

    /// <summary>Plays to the end, and returns the course of each day.</summary>
    string[] Play(params Day[] script)
    {
        days = new(script);
        Assert.True(table.Clock.Until(() => result is not null, 3600), string.Join(' ', course));
        table.Clock.Run(1);
        return string.Join(' ', course).Split(" StartDay MakeReadyForNewTurn ItsReadyForNewTurn ");
    }

    const string FirstNight = " StartNight BeginNightVoices FirstNight EndNightVoices EndNight";
    const string Night = " StartNight BeginNightVoices NightTurn_Mafia NightTurn_Citizen EndNightVoices EndNight NightResults CheckForEndGame_BeginOfDay";

    [Fact]
    public void DaysAndNightsAlternateUntilTheLastDay()
    {
        table.Clock.Run(10);
        Assert.Equal([(false, false)], voices.Values.Distinct());

        Assert.Equal(
        [
            "(roles) ShowRoles FirstDaySpeaking (FirstDay 123456)" + FirstNight,
            "Speaking (Speaking 123456) FirstVoting (FirstVote 123456) StartDefenseProcess DefenseSpeaking (Defense 23)"
                + " SecondVoting (SecondVote 23) LastWord (LastWord 2) KillSomeBody EndDefenseProcess EndDay CheckForEndGame_EndOfDay" + Night,
            "StatusRequest Speaking (Speaking 13456) FirstVoting (FirstVote 13456) StartDefenseProcess DefenseSpeaking (Defense 34)"
                + " SecondVoting (SecondVote 34) DefenseHistoryKick LastWord (LastWord 3) KillSomeBody EndDefenseProcess EndDay"
                + " CheckForEndGame_EndOfDay" + Night,
            "Speaking (Speaking 1456) FirstVoting (FirstVote 1456) EndDay CheckForEndGame_EndOfDay" + Night,
            "Speaking (Speaking 1456) FirstVoting (FirstVote 1456) StartDefenseProcess DefenseSpeaking (Defense 1)"
                + " SecondVoting (SecondVote 1) EndDefenseProcess EndDay CheckForEndGame_EndOfDay" + Night,
            "Speaking (Speaking 1456) FirstVoting (FirstVote 1456) StartDefenseProcess DefenseSpeaking (Defense 4)"
                + " SecondVoting (SecondVote 4) LastWord (LastWord 4) KillSomeBody EndDefenseProcess EndDay CheckForEndGame_EndOfDay" + Night,
            "LastDay LastDayVoting (LastDay 156) EndGame",
        ],
        Play(new("23", "2"), new("34", "3", Tie: true, Asking: 2), new(), new("1"), new("4", "4"), new("1")));

        Assert.Equal(course.Where(static step => step[0] != '('), heard);
        Assert.Equal(
        [
            "بازیکن بازیکن 2 از بازی خارج شد",
            "تا به اینجا:\n(1) شهروند از بازی خارج شده است .\n(0) مافیا از بازی خارج شده است.\n",
            "بازیکن بازیکن 3 به دلیل داشتن سابقه دفاعیه بیشتر از بازی خارج می\u200cشود.",
            "بازیکن بازیکن 3 از بازی خارج شد",
            "بازیکن بازیکن 4 از بازی خارج شد",
        ], popups.SkipLast(1).Where(static popup => !popup.Contains("شب", StringComparison.Ordinal)));
        Assert.Equal((TeamNames.Citizen, true, true), (result!.WinnerTeam, result.Scored, result.Allocated));
        Assert.Equal([(true, true)], voices.Values.Distinct());
        Assert.Empty(table.Errors);
    }

    [Theory]
    [InlineData("1", TeamNames.Citizen)]
    [InlineData("", TeamNames.Mafia)]
    [InlineData("5", TeamNames.Mafia)]
    [InlineData("15", TeamNames.Mafia)]
    public void TheCityWinsTheLastDayOnlyByFindingTheMafia(string found, TeamNames winner)
    {
        Play(new("2", "2"), new("3", "3"), new("4", "4"), new(found));
        Assert.Equal(winner, result!.WinnerTeam);
    }

    [Fact]
    public void AMatchEndsAsSoonAsItIsDecided()
    {
        Play(new("1", "1"), new());
        Assert.Equal((TeamNames.Citizen, 1), (result!.WinnerTeam, days.Count));
    }

    [Fact]
    public void PlayersWhoHaveLeftAreRemovedFromTheMatch()
    {
        foreach (var leaver in leavers) leaver.Left = true;
        Play(new("3", "3"), new());

        Assert.Equal("بازیکنانی که اخراج انضباطی شدند: \nبازیکن 4 (قطع ارتباط)\nبازیکن 5 (None)\nبازیکن 6 (None)\n", popups[0]);
        Assert.Equal((TeamNames.Mafia, 1), (result!.WinnerTeam, days.Count));
    }

    [Fact]
    public void ArmourAndAGuardEachProtectOnce()
    {
        var role = table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobFindEntityCharacter(Table.Id(2)))).Entity!;
        table.Server.Do(() => role.AddWorker(new WorkerAttribute(role,
            [new(AttributesData.ATTRIBUTE_ARMORED_ARMOR, 1, 1), new(AttributesData.ATTRIBUTE_GUARDIAN_ARMOR, 1, 1)])));
        Play(new("2", "2"), new("2", "2"), new("2", "2"), new("1", "1"));

        Assert.Equal(["(Speaking 123456)", "(Speaking 123456)", "(Speaking 123456)", "(Speaking 13456)"],
            course.Zip(course.Skip(1)).Where(static steps => steps.First == "Speaking").Select(static steps => steps.Second));
    }

    [Fact]
    public void TheMatchWaitsForItsFirstPlayer()
    {
        var late = new Table(2, plays: true);
        var states = new List<string>();
        late.Server.Do(() => MasterBroadcast.SubscripBroadcast(this, (StateMachineChangeStateEvent e) => states.Add(e.CurrentStateName)));
        late.Clock.Run(30);
        late.Phones[0].Join();
        late.Clock.Run(9);
        Assert.Empty(states);
        late.Clock.Run(4);
        Assert.Equal(["ShowRoles"], states);
    }

    /// <summary>A player who joins while the others look at their roles still gets one. Later ones only watch, and are told so.</summary>
    [Fact]
    public void APlayerWhoJoinsWhileRolesAreShownStillGetsOne()
    {
        var late = new Table(8, plays: true);
        var told = new List<string>();
        foreach (var phone in late.Phones)
            phone.Process.Do(() => MasterBroadcast.SubscripBroadcast(told, (CreateCustomPopupEvent _) => told.Add(phone.Id)));
        foreach (var (seconds, phone) in new[] { 0, 0, 0, 0, 25, 1, 1, 10 }.Zip(late.Phones))
        {
            late.Clock.Run(seconds);
            phone.Join();
        }
        late.Clock.Run(3);
        var roster = late.Server.Scenes.Find<MasterWorkerPlayers>()!;
        Assert.Equal(
            Enumerable.Range(1, 7).Select(Table.Id), roster.GetAllPlayers(alive: true).Select(static player => player.ConnectionId).Order());
        Assert.Equal(8, roster.GetAllPlayers(alive: false).Length);
        Assert.Equal([Table.Id(8)], told);
        // Players speak in the order of their seats, whatever the order in which they came.
        Assert.All(late.Phones.Select(static phone => phone.Process).Append(late.Server), static process =>
        {
            var numbers = process.Scenes.Find<MasterWorkerPlayers>()!.GetAllPlayers(alive: false).Select(static player => player.Entity.PlayerNumber());
            Assert.Equal(numbers.Order(), numbers);
        });
        var roles = late.Ask(new MasterJobGetAllCharacterEntities(TeamNames.Unknown)).Characters;
        Assert.Equal(7, roles.Length);
        Assert.InRange(roles.Count(static role => role.Character.team == TeamNames.Mafia), 1, 3);
        Assert.All(late.Phones.Take(7),
            phone => Assert.Single(late.Clock.Ask(phone.Process, new MasterJobGetAllCharacterEntities(TeamNames.Unknown)).Characters));
        Assert.Empty(late.Errors);
    }

    [Theory]
    [InlineData(0, 0, 2)]
    [InlineData(1, 28, 32)]
    public void TheServerEndsWhenTheLastPhoneHasLeftOrAfterSomeSeconds(int staying, double least, double most)
    {
        Play(new Day("1", "1"));
        var over = table.Clock.Time;
        foreach (var phone in table.Phones.Skip(staying))
            phone.Process.Do(() => phone.Process.Scenes.Find<MasterWorkerNetworkManager>()!.Disconnect());
        Assert.True(table.Clock.Until(() => table.Server.ExitCode == 0, 100));
        Assert.InRange(table.Clock.Time - over, least, most);
    }
}
