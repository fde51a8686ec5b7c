using System.Globalization;

namespace Tarnwick.Services.Api;

sealed record StoredMatch(string Id, int Type, string Setup, int Map, DateTime StartedAt, DateTime EndedAt, string Result)
{
    public static string Length(int seconds) => TimeSpan.FromSeconds(seconds).ToString(@"hh\:mm\:ss", CultureInfo.InvariantCulture);

    static string Write(DateTime date) => date.ToString(ApiStore.DateFormat, CultureInfo.InvariantCulture);

    /// <summary>The match in the history's format, whatever its rules.</summary>
    public MatchInformation ToInformation()
    {
        var outcome = MatchOutcome.Read(Result)!;
        // Only scripted matches have totals for each ability.
        var isScripted = Array.Exists(outcome.Players, static player => player.AbilityTotals.Length > 0);
        var playing = outcome.Players.ToLookup(static player => player.CharacterName != CharacterNames.Unknown);
        return new()
        {
            MatchData = new()
            {
                MatchId = Id, MatchType = (MatchType)Type, SetupId = Setup, MapId = Map, WinnerGroup = outcome.Winner.ToString(), GameTimer = outcome.Seconds,
                NightCount = outcome.Nights, StartedAt = Write(StartedAt), EndedAt = Write(EndedAt), SessionLength = Length(outcome.Seconds),
            },
            PlayersData = [.. playing[true].Select(player => ToInformation(player, outcome.Winner, isScripted))],
            WatchMenData = [.. playing[false].Select(static player => new PlayerHyBirdData
            {
                ControllerId = player.UniqId, DisplayName = player.DisplayName, RoleId = nameof(CharacterNames.WatchMan), GroupId = nameof(TeamNames.WatchMan),
                Rank = -1, Color = player.Color,
            })],
        };
    }

    static PlayerHyBirdData ToInformation(PlayerDetails player, TeamNames winner, bool isScripted)
    {
        var hasWon = player.Team == winner;
        HyBirdScoreInfo[] lines =
            [.. player.Scores.Select(static line => new HyBirdScoreInfo { AbilityId = line.Type, ScoreId = line.Name, Score = line.Score })];
        // Phones recognise the winner by this score line. Scripted matches already have it.
        if (hasWon && !Array.Exists(lines, static line => line.ScoreId == "Winner"))
            lines = [.. lines, new() { AbilityId = Match.Systems.ScoresData.SCORE_TYPE_TEAM, ScoreId = "Winner" }];
        return new()
        {
            ControllerId = player.UniqId, DisplayName = player.DisplayName, RoleId = player.CharacterName.ToString(), GroupId = player.Team.ToString(),
            TotalScore = isScripted ? player.AbilityTotals.Sum(static total => total.TotalScore) : player.Score,
            Rank = player.Rank, SitNumber = player.Place, TableScoreRank = player.Score, Gold = player.Gold,
            MedalId = player.MedalId, MedalLevel = player.MedalLevel, Left = player.Left, DayLeft = player.DayLeft, LeftReasonId = player.LeftReasonId,
            Color = player.Color, WinStatus = hasWon ? "Win" : "Lose", ScoreInfos = lines, TotalScoreAbilityInfos = player.AbilityTotals,
        };
    }
}
