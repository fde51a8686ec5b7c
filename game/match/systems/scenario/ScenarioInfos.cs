namespace Tarnwick.Match.Systems;

/// <summary>A way on to another state, open when all of its conditions hold.</summary>
public sealed record StateData(string State)
{
    public IReadOnlyList<ScenarioCondition> Conditions { get; init; } = [];
}
