namespace Tarnwick.Match.Systems;

/// <summary>Everything from which a match's scripts are made, the same on the server and on every phone. A match without it has no scripts.</summary>
public sealed record MatchScripts
{
    /// <summary>Creates the course of a match; null if it isn't scripted.</summary>
    public Func<BaseDynamicStateMachine>? Course { get; init; }

    /// <summary>Objects that are put into the scene, such as the one with the core variables.</summary>
    public IReadOnlyList<Template> Objects { get; init; } = [];

    /// <summary>Stats that don't come with an ability.</summary>
    public IReadOnlyList<Stat> Stats { get; init; } = [];
    public IReadOnlyList<Template<Buff>> Buffs { get; init; } = [];
    public IReadOnlyList<Template<Ability>> Abilities { get; init; } = [];
    public IReadOnlyList<Template<Addon>> Addons { get; init; } = [];

    /// <summary>Groups and teams to which players can belong.</summary>
    public IReadOnlyDictionary<BelongsCreateInfo, Template> Belongs { get; init; } = new Dictionary<BelongsCreateInfo, Template>();

    /// <summary>Tables that decide which uses of abilities block others.</summary>
    public IReadOnlyList<WeighingTable> Tables { get; init; } = [];

    // Run when players do something by day.

    /// <summary>A player has got a vote. The voter is self, the player voted for is the target.</summary>
    public InstructionList VoterAdded { get; init; } = [];

    /// <summary>A player has lost a vote again. The voter is self, the player voted for is the target.</summary>
    public InstructionList VoterRemoved { get; init; } = [];

    /// <summary>A player has been allowed to speak after the speaker. He is the target.</summary>
    public InstructionList Challenge { get; init; } = [];

    // The player who asked is self, the one who answered is the target.

    public BranchList PlayerVoteRequestAccepted { get; init; } = [];
    public BranchList PlayerChallengeAccepted { get; init; } = [];
    public BranchList PlayerDualAccepted { get; init; } = [];
    public BranchList PlayerDualRejected { get; init; } = [];

    /// <summary>All stats, with those that come with abilities.</summary>
    public IReadOnlyList<Stat> AllStats() =>
    [
        .. Stats.Union(from ability in Abilities
                       from given in ability.Make().Get<Ability>()!.OnEnquipInstructions.OfType<InstructorAddStatEntity>()
                       select given.Stat.Get(new()) into stat
                       where stat is not null
                       select stat),
    ];

    /// <summary>Names that the tables lack. Whatever they name would never be blocked, without any warning.</summary>
    public IEnumerable<string> MissingNames() => Tables.SelectMany(static table => table.MissingNames());
}

/// <summary>A file under content/matrices/ with the entries it must have: uses of abilities as rows, and as columns what they can block.</summary>
public sealed record WeighingTable(string Name, IReadOnlyList<Template> Rows, IReadOnlyList<Template> Columns)
{
    internal IEnumerable<string> MissingNames() => Matrices.Find(Name) is not { } table ? [$"There is no table \"{Name}\"."] :
    [
        .. Rows.Where(row => !table.rows.ContainsKey(row.Name)).Select(row => $"The table \"{Name}\" has no row {row.Name}."),
        .. Columns.Where(column => !table.columns.Contains(column.Name)).Select(column => $"The table \"{Name}\" has no column {column.Name}."),
    ];
}
