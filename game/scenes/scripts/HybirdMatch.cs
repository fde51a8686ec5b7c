using System.Numerics;
using static Tarnwick.Match.Systems.ScriptedWay;
using static Tarnwick.Scenes.Scripts.MatchWords;

namespace Tarnwick.Scenes.Scripts;

/// <summary>
/// The match in which all abilities are scripts. Days are as usual; by night all players act at the same time, and at dawn their choices are weighed against
/// each other.
/// </summary>
static class HybirdMatch
{
    const string Citizen = "Citizen", Mafia = "Mafia", Independent = "Independent";

    /// <summary>The joker can't be shot. He wins by being voted out.</summary>
    static readonly Template<Buff> joker = new("Buff-Joker", static () => new()
    {
        Components = [new LocalNameVariables(), new Buff { VisualType = "Mark", Point = "Secondary", m_Icon = "icons/mask" }],
    });

    static readonly Template<Ability>[] nightPowers = [Shot.Ability, Heal.Ability, Inquiry.Ability, Smoke.Ability, Silence.Ability];
    static readonly Template<Buff>[] buffs = [NightPower.Chosen, Silence.Silenced, Inquiry.Shadow, joker];

    public static readonly MatchScripts Scripts = new()
    {
        Course = Course,
        Objects = [new("Core", Core.Make), new("Deaths", Deaths)],
        Abilities = [.. nightPowers, Duel.Ability],
        Buffs = buffs,
        Tables = [new("Abilities", nightPowers, nightPowers), new("Nights", nightPowers, nightPowers), new("Buffs", nightPowers, buffs)],
        Addons = [StatusQuery.Addon],
        Belongs = new Dictionary<BelongsCreateInfo, Template>
        {
            [new("Group", Citizen)] = Group(1),
            [new("Group", Mafia)] = Group(2, showAbility: true),
            [new("Group", Independent)] = Group(3),
            // Members of the Mafia know each other.
            [new("Team", Mafia)] = new("Team", static () => new()
            {
                Components = [new LocalNameVariables { Values = { ["Sync-Local-List"] = true } }, new LocalListVariables()],
            }),
        },
        Challenge = [Core.Challenger.Becomes(new GetStringGetControllerIdFromEntity(Script.Target))],
        PlayerDualAccepted = Duel.Accepted, PlayerDualRejected = Duel.Rejected, PlayerVoteRequestAccepted = Duel.VoteGiven, VoterAdded = Duel.VotesWithHim,
        VoterRemoved = Duel.WithdrawsWithHim,
    };

    /// <param name="showAbility">Whether its members see each other's targets.</param>
    static Template Group(int sort, bool showAbility = false) => new("Group", () => new()
    {
        Components =
        [
            new LocalNameVariables
            {
                Values =
                {
                    ["DeadCount"] = 0, ["Show-Ability"] = showAbility, ["Sort"] = sort,
                    [NetworkVariables.IgnoreParameters] = new List<string> { "DeadCount", "Show-Ability", "Sort" },
                },
            },
            new LocalListVariables(),
        ],
    });

