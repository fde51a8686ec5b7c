namespace Tarnwick.Tests.Match.Scripting;

/// <summary>Script instructions for the match's systems, each family in a small script.</summary>
public class WordsTests
{
    static readonly Getter<SceneObject?> core = new GetGameObjectGetCoreVariables();
    static readonly Getter<ListVariables?> list = core.List();
    static readonly Setter<string> text = core.Variable<string>("Text");
    static readonly Setter<double> number = core.Variable<double>("Number");
    static readonly Stat uses = new() { Name = "Uses", max = 3, initializeValue = 2, type = "Night" };

    static Template Circle(bool shown, double sort) => new("Circle", () => new()
    {
        Components =
        [
            new LocalNameVariables { Values = { ["Show-Ability"] = shown, ["Sort"] = sort, ["DeadCount"] = sort,
                ["IgnoreParameters"] = new List<string> { "DeadCount" } } },
            new LocalListVariables(),
        ],
    });

    static readonly MatchScripts scripts = new()
    {
        Objects = [new("Core", static () =>
            new("Core") { Components = [new TagGameObject { Tag = GetGameObjectGetCoreVariables.Tag }, new LocalNameVariables(), new LocalListVariables()] })],
        Stats = [uses],
        Belongs = new Dictionary<BelongsCreateInfo, Template>
        {
            [new("Group", "Mafia")] = Circle(shown: true, 2), [new("Group", "Citizen")] = Circle(shown: false, 1),
        },
    };

    readonly Table table = new(4, scripts: scripts);
    readonly Actions script = new();
    readonly List<string> heard = [];

    public WordsTests()
    {
        table.JoinAll();
        table.Server.Do(() => table.Server.Scenes.Active!.Add(new SceneObject("script") { Components = [script] }));
        foreach (var phone in table.Phones)
            phone.Process.Do(() =>
            {
                MasterBroadcast.SubscripBroadcast(heard, (CreateCustomPopupEvent e) => heard.Add($"{phone.Id}: {e.Info}"));
                MasterBroadcast.SubscripBroadcast(heard, (EventReceivedPopupRequest e) => heard.Add($"{phone.Id}: {e.PopupName} {string.Join(' ', e.RTexts)}"));
                MasterBroadcast.SubscripBroadcast(heard,
                    (EventPlayerSleepChanged e) => heard.Add($"{phone.Id}: {e.Entity.ControllerId} {(e.Sleep ? "sleeps" : "wakes")}"));
            });
    }

    void Run(params InstructionList instructions)
    {
        table.Clock.Await(table.Server, () => instructions.Run(new(script.Object), script));
        table.Clock.Run(0.3);
    }

    T Get<T>(Getter<T> value)
    {
        T got = default!;
        table.Server.Do(() => got = value.Get(new(script.Object)));
        return got;
    }

    bool Holds(Condition condition)
    {
        var holds = false;
        table.Server.Do(() => holds = condition.Check(new(script.Object)));
        return holds;
    }

    static Getter<SceneObject?> Player(Getter<string> id) => new GetGameObjectFindPlayerObjectByUniqId(id);

    [Theory]
    [InlineData("3310", "1100", true, true, "player-1", "player-1 player-2 player-3 player-4")]
    [InlineData("1330", "1120", true, false, "player-3", "player-2 player-3 player-1 player-4")]
    [InlineData("1230", "9900", false, false, "player-3", "player-3 player-2 player-1 player-4")]
    public void PlayersAreRankedByVotesAndThenByANumber(string votes, string numbers, bool isTie, bool staysTie, string most, string order)
    {
        Run(new InstructionCollectPlayers { m_List = list }, new InstructionStartVoting { m_PlayerIds = list });
        for (var seat = 1; seat <= 4; seat++)
        {
            var id = Table.Id(seat);
            foreach (var voter in Enumerable.Range(1, 4).Where(voter => voter != seat).Take(votes[seat - 1] - '0'))
                Run(new InstructionAddVoteToPlayer { m_TargetId = id, m_VoterId = Table.Id(voter) });
            Run(new InstructionAddIntVariableToPlayer { m_Player = Player(id), m_Key = "First-Votes", m_Value = numbers[seat - 1] - '0' });
        }
        table.Server.Do(() => list.Get(new())!.Fill(Enumerable.Range(1, 4).Select(Table.Id)));

        Assert.Equal(isTie, Holds(new ConditionCheckVotesAreTie(list)));
        Assert.Equal(staysTie, Holds(new ConditionCheckTieInPlayerIntegerVariable(list, "First-Votes")));
        Run(new InstructionSetTextMostValuePlayerIntegerVariable { m_Ids = list, m_Key = "First-Votes", m_SetString = text },
            new InstructionSortListIdByVote { m_Ids = list });
        Assert.Equal((most, order), (Get(text), string.Join(' ', Get(new GetStringListConvertLocalList(list)))));
    }

