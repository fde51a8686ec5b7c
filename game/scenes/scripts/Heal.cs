using static Tarnwick.Scenes.Scripts.NightPower;

namespace Tarnwick.Scenes.Scripts;

/// <summary>The doctor saves a player from a shot. Himself he can save only a few times.</summary>
static class Heal
{
    static readonly Stat selfSave = new()
    {
        Name = "Self-Save", max = new GetNumberAdaptiveSelfSaveFormula(), initializeValue = new GetNumberAdaptiveSelfSaveFormula(),
    };

    static readonly Getter<SceneObject?> owner = Script.Target.Variable<SceneObject?>("Entity");

    public static readonly Template<Ability> Ability = new NightPower
    {
        Id = "Ability-Heal", DisplayName = "نجات", Icon = "icons/heart",
        Targets = new() { castLivingOnes = true, castSelf = new GetGameObjectGetStatValueFromEntity(owner, selfSave.Name).IsMoreThan(0).AsValue() },
        Gives = [selfSave],
        OnUse =
        [
            new InstructionCheckConditionSelfAction
            {
                m_Conditions = [TargetId.Is(UserId)],
                m_Actions = [new InstructorDecreaseValueStatEntity { m_Entity = UsersRole, m_StatId = selfSave.Name, m_From = 1 }],
            },
        ],
        InteractionSuccess = [Earns("Ability-Heal", "Saved", 4, 8)],
    }.Build();
}