    static BaseDynamicStateMachine Course() => new()
    {
        States =
        [
            new InitializingState { Name = "Gathering", tag = TimerTag.Hybird_PreGame, NextStates = [new("Deal")] },
            new ScriptedState { Name = "Deal", Instructions = [new InstructionDealRoles()], NextStates = [new("ShowRoles")] },
            new ShowRolesState { Name = "ShowRoles", time = 10, NextStates = [new("Settle")] },
            new ScriptedState { Name = "Settle", Instructions = settle, NextStates = [new("Talk")] },
            new ScriptedState
            {
                Name = "Talk", Instructions = talk, changeStatus = true, statusTag = GameStatusTag.Speaking, statusMessage = "نوبت گفت‌وگو",
                NextStates = [If("Dusk", Core.IsWon), If("Night", isFirstDay, !Core.IsWon), If("Vote", !isFirstDay, !Core.IsWon)],
            },
            new ScriptedState
            {
                Name = "Vote", Instructions = vote, changeStatus = true, statusTag = GameStatusTag.Voting, statusMessage = "رأی‌گیری برای دفاعیه",
                NextStates = [If("Defence", isAnybodyAccused), Unless("Dusk", isAnybodyAccused)],
            },
            new ScriptedState
            {
                Name = "Defence", Instructions = defence, changeStatus = true, statusTag = GameStatusTag.Defense, statusMessage = "نوبت دفاعیه",
                NextStates = [new("LastVote")],
            },
            new ScriptedState
            {
                Name = "LastVote", Instructions = lastVote, changeStatus = true, statusTag = GameStatusTag.SecondVoting,
                statusMessage = "رأی‌گیری برای خروج از بازی",
                NextStates = [new("Verdict")],
            },
            new ScriptedState { Name = "Verdict", Instructions = verdict, NextStates = [If("LastWord", isSomebodyLeaving), Unless("Dusk", isSomebodyLeaving)] },
            new ScriptedState
            {
                Name = "LastWord", Instructions = lastWord, changeStatus = true, statusTag = GameStatusTag.LastWord, statusMessage = "نوبت وصیت",
                NextStates = [new("Dusk")],
            },
            new ScriptedState
            {
                Name = "Dusk", Instructions = [.. endOfRound, When(!Core.IsWon, beforeNight)],
                NextStates = [If("Over", Core.IsWon), Unless("Night", Core.IsWon)],
            },
            new ScriptedState
            {
                Name = "Night", Instructions = night, changeStatus = true, statusTag = GameStatusTag.Night, statusMessage = "شب شد؛ شهر به خواب می‌رود",
                NextStates = [new("Dawn")],
            },
            new ScriptedState { Name = "Dawn", Instructions = dawn, NextStates = [If("Over", Core.IsWon), Unless("Talk", Core.IsWon)] },
            new ScriptedState { Name = "Over", Instructions = over },
        ],
    };

    // Shared by the states below.

    static readonly Condition isFirstDay = !Core.NightCount.IsMoreThan(0), isAnybodyAccused = Core.Accused.Count().IsMoreThan(0),
        isSomebodyLeaving = !Core.Out.Is("");
    static readonly Getter<List<string>> toTheMafia = new GetStringListConvertLocalList(new GetGameObjectGetBelongs("Team", Mafia).List());
    static readonly Getter<string> targetId = new GetStringGetControllerIdFromEntity(Script.Target), gonersName = NameOf(Core.Out);
    static readonly Getter<SceneObject?> nextPlayer = Player(Core.Next), leavingPlayer = Player(Core.Out);

    /// <summary>The Mafia wins when it makes up at least half of the living players, the city when no mafioso is left, and nobody when all have left.</summary>
    static readonly Instruction findWinner = new Choose(
        new() { If = [Core.IsWon] },
        new() { If = [!LivingPlayers.IsMoreThan(0)], Then = [Core.Winner.Becomes(nameof(TeamNames.Unknown))] },
        new() { If = [!Living(Mafia).IsMoreThan(0)], Then = [Core.Winner.Becomes(Citizen)] },
        new() { If = [!LivingPlayers.IsMoreThan(Living(Mafia).Times(2))], Then = [Core.Winner.Becomes(Mafia)] });

    static readonly Setter<double> deadOfHisSide = new GetGameObjectGetBelongsByIdFromEntity(Script.Target, "Group").Variable<double>("DeadCount");

    /// <summary>Counts each death for the group of the dead player, and ends the match if that decides it.</summary>
    static SceneObject Deaths() => new()
    {
        Components =
        [
            new Trigger
            {
                Event = new EventOnPlayerDie(), MayOverlap = true,
                Instructions =
                [
                    deadOfHisSide.Becomes(deadOfHisSide.Plus(1)),
                    // A player who came too late for a role is also taken out, to watch, but he hasn't died.
                    When(new ConditionIsEntityExist(new GetGameObjectGetCharacterByControllerId(targetId)),
                        new InstructionInsertStringToVariableList { m_List = Core.Fallen, m_String = targetId }),
                    // In these states the end of the round looks for a winner anyway.
                    When([new ConditionIsServer(), .. new[] { "Night", "Dawn", "LastWord" }.Select(static state => !new ConditionIsStateEqualTo(state))],
                    [
                        // Wait until he no longer counts as living.
                        new WaitUntil(!new ConditionCheckContainStringToStringList(new GetStringListBelongPlayers(), targetId)),
                        findWinner, When(Core.IsWon, new InstructionSetTurnTimer { m_Time = 0 }),
                    ]),
                ],
            },
        ],
    };