    [Fact]
    public void AStatusQueryNeedsHalfOfThePlayers()
    {
        table.Ask(new MasterJobStartTimer(1, TimerTag.PreGame));
        table.Clock.Run(2);
        Run(new InstructorCreateBelongs(), new InstructionStartStatusQuery(), new InstructionAddStatusQueryVote { m_Id = "player-1" }, End());
        Assert.Equal(("failed", 0), (Get(text), heard.Count));

        var vote = new InstructionUseCommand(CommandNames.StatusQueryVote) { m_AdditiveStringParams = [("ControllerId", new GetStringGetMyUniqId())] };
        var asking = new Actions { Instructions = [vote] };
        Run(new InstructionStartStatusQuery(), new InstructionAddStatusQueryVote { m_Id = "player-1" });
        table.Phones[1].Process.Do(() =>
        {
            table.Phones[1].Process.Scenes.Kept.Add(new SceneObject("asking") { Components = [asking] });
            asking.Start();
        });
        table.Clock.Run(0.5);
        Run(End());
        Assert.Equal("done", Get(text));
        Assert.Equal(4, heard.Count(static line => line.EndsWith("Partition Status Query=> 0 <= 1 <= 2 <=")));
        Assert.Empty(table.Errors);

        static InstructionEndStatusQuery End() => new()
        {
            m_PlayerCount = new GetIntegerGetPlayersCount(), m_CitizenBelongs = new GetGameObjectGetBelongs("Group", "Citizen"),
            m_MafiaBelongs = new GetGameObjectGetBelongs("Group", "Mafia"), m_IndepententBelongs = new GetGameObjectGetBelongs("Group", "Independent"),
            m_OnSuccess = [text.Becomes("done")], m_OnFailed = [text.Becomes("failed")],
        };
    }

    [Fact]
    public void EachMatchHasItsOwnCountdown()
    {
        var (other, countdown) = (new Table(1), new InstructionSetTimer { m_Time = 3, m_Tag = TimerTag.Turn });
        Run(countdown);
        Assert.False(Done(table));
        table.Clock.Run(5);
        Assert.Equal((true, false), (Done(table), Done(other)));

        bool Done(Table match)
        {
            var done = false;
            match.Server.Do(() => done = countdown.Last.done);
            return done;
        }
    }

    [Fact]
    public void ByNightOnlyTheAudienceLearnsWhoIsAwake()
    {
        Run(
            new InstructionBeginNight { m_Time = 30 },
            new InstructionSetAllPlayersSleep { m_Sleep = true, m_Audience = new GetSingleString("player-1") },
            new InstructionSetPlayerSleep { m_Entity = Player("player-2"), m_Sleep = false, m_Audience = new GetSingleString("player-3") },
            new InstructionSetPlayerSleep { m_Entity = Player("player-2"), m_Sleep = false, m_Audience = new GetStringListAllPlayers() },
            new InstructionAddNetworkPopupRequest
            {
                m_Group = "Ability", m_Name = "Dawn", m_Audience = new GetSingleString("player-4"),
                m_ReplaceTexts = [new GetStringGetPlayerDisplayNameByControllerId("player-2")],
            });

        Assert.Equal(
            [
                "player-1: player-1 sleeps", "player-1: player-2 sleeps", "player-1: player-3 sleeps", "player-1: player-4 sleeps",
                "player-3: player-2 wakes", "player-4: Dawn بازیکن 2",
            ],
            heard.Order());
        Assert.True(table.Phones[0].Ask(new MasterJobIsNight()).IsNight);
        Assert.InRange(Get(new GetDecimalGetNightTimerTime()), 28, 30);
        Run(new InstructionBeginDay());
        Assert.False(table.Ask(new MasterJobIsNight()).IsNight);
    }

