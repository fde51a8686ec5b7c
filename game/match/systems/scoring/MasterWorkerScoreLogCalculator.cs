/*
 * Turns the logged choices of each day into an accuracy from 0 to 1 for each player, judgement and
 * turn. A MasterJobCalculateScores job runs CalculateWholeGameScore, which fetches logs, players
 * and sides and calls Accuracy for each combination; LogToFile then writes the averages before the
 * job is answered. In place of an accuracy, -1 means that the day gives no basis for one, and 0 is
 * given to players who are neither Citizen nor Mafia.
 */
using System.Globalization;

namespace Tarnwick.Match.Systems;

/// <summary>Calculates from the match's log how well each player judged the others. The Mafia is scored as one, by how wrongly the city judged it.</summary>
public sealed class MasterWorkerScoreLogCalculator : MasterWorkerNetworkAsync
{
    static readonly Judgement[] judgements =
    [
        new("Cover", static day => day.FindAllLogs(GameLogStaticData.LOG_TAG_COVER), MeansTheMafia: false),
        new("Target", static day => day.FindAllLogs(GameLogStaticData.LOG_TAG_TARGET)),
        new("FirstVote", static day => day.StateFindAllLogs("FirstVoting", GameLogStaticData.LOG_TAG_VOTE)),
        new("SecondVote", static day => day.StateFindAllLogs("SecondVoting", GameLogStaticData.LOG_TAG_VOTE)),
    ];

    public override Task ServerActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobCalculateScores _) =>
        {
            var accuracies = await CalculateWholeGameScore();
            await LogToFile(accuracies);
            return new MasterJobCalculateScoresCallback(accuracies);
        });
        return Task.CompletedTask;
    }

    /// <summary>Writes a line for each player to a readable file. A failure doesn't affect the scores.</summary>
    static async Task LogToFile(Dictionary<string, List<PlayerAccuracy>> accuracies)
    {
        // Without a match id there is no file name, so nothing is written; the scores are still
        // returned.
        if ((await MasterJobManager.DoJob(new GetMatchIdMasterJob())).MatchId is not { } match) return;
        try
        {
            var date = Process.Date.ToString("yyyyMMdd", CultureInfo.InvariantCulture);
            var path = Process.The<DataFolder>().PathOf($"Log/Session/ScoresLog/{date}/{ErrorLogger.FileName(match)}");
            foreach (var (player, rows) in accuracies) LogFile.WriteNewLine(path, $"ControllerId: {player} {string.Join(", ", rows.Select(Text))}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Process.Log.Warning("Score Log", e.Message); }

        static string Text(PlayerAccuracy row) => string.Create(CultureInfo.InvariantCulture, $"{row.Name}: {row.AverageAccuracy}");
    }

    /// <summary>A player counts for the side on which he ends up.</summary>
    public static async Task<Dictionary<string, List<PlayerAccuracy>>> CalculateWholeGameScore()
    {
        var logs = (await MasterJobManager.DoJob(new MasterJobGetGroupGameLogs())).GroupGameLogs;
        // Keeps the first log of each turn, because ToDictionary in AccuracyOf throws on a
        // repeated key.
        var days = logs.DistinctBy(static day => day.Turn).ToArray();
        var players = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(true))).Players;
        // Filled before any accuracy is calculated, since a player's records are judged by the
        // sides of others too.
        var sides = new Dictionary<string, TeamNames>();
        foreach (var player in players) sides[player.ConnectionId] = await player.Team();
        return players.ToDictionary(
            static player => player.ConnectionId,
            player => judgements.Select(judgement => AccuracyOf(player.ConnectionId, judgement)).ToList());

        PlayerAccuracy AccuracyOf(string player, Judgement judgement) =>
            new(judgement.Name, days.ToDictionary(static day => day.Turn, day => Accuracy(judgement, day, player, sides)));
    }

    static float Accuracy(Judgement judgement, BaseGroupGameLog day, string player, Dictionary<string, TeamNames> sides)
    {
        const float unknown = -1;
        var mine = sides[player];
        if (mine is not (TeamNames.Citizen or TeamNames.Mafia)) return 0;
        if (day.StateFindAllLogs("ItsReadyForNewTurn", GameLogStaticData.LOG_TAG_ALIVE_PLAYERS) is not [var alive, ..]) return unknown;
        // Citizens for each mafioso: with this weight a random guess is right half of the time.
        var weight = (alive.GetValue("NumberOfCitizen").ToFloat() - 1) / alive.GetValue("NumberOfMafia").ToFloat();
        // With no mafioso the division gives no finite number, and with a single citizen the
        // weight is 0; neither day can be judged.
        if (!float.IsFinite(weight) || weight <= 0) return unknown;
        // A citizen is judged by his own records, a mafioso by those of all citizens, so each
        // mafioso gets the same value for the day.
        var targets = judgement.Records(day)
            .Where(record => mine == TeamNames.Citizen
                ? record.GetValue("Executor") == player
                : sides.GetValueOrDefault(record.GetValue("Executor")) == TeamNames.Citizen)
            .Select(record => sides.GetValueOrDefault(record.GetValue("Target"))).ToArray();
        // With 7 citizens and 3 mafiosi the weight is (7 - 1) / 3 = 2, so a citizen with one
        // target on each side gets onMafia 2 and onCity 1.
        float onMafia = weight * targets.Count(static side => side == TeamNames.Mafia), onCity = targets.Count(static side => side == TeamNames.Citizen);
        // No target on either side, which would make the division below 0 / 0.
        if (onMafia + onCity == 0) return unknown;
        // Equal flags choose onMafia: in that example a citizen's vote scores 2 / 3 and his cover
        // 1 / 3. For a mafioso it is reversed, so a city that votes for citizens raises his value.
        return (judgement.MeansTheMafia == (mine == TeamNames.Citizen) ? onMafia : onCity) / (onMafia + onCity);
    }

    /// <param name="MeansTheMafia">Whether a citizen is right to do this to a mafioso.</param>
    sealed record Judgement(string Name, Func<BaseGroupGameLog, BaseGameLog[]> Records, bool MeansTheMafia = true);
}
