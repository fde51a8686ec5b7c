namespace Tarnwick.Scenes.Scripts;

/// <summary>An extra rule: each morning the table may ask how many of each side have left the game.</summary>
static class StatusQuery
{
    const string Active = "Active-StateMachine";

    static readonly Setter<bool> active = Script.Self.Variable<bool>(Active);

    public static readonly Template<Addon> Addon = new("Status-Query", static () => new()
    {
        Components =
        [
            // Phones must not run it too.
            new LocalNameVariables { Values = { [NetworkVariables.IgnoreParameters] = new List<string> { Active } } },
            new LocalListVariables(),
            new Addon
            {
                InitAudience =
                [
                    new InstructionCollectAllPlayers { m_List = Script.Self.List() },
                    new InstructionListVariableInsertGameObject { m_List = Core.Addons, m_GameObject = Script.Self },
                ],
            },
            new Trigger
            {
                Event = new OnReferencedLocalNameVariableChanged(Script.Self.Names(), Active),
                Instructions = [new InstructionCheckConditionSelfAction { m_Conditions = [active.Is(true)], m_Actions = Ask }],
            },
        ],
    });

    static InstructionList Ask =>
    [
        // There is nothing to ask before anybody has left.
        new InstructionCheckConditionSelfAction { m_Conditions = [Gone("Citizen").Plus(Gone("Mafia")).Plus(Gone("Independent")).IsMoreThan(0)], m_Actions = vote },
        active.Becomes(false),
    ];

    static readonly InstructionList vote =
    [
        new InstructionStartStatusQuery(),
        new InstructionSetTimer { m_Time = 12, m_State = "استعلام وضعیت", m_Tag = TimerTag.Turn },
        new WaitSeconds(12),
        new InstructionEndStatusQuery
        {
            m_PlayerCount = new GetIntegerGetPlayersCount(),
            m_CitizenBelongs = Side("Citizen"), m_MafiaBelongs = Side("Mafia"), m_IndepententBelongs = Side("Independent"),
        },
    ];

    static Getter<SceneObject?> Side(string name) => new GetGameObjectGetBelongs("Group", name);
    static Getter<double> Gone(string side) => Side(side).Variable<double>("DeadCount");
}
