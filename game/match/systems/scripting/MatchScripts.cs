namespace Tarnwick.Match.Systems;

/// <summary>What the scripts of a match are made of, the same on the server and on every phone. Without it no match has any.</summary>
public sealed record MatchScripts
{
    /// <summary>The course of the match, made anew for each; none if that isn't a script.</summary>
    public Func<BaseDynamicStateMachine>? Course { get; init; }

    /// <summary>Objects that stand in the scene, such as the one with the core variables.</summary>
    public IReadOnlyList<Template> Objects { get; init; } = [];

    /// <summary>The stats that no ability brings along.</summary>
    public IReadOnlyList<Stat> Stats { get; init; } = [];
    public IReadOnlyList<Template<Buff>> Buffs { get; init; } = [];
    public IReadOnlyList<Template<Ability>> Abilities { get; init; } = [];
    public IReadOnlyList<Template<Addon>> Addons { get; init; } = [];

    /// <summary>The circles to which players can belong.</summary>
    public IReadOnlyDictionary<BelongsCreateInfo, Template> Belongs { get; init; } = new Dictionary<BelongsCreateInfo, Template>();

    /// <summary>The tables by which uses of abilities are weighed.</summary>
    public IReadOnlyList<WeighingTable> Tables { get; init; } = [];

    // What follows when players do something by day.

    /// <summary>Somebody was given a vote: the voter is self, the one for whom he votes the target.</summary>
    public InstructionList VoterAdded { get; init; } = [];

    /// <summary>Somebody may speak after the speaker: he is the target.</summary>
    public InstructionList Challenge { get; init; } = [];

    // Whoever asked is self, whoever answered the target.

    public BranchList PlayerVoteRequestAccepted { get; init; } = [];
    public BranchList PlayerChallengeAccepted { get; init; } = [];
    public BranchList PlayerDualAccepted { get; init; } = [];
    public BranchList PlayerDualRejected { get; init; } = [];

    /// <summary>All stats, with those that abilities give to whoever gets them.</summary>
    public IReadOnlyList<Stat> AllStats() =>
    [
        .. Stats.Union(from ability in Abilities
                       from given in ability.Make().Get<Ability>()!.OnEnquipInstructions.OfType<InstructorAddStatEntity>()
                       select given.Stat.Get(new()) into stat
                       where stat is not null
                       select stat),
    ];

    /// <summary>What the tables don't know: it would be blocked by nothing, without a word.</summary>
    public IEnumerable<string> Lacks() => Tables.SelectMany(static table => table.Lacks());
}

/// <summary>A file under content/matrices/, and what must stand in it: uses of abilities in the rows, in the columns what they meet.</summary>
public sealed record WeighingTable(string Name, IReadOnlyList<Template> Rows, IReadOnlyList<Template> Columns)
{
    internal IEnumerable<string> Lacks() => Matrices.Find(Name) is not { } table ? [$"There is no table \"{Name}\"."] :
    [
        .. Rows.Where(row => !table.rows.ContainsKey(row.Name)).Select(row => $"The table \"{Name}\" has no row {row.Name}."),
        .. Columns.Where(column => !table.columns.Contains(column.Name)).Select(column => $"The table \"{Name}\" has no column {column.Name}."),
    ];
}
