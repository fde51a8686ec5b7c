/*
 * Plays a short match whose state machine, built by Day, runs scripts: Gathering, Talk, Vote, then
 * Verdict or Broken, and Over. The states pass data through the object that Core builds, using its
 * Speakers list and the variables Speaker, Last and Turn, which the static getters and setters
 * reach. The constructor places that object on the server, lets four phones join and records
 * broadcasts that the first phone receives. The tests then move the clock and compare those
 * records with the server's answers.
 */
using static Tarnwick.Match.Systems.ScriptedWay;

namespace Tarnwick.Tests.Match.Scripting;

/// <summary>A match whose states are scripts: a day of speaking and voting on real phones, and its result.</summary>
public class ScriptedDayTests
{
    static readonly Getter<SceneObject?> core = new GetGameObjectGetCoreVariables();
    /// <summary>
    /// Getters hold a path, not a value: they are made before the core object exists and look it up
    /// when read.
    /// </summary>
    static readonly Getter<ListVariables?> speakers = core.Child("Speakers").List();
    static readonly Setter<string> speaker = core.Variable<string>("Speaker"), last = core.Variable<string>("Last");
    static readonly Setter<double> turn = core.Variable<double>("Turn");
    /// <summary>
    /// Follows the list's current order: the first speaker during Talk, but the player with most
    /// votes once Vote has sorted the list.
    /// </summary>
    static readonly Getter<string> accused = new FirstOf(speakers);

    sealed class FirstOf(Getter<ListVariables?> list) : Getter<string>
    {
        protected override string Read(ScriptArgs args) => list.First<string>().Get(args);
    }

    /// <summary>
    /// The tag is how core finds this object, and the child's name must match core.Child above.
    /// Without a true Is-Played, Gathering would lead straight to Over.
    /// </summary>
    static SceneObject Core() => new("Core")
    {
        Components = [new TagGameObject { Tag = GetGameObjectGetCoreVariables.Tag }, new LocalNameVariables { Values = { ["Is-Played"] = true } }],
        Children = [new("Speakers") { Components = [new LocalListVariables()] }],
    };

    /// <summary>
    /// Two votes among four players satisfy this in the first test; without votes from the phones
    /// it is false and Vote leads to Broken.
    /// </summary>
    static readonly Condition isVotedOut = new ConditionCheckPlayerVoteCount
    {
        m_Entity = new GetGameObjectFindPlayerObjectByUniqId(accused), m_SpeakTag = "Vote", m_DefenceTag = "Defence",
        m_PlayersCount = new GetIntegerGetPlayersCount(), m_DefenceVotePercentage = 0.5, m_ExitPercentage = 1,
    };

    static readonly Condition isPlayed = Script.Self.Variable<bool>("Is-Played").Is(true);

    /// <summary>
    /// Turn rises before the next player is set, so with four speakers the passes see 1, 2, 3 and
    /// 4. Setting it to 0 first matters because Talk leaves it at 4 and Vote uses the same
    /// variable.
    /// </summary>
    static InstructionList EachInTurn(params Instruction[] instructions) =>
    [
        turn.Becomes(0),
        new InstructionLoopListSelfAction(speakers,
            [turn.Becomes(turn.Plus(1)), new InstructionSetNextPlayer { m_QueuedPlayer = speakers, m_Turn = turn, m_SetNextPlayer = speaker }, .. instructions]),
    ];

    /// <summary>
    /// Makes a new machine per call. Where a state has two exits, If and Unless share one
    /// condition, so that one of them applies whatever its result.
    /// </summary>
    static BaseDynamicStateMachine Day() => new()
    {
        States =
        [
            new ScriptedState { Name = "Gathering", Instructions = [new WaitSeconds(10)], NextStates = [If("Talk", isPlayed), Unless("Over", isPlayed)] },
            new ScriptedState
            {
                Name = "Talk",
                Instructions =
                [
                    new InstructionCollectPlayers { m_List = speakers },
                    new InstructionSortPlayersByNumber { m_PlayersList = speakers, m_TalkingHeadAlgorithm = 1, m_NightCount = 2, m_SetLastTalkingHead = last },
                    new InstructionStartSpeakingTurn { m_FirstId = speakers.First<string>(), m_SecondId = speakers.At<string>(1), m_Ids = speakers },
                    .. EachInTurn(
                        new InstructionGivePlayerTurnToSpeak { m_ControllerId = speaker, m_Time = 3, m_Text = "صحبت می کند" },
                        new InstructionEndPlayerTurnSpeak { m_ControllerId = speaker }),
                    new InstructionEndSpeakingTurn(),
                ],
                NextStates = [new("Vote")],
            },
            new ScriptedState
            {
                Name = "Vote",
                Instructions =
                [
                    new InstructionStartVoting { m_PlayerIds = speakers },
                    .. EachInTurn(
                        new InstructionAddVoteToTargetVote { m_TargetId = "nobody" },
                        new InstructionGivePlayerTurnToVote { m_ControllerId = speaker, m_Time = 4 }),
                    new InstructionEndVoting(),
                    new InstructionSortListIdByVote { m_Ids = speakers },
                ],
                NextStates = [If("Verdict", isVotedOut), Unless("Broken", isVotedOut)],
            },
            new ScriptedState { Name = "Broken", Instructions = [new InstructionStartVoting { m_PlayerIds = speakers, m_VoteTag = "Third" }, turn.Becomes(99)],
                NextStates = [new("Over")] },
            new ScriptedState
            {
                Name = "Verdict",
                Instructions = [new InstructionKillPlayer { m_Entity = new GetGameObjectFindPlayerObjectByUniqId(accused) }],
                NextStates = [new("Over")],
            },
            new ScriptedState { Name = "Over", Instructions = [] },
        ],
    };

