using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>The vote that sends one of the candidates or nobody out of the game.</summary>
public sealed class SecondVoting : MatchState
{
    [Range(Least, Most)] public float turnTime { get; init; } = 5;

    public override async Task Start()
    {
        var candidates = (await DoJob(new MasterJobCalculationForDefence())).Players;
        await Vote(new(TurnTitle.SecondVote, candidates, turnTime, 0, VotingTag.Second, ShowDirection: candidates.Length > 1));
    }
}
