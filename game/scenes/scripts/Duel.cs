using static Tarnwick.Scenes.Scripts.MatchWords;

namespace Tarnwick.Scenes.Scripts;

/// <summary>
/// Once a match anybody may call another to a duel while the table speaks. If he accepts, both have to defend themselves today. If he refuses,
/// he is asked for his vote instead: whoever gives it away raises his hand with the caller.
/// </summary>
static class Duel
{
    /// <summary>Whose hand goes up with a player's own, kept with the player.</summary>
    const string Follower = "Follower";

    static readonly Stat courage = new() { Name = "Duel" };
    static readonly Getter<string> owner = new GetStringGetControllerIdFromEntity(Script.Self), targetId = Script.Target.Variable<string>("Target-Id");

    static readonly ConditionList canCall =
    [
        new ConditionIsStateEqualTo("Talk"), Core.NightCount.IsMoreThan(0), new ConditionIsAliveExistEntity { m_Entity = Player(owner) },
        new GetGameObjectGetStatValueFromEntity(Script.Self, courage.Name).IsMoreThan(0),
    ];

    public static readonly Template<Ability> Ability = new("Ability-Duel", static () => new()
    {
        Components =
        [
            new LocalNameVariables(),
            new Ability
            {
                type = "Day", displayName = "دوئل", icon = "icons/dagger", point = "Primary", primaryStat = courage,
                targetSelection = new() { castLivingOnes = true },
                OnEnquipInstructions = [new InstructorAddStatEntity { m_Entity = Script.Self, Stat = courage, m_Audience = new GetSingleString(owner) }],
                conditionsInvisibility = [new ConditionIsStateEqualTo("Talk")], enablingCondition = canCall, conditionUse = canCall,
                trigger = new("Use", static () => new() { Components = [new LocalNameVariables()] }),
                triggerBranch =
                [
                    new InstructorDecreaseValueStatEntity { m_Entity = Script.Self, m_StatId = courage.Name, m_From = 1 },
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

    // Whoever has called is self, whoever answers the target.

    static readonly Getter<string> caller = new GetStringGetControllerIdFromEntity(Script.Self), called = new GetStringGetControllerIdFromEntity(Script.Target);

    public static readonly BranchList Accepted =
    [
        new()
        {
            If = [new ConditionIsStateEqualTo("Talk")],
            Then =
            [
                new InstructionInsertStringToVariableList { m_List = Core.Duellists, m_String = caller },
                new InstructionInsertStringToVariableList { m_List = Core.Duellists, m_String = called },
                Says("Duel-Accepted", Script.Text($"{NameOf(called)} دوئل با {NameOf(caller)} را پذیرفت. هر دو امروز از خودشان دفاع می‌کنند.")),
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
                Says("Duel-Refused", Script.Text($"{NameOf(called)} دوئل با {NameOf(caller)} را نپذیرفت.")),
                new InstructionSendPlayerVoteRequest { m_Entity = Script.Self, m_AcceptorId = called, m_Audiences = new GetStringListByPropertyGetStringElements(caller, called) },
            ],
        },
    ];

    public static readonly BranchList VoteGiven =
        [new() { Then = [new InstructionAddStringVariableToEntity { m_Entity = Script.Self, m_Key = Follower, m_Value = called }] }];

    /// <summary>Somebody has voted, who is self: his follower votes for the same one.</summary>
    public static readonly InstructionList VotesWithHim =
        [new InstructionAddVoteToPlayer { m_TargetId = called, m_VoterId = new GetStringGetEntityStringVariable(Script.Self, Follower) }];

    /// <summary>A day later nobody is bound by anything.</summary>
    public static readonly InstructionList Over =
    [
        Core.Duellists.Clear(),
        .. WithEach(living: false, new InstructionAddStringVariableToEntity { m_Entity = Script.Target, m_Key = Follower, m_Value = "" }),
    ];
}
