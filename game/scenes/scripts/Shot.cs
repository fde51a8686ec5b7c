using static Tarnwick.Scenes.Scripts.NightPower;

namespace Tarnwick.Scenes.Scripts;

/// <summary>The Mafia kills a player. Even if several of its members shoot, only one shot counts.</summary>
static class Shot
{
    public static readonly Template<Ability> Ability = new NightPower
    {
        Id = "Ability-Shot", DisplayName = "شلیک", Icon = "icons/gun",
        Targets = new() { castLivingOnes = true, IgnoreTeam = true },
        Execute =
        [
            new InstructionKillPlayer { m_Entity = Target },
            new InstructionCheckConditionSelfAction
            {
                m_Conditions = [new ConditionIsEntityDead { m_Entity = Target }],
                m_Actions = [Earns("Ability-Shot", "Killed", 3, 9)],
            },
        ],
    }.Build();
}