    [Fact]
    public void RolesFormGroupsWhoseScoresMakeTheResult()
    {
        EventGameOverHyBirdSynced? result = null;
        MatchOutcome? told = null;
        table.Server.Use(new OutcomeReader(outcome => told = outcome));
        table.Phones[2].Process.Do(() => MasterBroadcast.SubscripBroadcast(heard, (EventGameOverHyBirdSynced e) => { result = e; }));
        table.Deal(TeamNames.Citizen, TeamNames.Citizen);
        Run(
            new InstructorChangeCharacter { m_ControllerId = "player-1", m_RoleId = nameof(CharacterNames.MafiaSimple) },
            new InstructorChangeCharacter { m_ControllerId = "player-2", m_RoleId = nameof(CharacterNames.Doctor) },
            new InstructorChangeCharacter { m_ControllerId = "player-2", m_RoleId = "Cook" },
            new InstructorCreateBelongs { m_CollectGroup = list },
            new InstructionAddScoreToAudienceOfBelongs
            {
                m_Belogs = new GetGameObjectGetBelongs("Group", "Mafia"), m_ScoreId = "Winner", m_AbilityId = "Ability-Win", m_ScoreValue = 12,
                m_LimitScore = 10,
            },
            core.Variable<string>("Winner-Group").Becomes("Mafia"),
            new InstructionSyncAllPlayerHyBirdDataToPlayers());

        Assert.Equal(["Citizen", "Mafia"], Get(list)!.Select(static circle => ((SceneObject)circle!).Names()!["Name"]));
        Assert.Equal(["player-1"],
            Get(new GetStringListBelongsPlayersByFilter(new GetGameObjectGetBelongsByIdFromEntity(Player("player-1"), "Group"), "player-9")));
        Assert.Equal(["player-9"],
            Get(new GetStringListBelongsPlayersByFilter(new GetGameObjectGetBelongsByIdFromEntity(Player("player-2"), "Group"), "player-9")));
        Assert.Equal((1, 0), (Get(Living("Mafia")), Get(Living("Independent"))));
        var players = result!.PlayersHyBirdData.OrderBy(static player => player.ControllerId, StringComparer.Ordinal).ToArray();
        // The others came too late for a role, and only watch.
        Assert.Equal([CharacterNames.MafiaSimple, CharacterNames.Unknown], new[] { told!.Players[0].CharacterName, told.Players[2].CharacterName });
        Assert.Equal(["player-1 Mafia Win 10 100 0", "player-2 Citizen Lose 0 -100 0", "player-3  Lose 0 0 0"], players[..3].Select(static player =>
            $"{player.ControllerId} {player.GroupId} {player.WinStatus} {player.TotalScore} {player.TableScoreRank} {player.Gold}"));
        Assert.Empty(table.Errors);

        static GetNumberGetCharacterCountByFilter Living(string group) => new() { m_FilterByBelongsName = group, m_Min = 0 };
    }

    [Fact]
    public void AbilitiesCanTargetRoles()
    {
        table.Deal(TeamNames.Citizen, TeamNames.Citizen);
        Run(new InstructorChangeCharacter { m_ControllerId = "player-1", m_RoleId = nameof(CharacterNames.MafiaSimple) }, new InstructorCreateBelongs());
        var setup = table.Server.Scenes.Find<MasterWorkerCharacterSetup>()!;
        string[] all = [.. setup.allRolesInSetup.Select(static role => role.characterName.ToString())];

        Assert.Equal(all.Except(["MafiaSimple"]), Roles(new()));
        Assert.Equal(all.Except(["Doctor", "Sniper"]), Roles(new() { includesSelfRole = true, ignoreRoles = [CharacterNames.Doctor] }, "Sniper"));
        Assert.Equal(all.Where(name => setup.GetDeckRoles().Any(role => role.ToString() == name)),
            Roles(new() { includesSelfRole = true, inGameRoles = true }));
        Assert.Equal(Outside("Mafia"), Roles(new() { IgnoreGroup = true }));
        Assert.Equal(Outside("Citizen").Except(["MafiaSimple"]), Roles(new() { filterBelongs = [new("Group", "Citizen")] }));

        IEnumerable<string> Outside(string group) =>
            setup.allRolesInSetup.Where(role => role.belongGroup != group).Select(static role => role.characterName.ToString());

        IEnumerable<string> Roles(AbilityTargetSelectionInfo choice, params string[] ignored)
        {
            var list = new ListVariables();
            list.Fill(ignored);
            var guess = new SceneObject("Guess")
            {
                Components =
                [
                    new Ability { targetSelection = choice },
                    new LocalNameVariables { Values = { ["Role-Ignore-List"] = new SceneObject { Components = [new LocalListVariables { Values = list }] } } },
                ],
            };
            ListVariables roles = [];
            Run(new InstructionCollectRolesByAbilityFilter
            {
                m_List = roles, m_Ability = guess, m_MyId = "player-1", m_MyRole = nameof(CharacterNames.MafiaSimple),
            });
            return roles.OfType<string>();
        }
    }