    static readonly Instruction nobodyLeaves = When(!Core.IsWon, Says("Verdict-Nobody"), new WaitSeconds(new Paced(4)));

    /// <summary>Runs after each day and each night.</summary>
    static readonly InstructionList endOfRound = [new InstructionKickLongDisconnectedPlayers { m_QueueList = Core.Speakers }, findWinner];

    /// <summary>Starts a pause that a moderator asked for in the last turn of the day. Without one it takes no time.</summary>
    static readonly Instruction beforeNight = new InstructionTakeABreath { m_Time = 0 };

    // States.

    static readonly InstructionList settle =
    [
        new InstructorCreateBelongs(),
        .. WithEach(living: true, new Choose(
            Given(CharacterNames.Hybird_Mafia_Godfather, Inquiry.Shadow), Given(CharacterNames.Hybird_Independent_Joker, joker))),
        new InstructionInitAfkPlayers(), new InstructionInitDisconnectionPlayers(), new InstructionCollectAddons(),
    ];

    static Branch Given(CharacterNames role, Template<Buff> buff) => new()
    {
        If = [HasRole(Script.Target, role)],
        Then = [new InstructionAddBuffToEntity { m_Entity = Script.Target, m_Buff = buff, m_Audience = new GetSingleString(targetId) }],
    };

    static readonly InstructionList talk =
    [
        .. WithEach(living: false, new InstructionSetEntityCommunications { m_Entity = Script.Target, m_Speaker = true, m_Microphone = false }),
        When(!isFirstDay, new InstructionActiveAddons(Core.Addons)),
        new InstructionCollectPlayers { m_List = Core.Speakers },
        new InstructionSortPlayersByNumber
        {
            m_PlayersList = Core.Speakers, m_TalkingHeadAlgorithm = Core.SpeakingHeadType, m_NightCount = Core.NightCount,
            m_LastTalkingHead = Core.LastHead, m_SetLastTalkingHead = Core.LastHead,
        },
        new InstructionFilterLocalListByOnTurnedSpeakBuffEntity { m_LocalList = Core.Speakers },
        new InstructionAddChallengeForPlayers { m_PlayerIds = Core.Speakers },
        new InstructionStartSpeakingTurn { m_FirstId = Core.Speakers.First<string>(), m_SecondId = Core.Speakers.At<string>(1), m_Ids = Core.Speakers },
        .. InTurn(Core.Speakers,
        [
            Core.Challenger.Becomes(""), new InstructionRemoveSpeakChallenger(),
            .. Speech(Core.Next, Core.SpeakTime, "در حال صحبت کردن است.", mayBeChallenged: true),
            When(Plays(Core.Challenger),
            [
                new InstructionDecreaseChallengePermissionNumber { m_ControllerId = Core.Challenger },
                .. Speech(Core.Challenger, new Paced(21), "در حال صحبت کردن است. (چالش)"),
            ]),
        ]),
        new InstructionEndSpeakingTurn(),
        // Players who left during the speeches may have decided the match.
        When(!isFirstDay, findWinner), When([isFirstDay, !Core.IsWon], beforeNight),
    ];

