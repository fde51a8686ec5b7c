using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

public sealed class CalculateScoresState : MatchState
{
    [Range(Least, Most)] public float timeSpend { get; init; } = 10;

    public override Task Start() => TakeABreath(timeSpend);
}
