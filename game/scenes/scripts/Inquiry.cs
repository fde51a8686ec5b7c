using static Tarnwick.Scenes.Scripts.NightPower;

namespace Tarnwick.Scenes.Scripts;

/// <summary>The detective learns whether a player belongs to the Mafia. He can ask only once about each.</summary>
static class Inquiry
{
    /// <summary>Makes the first inquiry about its owner come back clean, and is used up by it.</summary>
    public static readonly Template<Buff> Shadow = new("Buff-Shadow", static () => new()
    {
        Components = [new LocalNameVariables(), new Buff { VisualType = "Mark", Point = "Secondary", m_Icon = "icons/eye-off" }],
    });

    public static readonly Template<Ability> Ability = new NightPower
    {
        Id = "Ability-Inquiry", DisplayName = "استعلام", Icon = "icons/search",
        Targets = new() { castLivingOnes = true },
        OnUse =
        [
            new InstructionAbilityAddIdToIgnoreListWithRelated
            {
                m_Entity = UsersRole, m_Ability = Script.Self.Variable<SceneObject?>("Ability"), m_Id = TargetId,
            },
        ],
        Execute =
        [
            new Choose(
                new()
                {
                    If = [new ConditionEntityExistBelongs { m_Entity = Target, m_BelongsId = "Group", m_BelongsName = "Mafia" }],
                    Then =
                    [
                        TellsUser("Inquiry-Mafia"), Earns("Ability-Inquiry", "Found", 3, 6),
                        new InstructionInsertStringToVariableList { m_List = Core.Exposed, m_String = TargetId },
                    ],
                },
                new() { Then = [TellsUser("Inquiry-Clean")] }),
        ],
        BuffFailed = [TellsUser("Inquiry-Clean"), new InstructorRemoveBuffToEntity { m_Entity = Target, m_Buff = Shadow }],
        GlobalFailed = [TellsUser("Inquiry-Smoke")],
    }.Build();
}
