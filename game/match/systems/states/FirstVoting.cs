using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>Votes on each living player to decide who must defend himself.</summary>
public sealed class FirstVoting : MatchState
{
    [Range(Least, Most)] public required float turnTime { get; init; }

    public override async Task Start() =>
        await Vote(new(TurnTitle.FirstVote, await GetPlayers(alive: true), turnTime, 0, VotingTag.First, ShowDirection: true));
}
