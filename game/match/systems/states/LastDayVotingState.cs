using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>
/// The vote that decides the match: the city wins if exactly one player is chosen and he belongs to the Mafia. Leaving doesn't help anybody to escape it.
/// </summary>
public sealed class LastDayVotingState : MatchState
{
    [Range(Least, Most)] public float turnTime { get; init; } = 7;

    public override async Task Start()
    {
        if (await IsDecided()) return;
        await DoJob(new MasterJobResetCalculator());
        var voted = await Vote(new(TurnTitle.LastDay, await GetPlayers(alive: true), turnTime, 0, VotingTag.LastDay, ShowDirection: true));
        if (await IsDecided()) return;
        var found = voted ? (await DoJob(new MasterJobCalculationForDefence())).Players : [];
        var team = found is [var only] ? (await RoleOf(only))?.Character.team : null;
        await DoJob(new MasterJobSetWinnerTeam(team == TeamNames.Mafia ? TeamNames.Citizen : TeamNames.Mafia));
    }

    /// <summary>Whether the match is already decided because of players who have left.</summary>
    static async Task<bool> IsDecided()
    {
        await CheckingPlayersWhoLeftTheGame.RemoveLeavers();
        return (await DoJob(new MasterJobCheckIfGameEnded())).GameEnded;
    }
}
