namespace Tarnwick.Match.Systems;

/// <param name="Share">Share of the living players whose votes are needed to send somebody out.</param>
public readonly record struct CheckForLossAnybodyAfterVotingModuleArgs(IReadOnlyList<Player> PotentialPlayers, float Share)
    : IModuleArgs<CheckForLossAnybodyAfterVotingModuleCallback>;

/// <summary>The player who has to leave, if any, and those who had as many votes.</summary>
public sealed record CheckForLossAnybodyAfterVotingModuleCallback(
    bool Success, Player? TargetPlayer, Player[] MaxVotedPlayers, bool DefenseHistoryIsEqual, bool EqualVoteHappend) : IModuleCallback;

/// <summary>
/// Finds the candidate who has to leave: the one with the most votes, if enough living players voted for him. In a tie it is the one who has defended himself
/// on the most days, and nobody if that is a tie, too.
/// </summary>
public sealed class CheckForLossAnybodyAfterVotingModule
    : BaseModule<CheckForLossAnybodyAfterVotingModuleArgs, CheckForLossAnybodyAfterVotingModuleCallback>
{
    public override async Task<CheckForLossAnybodyAfterVotingModuleCallback> Execute(CheckForLossAnybodyAfterVotingModuleArgs iArgs)
    {
        var living = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players.Length;
        var voted = Highest(iArgs.PotentialPlayers.Where(player => player.Votes() >= Needed(iArgs.Share, living)), JudgedPlayerExt.Votes);
        var defended = Highest(voted, JudgedPlayerExt.DefenseHistory);
        return new(true, defended is [var target] ? target : null, voted, defended.Length > 1, voted.Length > 1);
    }

    /// <summary>Votes that send a player out. Nobody can vote on himself, so the votes of all others are always enough.</summary>
    public static int Needed(float share, int living) => Math.Min((int)MathF.Ceiling(share * living), Math.Max(1, living - 1));

    static Player[] Highest(IEnumerable<Player> players, Func<Player, int> number) =>
        players.GroupBy(number).MaxBy(static group => group.Key)?.ToArray() ?? [];
}
