namespace Tarnwick.Match.Systems;

public static class LocalMatchRankData
{
    static readonly int[] prizes = [50, 25, 15, 10, 5];

    /// <summary>
    /// Scores and gold of a match's places, best first. The last place loses as much as the first wins, and so on inwards; the places between are worth
    /// nothing.
    /// </summary>
    public static MatchRankData[] For(int players)
    {
        var winners = Math.Min(players / 2, prizes.Length);
        return [.. Enumerable.Range(0, players).Select(place =>
            place < winners ? new MatchRankData(place + 1, prizes[place], prizes[place] + 100)
            : players - 1 - place < winners ? new MatchRankData(place + 1, -prizes[players - 1 - place], 0)
            : new MatchRankData(place + 1, 0, 0))];
    }
}

public readonly record struct Module09XScoreSystemArgs(string MatchId, PlayerDetails[] InGame) : IModuleArgs<Module09XScoreSystemCallback>;
public readonly record struct Module09XScoreSystemCallback(bool Success) : IModuleCallback;

/// <summary>
/// Ranks players by the sum of their score lines, the Mafia by its average, and gives each the score and gold of his place. Players without a role come last.
/// </summary>
public sealed class Module09XScoreSystem : BaseModule<Module09XScoreSystemArgs, Module09XScoreSystemCallback>
{
    public override async Task<Module09XScoreSystemCallback> Execute(Module09XScoreSystemArgs iArgs)
    {
        var byRole = iArgs.InGame.ToLookup(static player => player.Team != TeamNames.Unknown);
        var mafia = byRole[true].Where(static player => player.Team == TeamNames.Mafia).ToArray();
        var average = mafia.Length == 0 ? 0 : mafia.Sum(Sum) / mafia.Length;
        foreach (var player in byRole[true]) player.TempScore = player.Team switch
        {
            TeamNames.Citizen => Sum(player),
            TeamNames.Mafia => average,
            _ => 0,
        };
        PlayerDetails[] order = [.. byRole[true].OrderByDescending(static player => player.TempScore)];
        var told = await VellApi.SyncMatchRankData(iArgs.MatchId, order.Length);
        MatchRankData[] places = [.. (told.Success ? told.Data : LocalMatchRankData.For(order.Length)).OrderBy(static place => place.MatchRank)];
        if (places.Length != order.Length) return new(false);
        for (var first = 0; first < order.Length;)
        {
            var run = order[first].Team == TeamNames.Mafia ? order.Skip(first).TakeWhile(static player => player.Team == TeamNames.Mafia).Count() : 1;
            var shared = places.AsSpan(first, run).ToArray();
            for (var at = first; at < first + run; at++)
            {
                order[at].Rank = first + 1;
                order[at].UniqueRank = at + 1;
                order[at].Score = shared.Sum(static place => place.Score) / run;
                order[at].Gold = shared.Sum(static place => place.Gold) / run;
            }
            first += run;
        }
        foreach (var (index, late) in byRole[false].Index()) late.Rank = late.UniqueRank = order.Length + 1 + index;
        return new(true);
    }

    static int Sum(PlayerDetails player) => player.Scores.Sum(static line => line.Score);
}
