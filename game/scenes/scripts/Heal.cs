using static Tarnwick.Scenes.Scripts.NightPower;

namespace Tarnwick.Scenes.Scripts;

/// <summary>The doctor undoes a shot at the same player. Himself he can only save now and then.</summary>
static class Heal
{
    public static readonly Stat SelfSave = new()
    {
        Name = "Self-Save", max = new GetNumberAdaptiveSelfSaveFormula(), initializeValue = new GetNumberAdaptiveSelfSaveFormula(),
    };

    static readonly Getter<SceneObject?> owner = Script.Target.Variable<SceneObject?>("Entity");

    public static readonly Template<Ability> Ability = new NightPower
    {
        Id = "Ability-Heal", DisplayName = "درمان", Icon = "icons/heart",
        Targets = new() { castLivingOnes = true, castSelf = new GetGameObjectGetStatValueFromEntity(owner, SelfSave.Name).IsMoreThan(0).AsValue() },
        Gives = [SelfSave],
        OnUse =
        [
            new InstructionCheckConditionSelfAction
            {
                m_Conditions = [Script.Target.Variable<string>("Target-Id").Is(new GetStringGetControllerIdFromEntity(Script.Self))],
                m_Actions = [new InstructorDecreaseValueStatEntity { m_Entity = Script.Self, m_StatId = SelfSave.Name, m_From = 1 }],
            },
        ],
        InteractionSuccess = [Earns("Ability-Heal", "Saved", 4, 8)],
    }.Build();
}