    /// <summary>Votes on each player in turn, then runs the instructions for everybody with enough votes.</summary>
    static InstructionList VoteOn(Getter<ListVariables?> ids, VotingTag tag, params InstructionList enough) =>
    [
        new InstructionStartVoting { m_PlayerIds = ids, m_VoteTag = tag.ToString() },
        new InstructionDrawPlayersDirection { m_QueuePlayer = Reversed(ids) },
        .. InTurn(ids, When(new ConditionCheckOnTurnedVoteBuff { m_Entity = nextPlayer },
            AfterABreath(Core.Next, new InstructionGivePlayerTurnToVote { m_ControllerId = Core.Next, m_Time = new Paced(7, least: 5) }))),
        new InstructionEndVoting(),
        .. InTurn(ids, When(new ConditionCheckPlayerVoteCount
        {
            // In the second vote all living players count, in the first all except the candidate.
            m_Entity = nextPlayer, m_PlayersCount = tag == VotingTag.Second ? LivingPlayers : LivingPlayers.Plus(-1), m_SpeakTag = tag.ToString(),
            m_DefenceTag = nameof(VotingTag.Second),
            m_DefenceVotePercentage = Core.DefenceShare, m_ExitPercentage = new ExitShare(),
        }, enough)),
    ];

    /// <summary>
    /// Share of the living players who send somebody out. Nobody can vote on himself, so the votes of all others are always enough, but at least one is needed,
    /// even if all others have just left.
    /// </summary>
    sealed class ExitShare : Getter<double>
    {
        protected override double Read(ScriptArgs args)
        {
            var one = 1 / LivingPlayers.Get(args);
            return Math.Max(one, Math.Min(Core.ExitShare.Get(args), 1 - one));
        }
    }

    static readonly InstructionList accuse =
    [
        new InstructionInsertStringToVariableList { m_List = Core.Accused, m_String = Core.Next },
        new InstructionAddIntVariableToPlayer { m_Player = nextPlayer, m_Key = "First-Votes", m_Value = new GetIntegerGetPlayerVoteCount(nextPlayer) },
    ];

    static readonly InstructionList vote =
    [
        new InstructionClearAllPlayerRequests(),
        Core.Accused.Clear(),
        new InstructionCollectPlayers { m_List = Core.Speakers },
        .. VoteOn(Core.Speakers, VotingTag.First, When(new ConditionCheckDefenceBuffFromEntity { m_Entity = nextPlayer }, accuse)),
        .. InTurn(Core.Duellists, When(!new ConditionCheckContainStringToLocalList(Core.Accused, Core.Next), accuse)),
        When(!isAnybodyAccused, nobodyLeaves),
    ];

    /// <summary>Each defendant steps into the middle to speak, and returns to his seat.</summary>
    static readonly InstructionList defence = InTurn(Core.Accused, InTheMiddle(nextPlayer, Speech(Core.Next, new Paced(20), "در حال دفاع کردن است.")));

    static InstructionList InTheMiddle(Getter<SceneObject?> speaker, InstructionList speech) =>
    [
        new InstructionEntityChangeMovement { m_Entity = speaker, m_Position = new GetVector3GetSpawnPointPosition("Center", 0), m_Scale = new Vector3(1.25f) },
        .. speech,
        new InstructionEntityChangeMovement { m_Entity = speaker, m_Position = new GetVector3GetPlayerSpawnPoint(speaker) },
    ];

    static readonly InstructionList lastVote =
    [
        Core.Condemned.Clear(),
        .. VoteOn(Core.Accused, VotingTag.Second, new InstructionInsertStringToVariableList { m_List = Core.Condemned, m_String = Core.Next }),
    ];

    static readonly InstructionList verdict =
    [
        Core.Out.Becomes(Core.Condemned.First<string>()),
        // If several players have enough votes, the first vote decides. If that is a tie, nobody leaves.
        When(Core.Condemned.Count().IsMoreThan(1), new Choose(
            new() { If = [new ConditionCheckTieInPlayerIntegerVariable(Core.Condemned, "First-Votes")], Then = [Core.Out.Becomes("")] },
            new() { Then = [new InstructionSetTextMostValuePlayerIntegerVariable { m_Ids = Core.Condemned, m_Key = "First-Votes", m_SetString = Core.Out }] })),
        // If the last of the Mafia has left during the votes, the city has won, and the joker comes too late.
        When(!Living(Mafia).IsMoreThan(0), Core.Out.Becomes("")),
        When(!isSomebodyLeaving, nobodyLeaves),
        When([isSomebodyLeaving, new ConditionCheckVotesAreTie(Core.Condemned)],
        [
            .. Tells("Verdict-Out", Script.Text($"رأی‌ها برابر شد. {gonersName} در رأی اول رأی بیشتری داشت؛ پس او بیرون می‌رود."),
                (Core.Out, "رأی‌ها برابر شد. تو در رأی اول رأی بیشتری داشتی؛ پس تو بیرون می‌روی.")),
        ]),
    ];

