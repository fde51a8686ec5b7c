namespace Tarnwick.Match.Systems;

/// <summary>What the scripts of a match are made of, the same on the server and on every phone. Without it no match has any.</summary>
public sealed record MatchScripts
{
    /// <summary>Objects that stand in the scene, such as the one with the core variables.</summary>
    public IReadOnlyList<Template> Objects { get; init; } = [];
    public IReadOnlyList<Stat> Stats { get; init; } = [];
    public IReadOnlyList<Template<Buff>> Buffs { get; init; } = [];
    public IReadOnlyList<Template<Ability>> Abilities { get; init; } = [];
    public IReadOnlyList<Template<Addon>> Addons { get; init; } = [];

    /// <summary>The circles to which players can belong.</summary>
    public IReadOnlyDictionary<BelongsCreateInfo, Template> Belongs { get; init; } = new Dictionary<BelongsCreateInfo, Template>();
}
