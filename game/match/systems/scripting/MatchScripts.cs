namespace Tarnwick.Match.Systems;

/// <summary>What the scripts of a match are made of, the same on the server and on every phone. Without it no match has any.</summary>
public sealed record MatchScripts
{
    /// <summary>The course of the match, made anew for each; none if that isn't a script.</summary>
    public Func<BaseDynamicStateMachine>? Course { get; init; }

    /// <summary>Objects that stand in the scene, such as the one with the core variables.</summary>
    public IReadOnlyList<Template> Objects { get; init; } = [];
    public IReadOnlyList<Stat> Stats { get; init; } = [];
    public IReadOnlyList<Template<Buff>> Buffs { get; init; } = [];
    public IReadOnlyList<Template<Ability>> Abilities { get; init; } = [];
    public IReadOnlyList<Template<Addon>> Addons { get; init; } = [];

    /// <summary>The circles to which players can belong.</summary>
    public IReadOnlyDictionary<BelongsCreateInfo, Template> Belongs { get; init; } = new Dictionary<BelongsCreateInfo, Template>();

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
}