    static readonly InstructionList lastWord =
    [
        .. InTheMiddle(leavingPlayer, Speech(Core.Out, new Paced(20), "در حال وصیت کردن است.")),
        new InstructionKillPlayer { m_Entity = leavingPlayer, m_IsDecided = true },
        .. Tells("Verdict-Out", Script.Text($"{gonersName} با رأی شهر از سر میز بلند شد."), (Core.Out, "با رأی شهر از سر میز بلند شدی.")),
        When(HasRole(leavingPlayer, CharacterNames.Hybird_Independent_Joker), Core.Winner.Becomes(Independent)),
        .. WithEach(living: false, new Choose(
            // The joker has won by it, so he loses no points.
            new() { If = [HasRole(Script.Target, CharacterNames.Hybird_Independent_Joker), targetId.Is(Core.Out)] },
            new() { If = [new ConditionContainEntityBelongs { m_Entity = Script.Target, m_EntityContain = leavingPlayer, m_BelongsId = "Group" }],
                Then = [Voted("Own", -2)] },
            new() { Then = [Voted("Opponent", 2)] })),
        new WaitSeconds(new Paced(6)),
    ];

    static Instruction Voted(string whom, double score) => new InstructionAddScoreToEntity
    {
        m_Entity = Script.Target, m_AbilityId = "Ability-Vote", m_ScoreId = whom, m_ScoreValue = score, m_LimitScore = 6,
    };

    static readonly InstructionList night =
    [
        Core.NightCount.Becomes(Core.NightCount.Plus(1)),
        Core.Out.Becomes(""), Core.Fallen.Clear(),
        .. Duel.Over,
        new InstructionLoopListSelfAction(Core.AllUses, [new InstructionDestroyByDelay(Script.Target, 0)]),
        Core.AllUses.Clear(), Core.Uses.Clear(), Core.Counting.Clear(),
        new InstructionGlobalResetStat { m_Type = "Night" },
        // Before anybody falls asleep, because phones wake everybody by day.
        new InstructionBeginNight { m_Time = Core.NightTime },
        new InstructionSetAllPlayersSleep { m_Sleep = true, m_Audience = ToAll },
        .. WithEach(living: true,
        [
            new InstructionRemoveBuffsWithBuffType { m_Entity = Script.Target, m_Type = "Day" },
            new Choose(
                new()
                {
                    If = [Belongs(Script.Target, Mafia)],
                    Then =
                    [
                        new InstructionSetPlayerSleep { m_Entity = Script.Target, m_Sleep = false, m_Audience = toTheMafia },
                        new InstructionSetCommunicationChannel { m_Entity = Script.Target, m_Channel = Mafia },
                    ],
                },
                new() { Then = [new InstructionSetEntityCommunications { m_Entity = Script.Target, m_Speaker = false, m_Microphone = false }] }),
        ]),
        new InstructionSetTimer { m_Time = Core.NightTime, m_State = "تا صبح", m_Tag = TimerTag.Turn },
        new WaitSeconds(Core.NightTime),
    ];

    // About the use that is being resolved.
    static readonly Getter<SceneObject?>
        aimedAt = Player(Script.Target.Variable<string>("Target-Id")), user = Player(Script.Target.Variable<string>("Self-Controller-Id"));

