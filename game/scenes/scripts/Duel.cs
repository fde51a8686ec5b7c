using static Tarnwick.Scenes.Scripts.MatchWords;

namespace Tarnwick.Scenes.Scripts;

/// <summary>
/// Once a match, each player can challenge another to a duel during the speeches. If it is accepted, both have to defend themselves today. If not, the other
/// player is asked for his vote: if he agrees, he votes with the challenger for the rest of the day.
/// </summary>
static class Duel
{
    /// <summary>Key in a player's data for the one who votes with him.</summary>
    const string Follower = "Follower";

    static readonly Stat duelStat = new() { Name = "Duel" };
    static readonly Getter<string> owner = new GetStringGetControllerIdFromEntity(Script.Self), targetId = Script.Target.Variable<string>("Target-Id");

    static readonly ConditionList canCall =
    [
        new ConditionIsStateEqualTo("Talk"), Core.NightCount.IsMoreThan(0), Plays(owner),
        new GetGameObjectGetStatValueFromEntity(Script.Self, duelStat.Name).IsMoreThan(0),
    ];

    public static readonly Template<Ability> Ability = new("Ability-Duel", static () => new()
    {
        Components =
        [
            new LocalNameVariables(),
            new Ability
            {
                type = "Day", displayName = "دوئل", icon = "icons/dagger", point = "Primary", primaryStat = duelStat,
                targetSelection = new() { castLivingOnes = true },
                OnEnquipInstructions = [new InstructorAddStatEntity { m_Entity = Script.Self, Stat = duelStat, m_Audience = new GetSingleString(owner) }],
                conditionsInvisibility = [new ConditionIsStateEqualTo("Talk")], enablingCondition = canCall, conditionUse = canCall,
                trigger = new("Use", static () => new() { Components = [new LocalNameVariables()] }),
                triggerBranch =
                [
                    new InstructorDecreaseValueStatEntity { m_Entity = Script.Self, m_StatId = duelStat.Name, m_From = 1 },
                    new InstructionSendRequestDual
                    {
                        m_Entity = Player(owner), m_AcceptorId = targetId, m_Audience = new GetSingleString(targetId),
                        m_Text = Script.Text($"{NameOf(owner)} تو را به دوئل خوانده است. بپذیری، هر دو امروز از خودتان دفاع می‌کنید؛ نپذیری، از تو می‌خواهد مثل او رأی بدهی."),
                    },
                    new InstructionDestroyByDelay(Script.Target, 0),
                ],
            },
        ],
    });

    // The challenger is self, the one who answers is the target.

    static readonly Getter<string> caller = new GetStringGetControllerIdFromEntity(Script.Self), called = new GetStringGetControllerIdFromEntity(Script.Target);

    public static readonly BranchList Accepted =
    [
        new()
        {
            If = [new ConditionIsStateEqualTo("Talk"), Plays(caller)],
            Then =
            [
                new InstructionInsertStringToVariableList { m_List = Core.Duellists, m_String = caller },
                new InstructionInsertStringToVariableList { m_List = Core.Duellists, m_String = called },
                .. Tells("Duel-Accepted", Script.Text($"{NameOf(called)} دوئل با {NameOf(caller)} را پذیرفت. هر دو امروز از خودشان دفاع می‌کنند."),
                    (caller, Script.Text($"{NameOf(called)} دوئل با تو را پذیرفت. هر دو امروز از خودتان دفاع می‌کنید.")),
                    (called, Script.Text($"دوئل با {NameOf(caller)} را پذیرفتی. هر دو امروز از خودتان دفاع می‌کنید."))),
            ],
        },
    ];

    public static readonly BranchList Rejected =
    [
        new()
        {
            If = [new ConditionIsStateEqualTo("Talk")],
            Then =
            [
                .. Tells("Duel-Refused", Script.Text($"{NameOf(called)} دوئل با {NameOf(caller)} را نپذیرفت."),
                    (caller, Script.Text($"{NameOf(called)} دوئل با تو را نپذیرفت.")), (called, Script.Text($"دوئل با {NameOf(caller)} را نپذیرفتی."))),
                new InstructionSendPlayerVoteRequest { m_Entity = Script.Self, m_AcceptorId = called,
                    m_Audiences = new GetStringListByPropertyGetStringElements(caller, called) },
            ],
        },
    ];

    public static readonly BranchList VoteGiven =
        [new() { Then = [new InstructionAddStringVariableToEntity { m_Entity = Script.Self, m_Key = Follower, m_Value = called }] }];

    static readonly Getter<string> follower = new GetStringGetEntityStringVariable(Script.Self, Follower);

    /// <summary>Runs when a player, who is self, has voted: his follower votes for the same candidate, unless he is dead or has left for good.</summary>
    public static readonly InstructionList VotesWithHim =
    [
        When(Plays(follower), new InstructionAddVoteToPlayer { m_TargetId = called, m_VoterId = follower }),
    ];

    /// <summary>Runs when a player, who is self, has withdrawn his vote: his follower does the same.</summary>
    public static readonly InstructionList WithdrawsWithHim = [new InstructionWithdrawVote { m_VoterId = follower }];

    /// <summary>Ends all duels and promised votes of the day.</summary>
    public static readonly InstructionList Over =
    [
        Core.Duellists.Clear(),
        .. WithEach(living: false, new InstructionAddStringVariableToEntity { m_Entity = Script.Target, m_Key = Follower, m_Value = "" }),
    ];
}
