using static Tarnwick.Scenes.Scripts.MatchWords;

namespace Tarnwick.Scenes.Scripts;

/// <summary>An add-on: on a morning after a player was lost, the others may ask how many of each side have left the game.</summary>
static class StatusQuery
{
    const string Active = "Active-StateMachine";

    static readonly Setter<bool> active = Script.Self.Variable<bool>(Active);

    /// <summary>Number of living players at the last chance to ask.</summary>
    static readonly Setter<double> known = Script.Self.Variable<double>("Living");
    static readonly Getter<double> living = new GetIntegerGetPlayersCount();

    public static readonly Template<Addon> Addon = new("Status-Query", static () => new()
    {
        Components =
        [
            // Not mirrored, or phones would run the query too.
            new LocalNameVariables { Values = { [NetworkVariables.IgnoreParameters] = new List<string> { Active } } },
            new LocalListVariables(),
            new Addon
            {
                InitAudience =
                [
                    new InstructionCollectAllPlayers { m_List = Script.Self.List() },
                    known.Becomes(living),
                ],
            },
            new Trigger
            {
                Event = new OnReferencedLocalNameVariableChanged(Script.Self.Names(), Active),
                Instructions =
                [
                    new InstructionCheckConditionSelfAction { m_Conditions = [active.Is(true), known.IsMoreThan(living)], m_Actions = Ask },
                    known.Becomes(living),
                    active.Becomes(false),
                ],
            },
        ],
    });

    static InstructionList Ask =>
    [
        Status(GameStatusTag.StatusRequest, "درخواست استعلام وضعیت بازی"),
        new InstructionStartStatusQuery(),
        new InstructionSetTimer { m_Time = new Paced(15), m_State = "تا پایان استعلام", m_Tag = TimerTag.Turn },
        new WaitSeconds(new Paced(15)),
        new InstructionEndStatusQuery
        {
            m_PlayerCount = living,
            m_CitizenBelongs = Side("Citizen"), m_MafiaBelongs = Side("Mafia"), m_IndepententBelongs = Side("Independent"),
        },
        Status(GameStatusTag.Speaking, "نوبت گفت‌وگو"),
    ];

    static Getter<SceneObject?> Side(string name) => new GetGameObjectGetBelongs("Group", name);
}