    static readonly InstructionList dawn =
    [
        new MatrixDuplicateAbilityFilter("Abilities", Core.Uses),
        new InstructionLoopListSelfAction(Core.Uses,
        [
            new Choose(
                // Checked first: under smoke an inquiry shows nothing, so it doesn't use up the shadow either.
                new() { If = [!new MatrixGlobalAbilityFilter("Nights", Core.Uses)] },
                new() { If = [!new MatrixBuffFilter("Buffs")], Then = [new InstructorRunTriggerAbilityAction(Script.Target, "Buff-Failed")] },
                new() { Then = [new InstructionListVariableInsertGameObject { m_List = Core.Counting, m_GameObject = Script.Target }] }),
        ]),
        new MatrixInteractionAbilityFilter("Abilities", Core.Counting),
        new InstructionLoopListSelfAction(Core.Counting,
        [
            new InstructionRunBeforeCallTriggerInstructionInBuffsEntity { m_Entity = aimedAt, m_Trigger = Script.Target },
            new InstructorRunTriggerAbilityAction(Script.Target, "Execute"),
            new InstructionCallImpactAbilityInEntityRunTimeBuffs { m_Entity = aimedAt, m_Trigger = Script.Target },
            new InstructionCallUseImpactAbilityInEntityRunTimeBuffs { m_Entity = user, m_Trigger = Script.Target },
        ]),
        .. WithEach(living: true, new InstructionOnNightPhaseCompleteBuff { m_Entity = Script.Target, m_Trigger = Script.Target }),
        .. WithEach(living: false,
        [
            new InstructionRemoveBuffsWithBuffType { m_Entity = Script.Target, m_Type = "Until-Dawn" },
            // The dead need no silence.
            When(new ConditionIsEntityDead { m_Entity = Script.Target }, new InstructionRemoveBuffsWithBuffType { m_Entity = Script.Target, m_Type = "Day" }),
            new InstructionSetCommunicationChannel { m_Entity = Script.Target, m_Channel = VoiceRoomDatas.ROOM_GLOBAL, m_Microphone = true },
        ]),
        new InstructionSetAllPlayersSleep { m_Sleep = false, m_Audience = ToAll },
        new InstructionBeginDay(),
        new Choose(
            new() { If = [!Core.Fallen.Count().IsMoreThan(0)], Then = [Says("Dawn-Quiet")] },
            new() { If = [Core.Fallen.Count().IsMoreThan(1)], Then = [Says("Dawn-Dead", Script.Text($"دیشب {NamesOf(Core.Fallen)} از میان ما رفتند."))] },
            new()
            {
                Then =
                [
                    .. Tells("Dawn-Dead", Script.Text($"دیشب {NamesOf(Core.Fallen)} از میان ما رفت."), (Core.Fallen.First<string>(), "دیشب از میان ما رفتی.")),
                ],
            }),
        .. WithEach(living: true, When(
            new ConditionEntityHasBuff { m_Entity = Script.Target, m_Buff = Silence.Silenced },
            Says("Dawn-Silenced", to: new GetSingleString(new GetStringGetControllerIdFromEntity(Script.Target))))),
        new WaitSeconds(new Paced(6)),
        .. endOfRound,
    ];

    /// <summary>Scores of a whole group are added only now, as they would reveal its members.</summary>
    static readonly InstructionList over =
    [
        new InstructionAddScoreToBelongsWhoNotOnList
        {
            m_Belongs = new GetGameObjectGetBelongs("Group", Mafia), m_List = Core.Exposed, m_AbilityId = "Ability-Hide", m_ScoreId = "Hidden",
            m_ScoreValueSuccess = 3, m_ScoreValueFailed = -3, m_LimitScore = 3,
        },
        new InstructionAddScoreToAudienceOfBelongs
        {
            m_Belogs = new GetGameObjectGetBelongs("Group", Core.Winner), m_AbilityId = "Ability-Win", m_ScoreId = "Winner", m_ScoreValue = 10,
            m_LimitScore = 10,
        },
        new InstructionSyncAllPlayerHyBirdDataToPlayers(),
        .. WithEach(living: false, new InstructionSetEntityCommunications { m_Entity = Script.Target, m_Speaker = true, m_Microphone = true }),
    ];
}
