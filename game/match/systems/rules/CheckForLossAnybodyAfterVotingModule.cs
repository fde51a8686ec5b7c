namespace Tarnwick.Match.Systems;

/// <param name="Share">The part of the living players whose votes send somebody out.</param>
public readonly record struct CheckForLossAnybodyAfterVotingModuleArgs(IReadOnlyList<Player> PotentialPlayers, float Share)
    : IModuleArgs<CheckForLossAnybodyAfterVotingModuleCallback>;

/// <summary>Who leaves, if anybody, and who had as many votes as he.</summary>
public sealed record CheckForLossAnybodyAfterVotingModuleCallback(
    bool Success, Player? TargetPlayer, Player[] MaxVotedPlayers, bool DefenseHistoryIsEqual, bool EqualVoteHappend) : IModuleCallback;

/// <summary>
/// Finds the candidate who leaves: the one with the most votes, of enough of the living players. Of several the one who
/// had to defend himself most often leaves, and nobody if that is several too.
/// </summary>
public sealed class CheckForLossAnybodyAfterVotingModule
    : BaseModule<CheckForLossAnybodyAfterVotingModuleArgs, CheckForLossAnybodyAfterVotingModuleCallback>
{
    public override async Task<CheckForLossAnybodyAfterVotingModuleCallback> Execute(CheckForLossAnybodyAfterVotingModuleArgs iArgs)
    {
        var living = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players.Length;
        var voted = Highest(iArgs.PotentialPlayers.Where(player => player.Votes() >= MathF.Ceiling(iArgs.Share * living)), JudgedPlayerExt.Votes);
        var defended = Highest(voted, JudgedPlayerExt.DefenseHistory);
        return new(true, defended is [var target] ? target : null, voted, defended.Length > 1, voted.Length > 1);
    }

    static Player[] Highest(IEnumerable<Player> players, Func<Player, int> number) =>
        players.GroupBy(number).MaxBy(static group => group.Key)?.ToArray() ?? [];
}
