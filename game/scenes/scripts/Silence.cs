using static Tarnwick.Scenes.Scripts.NightPower;

namespace Tarnwick.Scenes.Scripts;

/// <summary>Keeps a player from speaking in tomorrow's round. He can still defend himself.</summary>
static class Silence
{
    static readonly Condition isHeard = !new ConditionIsStateEqualTo("Talk");

    public static readonly Template<Buff> Silenced = new("Buff-Silenced", static () => new()
    {
        Components =
        [
            new LocalNameVariables(),
            new Buff
            {
                Type = "Day", VisualType = "Silenced", Point = "Primary", m_Icon = "icons/microphone-off", m_MicOnCondition = [isHeard],
                m_OnTurnedSpeak = [isHeard],
            },
        ],
    });

    public static readonly Template<Ability> Ability = new NightPower
    {
        Id = "Ability-Silence", DisplayName = "بستن زبان", Icon = "icons/microphone-off", Point = "Second",
        Targets = new() { castLivingOnes = true, IgnoreTeam = true },
        Execute =
        [
            new InstructionAddBuffToEntity { m_Entity = Target, m_Buff = Silenced, m_Audience = new GetStringListAllPlayers() },
            Earns("Ability-Silence", "Silenced", 1, 3),
        ],
    }.Build();
}
