namespace Tarnwick.Match.Systems;

/// <summary>A transition to another state, open when all its conditions hold.</summary>
public sealed record StateData(string State)
{
    public IReadOnlyList<ScenarioCondition> Conditions { get; init; } = [];
}
