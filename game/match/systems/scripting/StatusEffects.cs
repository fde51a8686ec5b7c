namespace Tarnwick.Match.Systems;

// Effects set by scripts have no owner, and end when their time is over.

/// <summary>Marks every living player, visible to all.</summary>
public sealed class InstructionAddStatusEffectsToAllPlayers : Instruction
{
    public required Getter<string> m_StatusTag { get; init; }
    public override string Title => "Add Status Effect To All Players";

    protected override void Run(ScriptArgs args)
    {
        foreach (var player in Roster.All(alive: true))
            player.Entity.FindWorker<WorkerStatusEffect>()?
                .AddStatusEffect(new("", m_StatusTag.Get(args), StatusEffectsData.GROUP_TYPE_ENDTIMER), SyncInfo.Everybody);
    }
}

/// <summary>Marks one player for some seconds.</summary>
public sealed class InstructionAddStatusEffectToEntity : EntityInstruction<WorkerStatusEffect>
{
    public required Getter<string> m_StatusTag { get; init; }
    public required Getter<double> m_Duration { get; init; }
    public required Getter<List<string>> m_Audiences { get; init; }
    public override string Title => $"Add Status Effect: {m_Entity}";

    protected override void Run(WorkerStatusEffect effects, ScriptArgs args) => effects.AddDurableStatusEffect(
        new("", m_StatusTag.Get(args), (float)m_Duration.Get(args), StatusEffectsData.GROUP_TYPE_ENDTIMER), SyncInfo.Only(m_Audiences.Ids(args)));
}

/// <summary>Removes a mark from all players, with the dead.</summary>
public sealed class InstructionRemoveStatusEffectFromAllPlayers : Instruction
{
    public required Getter<string> m_StatusTag { get; init; }
    public override string Title => "Remove Status Effect To All Players";

    protected override void Run(ScriptArgs args)
    {
        foreach (var player in Roster.All(alive: false))
            player.Entity.FindWorker<WorkerStatusEffect>()?.RemoveAllStatusEffectByName(m_StatusTag.Get(args));
    }
}

/// <summary>Removes a mark from one player. Tells the audience, or without one those who knew of it.</summary>
public sealed class InstructionRemoveStatusEffectFromPlayer : EntityInstruction<WorkerStatusEffect>
{
    public required Getter<string> m_StatusTag { get; init; }
    public Getter<List<string>> m_Audiences { get; init; } = new List<string>();
    public override string Title => $"Remove Status Effect: {m_Entity}";

    protected override void Run(WorkerStatusEffect effects, ScriptArgs args)
    {
        effects.RemoveStatusEffect(new("", m_StatusTag.Get(args), ""), m_Audiences.Ids(args));
        effects.RemoveAllStatusEffectByName(m_StatusTag.Get(args));
    }
}