    [Fact]
    public void StatsCanBeSpentAndRestoredByType()
    {
        var player = Player("player-1");
        var value = new GetGameObjectGetStatValueFromEntity(player, "Uses");
        Run(new InstructorAddStatEntity { m_Entity = player, Stat = uses },
            new InstructorDecreaseValueStatEntity { m_Entity = player, m_StatId = "Uses", m_From = 5 });
        Assert.Equal(0, Get(value));
        Run(new InstructorIncreaseValueStatEntity { m_Entity = player, m_StatId = "Uses", m_From = double.NaN },
            new InstructionGlobalResetStat { m_Type = "Day" });
        Assert.Equal(0, Get(value));
        Run(new InstructionGlobalResetStat { m_Type = "Night" });
        Assert.Equal(2, Get(value));
    }

    [Fact]
    public void TriggersReactToDeathsAndAnErrorStopsOnlyItsOwn()
    {
        var use = new SceneObject("use")
        {
            Components = [new LocalNameVariables()],
            Children = [new("Execute") { Components = [new Actions { Instructions = [new InstructionStartVoting { m_PlayerIds = list, m_VoteTag = "?" }] }] }],
        };
        use.Names()!["Execute"] = use.Child("Execute");
        table.Server.Do(() =>
        {
            table.Server.Scenes.Active!.Add(use);
            table.Server.Scenes.Active!.Add(new SceneObject("deaths")
            {
                Components = [new Trigger { Event = new EventOnPlayerDie(), MayOverlap = true,
                    Instructions = [number.Becomes(number.Plus(1)), text.Becomes(new GetStringGetControllerIdFromEntity(Script.Target))] }],
            });
        });
        table.Clock.Run(0.1);

        Run(
            new InstructionKillPlayer { m_Entity = Player("player-3") }, new InstructionKillPlayer { m_Entity = Player("player-3") },
            new InstructionListVariableInsertGameObject { m_List = list, m_GameObject = use },
            new InstructionLoopListSelfAction(list, [new InstructorRunTriggerAbilityAction(Script.Target, "Execute")]),
            number.Becomes(number.Plus(10)));

        Assert.Equal((11, "player-3"), (Get(number), Get(text)));
        Assert.Equal(3, Get(new GetIntegerGetPlayersCount()));
        Assert.StartsWith("server: Actions on Execute: \"Start Voting\" failed", Assert.Single(table.Errors));
    }

    [Fact]
    public void AMovedPlayerIsShownThereOnAllPhonesAndAfterReturning()
    {
        var (player, centre) = (Player("player-2"), new GetVector3GetSpawnPointPosition("Center", 0));
        string Places() => string.Join(' ', table.Phones.Select(phone =>
            phone.Process.Scenes.All<EntityPlayer>().First(static entity => entity.ControllerId == "player-2").Object.WorldPosition == Get(centre)));

        Run(new InstructionEntityChangeMovement { m_Entity = player, m_Position = centre });
        table.Restart(3).Join();
        table.Clock.Run(4);
        Assert.Equal("True True True True", Places());
        Run(new InstructionEntityChangeMovement { m_Entity = player, m_Position = new GetVector3GetPlayerSpawnPoint(player) });
        table.Clock.Run(2);
        Assert.Equal("False False False False", Places());
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void AFailedConditionCanEndItsList()
    {
        Run(
            new InstructionCheckConditionSelfAction { m_Conditions = [new ConditionIsStateEqualTo("Night")], m_Actions = [text.Becomes("night")] },
            text.Becomes("day"),
            new InstructionCheckConditionSelfAction { m_Conditions = [!new ConditionIsServer()], m_ContinueAfterFalse = false },
            text.Becomes("never"));
        Assert.Equal("day", Get(text));
    }
}