    readonly List<string> states = [], spoke = [], finished = [];
    readonly Table table = new(4, scenario: Day());

    public ScriptedDayTests()
    {
        table.Server.Do(() => table.Server.Scenes.Kept.Add(Core()));
        table.JoinAll();
        // By the time JoinAll returns, Gathering is already under way, so the recorded states
        // begin with Talk.
        table.Phones[0].Process.Do(() =>
        {
            MasterBroadcast.SubscripBroadcast(states, (StateMachineChangeStateEvent e) => states.Add(e.CurrentStateName));
            MasterBroadcast.SubscripBroadcast(spoke, (TurnSpeakPlayerStartEvent e) => spoke.Add(e.ControllerId));
            MasterBroadcast.SubscripBroadcast(finished, (TurnSpeakPlayerEndEvent e) => finished.Add(e.ControllerId));
        });
    }

    string CoreText(string name)
    {
        var text = "";
        table.Server.Do(() => text = core.Variable<string>(name).Get(new()));
        return text;
    }

    [Fact]
    public void AScriptedDaySendsOutThePlayerWithMostVotes()
    {
        string[] ids = [.. table.Ask(new MasterJobGetAllPlayers(true)).Players.OrderBy(static player => player.Entity.PlayerNumber())
            .Select(static player => player.ConnectionId)];
        Assert.True(table.Clock.Until(() => CoreText("State") == "Vote", 60));
        Assert.Equal(ids, spoke);
        Assert.Equal(ids[^1], CoreText("Last"));
        // Talk left Speaker at the fourth player, so this waits for the third voting turn.
        Assert.True(table.Clock.Until(() => CoreText("Speaker") == ids[2], 60));
        table.Clock.Run(0.5);
        // The command carries the voter's own entity and no target. The vote counts for the player
        // whose turn it is, so it must arrive within that turn's 4 seconds.
        foreach (var voter in table.Phones.Where(phone => phone.Id != ids[2]).Take(2))
            voter.Send(CommandNames.PlayerAddVote, new CustomDynamicData("EntityId", table.Ask(new MasterJobGetPlayer(voter.Id)).Player!.EntityId));

        Assert.True(table.Clock.Until(() => states.Contains("Over"), 60));

        Assert.Empty(Day().Faults().Concat(Day().States.SelectMany(static state => state.Faults())));
        Assert.Equal(["Talk", "Vote", "Verdict", "Over"], states);
        Assert.True(table.Ask(new MasterJobIsPlayerDead(ids[2])).IsDead);
        Assert.Equal(3, table.Ask(new MasterJobGetAllPlayers(false)).Players.Length);
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void AKickedSpeakersTurnEndsOnAllPhones()
    {
        Assert.True(table.Clock.Until(() => spoke.Count == 2, 60));
        var kicked = spoke[1];

        table.Ask(new MasterJobForceLeaveOnePlayer(kicked, LeaveReasons.Moderator));

        // Waiting stops as the third turn starts, so finished holds the first speaker and the
        // kicked one, whose end must be announced although the player has left.
        Assert.True(table.Clock.Until(() => spoke.Count == 3, 10));
        Assert.Equal(spoke[..2], finished);
    }

    [Fact]
    public void AScriptErrorIsLoggedWithItsStateAndTheMatchGoesOn()
    {
        // No phone votes, so Vote leads to Broken, whose voting fails, and the machine must still
        // go on to Over. The times set in Day add up to 10 + 4 × 3 + 4 × 4 = 38 seconds, within
        // the limit of 90.
        Assert.True(table.Clock.Until(() => states.Contains("Over"), 90));

        Assert.Equal(["Talk", "Vote", "Broken", "Over"], states);
        Assert.Contains(table.Errors, static error => error.StartsWith("server: Actions on Broken: \"Start Voting\" failed"));
    }
}
