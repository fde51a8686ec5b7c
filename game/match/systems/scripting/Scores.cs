namespace Tarnwick.Match.Systems;

/// <summary>Adds a score that a player has earned with an ability, up to that ability's limit.</summary>
public sealed class InstructionAddScoreToEntity : EntityInstruction<WorkerHyBirdScore>
{
    public required Getter<string> m_ScoreId { get; init; }
    public required Getter<string> m_AbilityId { get; init; }
    public required Getter<double> m_ScoreValue { get; init; }
    public required Getter<double> m_LimitScore { get; init; }

    /// <summary>Players who are told. None by default: points earned at night would give a role away.</summary>
    public Getter<List<string>> m_AudienceIds { get; init; } = new List<string>();

    protected override void Run(WorkerHyBirdScore scores, ScriptArgs args) =>
        AddScore(scores, m_ScoreId.Get(args), m_ScoreValue.Get(args), m_AbilityId.Get(args), m_LimitScore.Get(args), m_AudienceIds.Ids(args));

    internal static void AddScore(WorkerHyBirdScore? scores, string id, double value, string ability, double limit, string[] audience)
    {
        if (id is { Length: > 0 } && !double.IsNaN(value)) scores?.Add(new(id, (float)value, ability, audience), (float)limit);
    }
}

/// <summary>Adds the same score for everybody in a circle, with the dead. Each is told his own.</summary>
public sealed class InstructionAddScoreToAudienceOfBelongs : Instruction
{
    public required Getter<SceneObject?> m_Belogs { get; init; }
    public required Getter<string> m_ScoreId { get; init; }
    public required Getter<string> m_AbilityId { get; init; }
    public required Getter<double> m_ScoreValue { get; init; }
    public required Getter<double> m_LimitScore { get; init; }

    protected override void Run(ScriptArgs args)
    {
        foreach (var id in m_Belogs.List().Texts(args))
            InstructionAddScoreToEntity.AddScore(Roster.Find(id)?.Entity.FindWorker<WorkerHyBirdScore>(),
                m_ScoreId.Get(args), m_ScoreValue.Get(args), m_AbilityId.Get(args), m_LimitScore.Get(args), [id]);
    }
}

/// <summary>Adds one score for those living members of a circle who are in a list, and another for the rest.</summary>
public sealed class InstructionAddScoreToBelongsWhoNotOnList : Instruction
{
    public required Getter<SceneObject?> m_Belongs { get; init; }
    public required Getter<ListVariables?> m_List { get; init; }
    public required Getter<string> m_ScoreId { get; init; }
    public required Getter<string> m_AbilityId { get; init; }
    public required Getter<double> m_ScoreValueSuccess { get; init; }
    public required Getter<double> m_ScoreValueFailed { get; init; }
    public required Getter<double> m_LimitScore { get; init; }

    protected override void Run(ScriptArgs args)
    {
        var listed = m_List.Texts(args);
        foreach (var id in m_Belongs.List().Texts(args))
            if (Roster.Find(id)?.Entity is { } player && player.FindWorker<WorkerDie>() is { IsDead: false })
                InstructionAddScoreToEntity.AddScore(player.FindWorker<WorkerHyBirdScore>(), m_ScoreId.Get(args),
                    (listed.Contains(id) ? m_ScoreValueFailed : m_ScoreValueSuccess).Get(args), m_AbilityId.Get(args), m_LimitScore.Get(args), [id]);
    }
}
