namespace Tarnwick.Match.Systems;

/// <summary>Takes the result of the match that this process serves.</summary>
public sealed class OutcomeReader(Action<MatchOutcome> read)
{
    public void Read(MatchOutcome outcome) => read(outcome);
}

/// <summary>Reports the match's result to whoever started the match server, after the phones were told.</summary>
public sealed class OutcomeTeller : MasterWorkerLink<MasterWorkerGameOver>
{
    protected override void OnSetup()
    {
        MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent over) =>
            Tell(over.WinnerTeam, Worker.Lasted.TotalSeconds, over.Scored, [.. over.PlayerDetails.Values.SelectMany(static players => players)]));
        MasterBroadcast.SubscripBroadcast(this, (EventGameOverHyBirdSynced over) => Tell(
            ScriptedSides.Of(over.GameOverHyBirdData.WinnerGroup), over.GameOverHyBirdData.GameTimer,
            over.GameOverHyBirdData.IsScored(), [.. over.PlayersHyBirdData.Select(Player), .. over.WatchMenData.Select(WatchMan)]));
    }

    async Task Tell(TeamNames winner, double seconds, bool scored, PlayerDetails[] players)
    {
        if (Process.Has<OutcomeReader>(out var reader)) reader.Read(await Describe(winner, seconds, scored, players));
    }

    // Brings the results of scripted matches into the form of the others.

    static PlayerDetails WatchMan(PlayerHyBirdData told) => new() { DisplayName = told.DisplayName, UniqId = told.ControllerId, Color = told.Color };

    static PlayerDetails Player(PlayerHyBirdData told)
    {
        var player = WatchMan(told);
        player.Place = told.SitNumber;
        player.Rank = player.UniqueRank = (int)told.Rank;
        player.CharacterName = Enum.TryParse<CharacterNames>(told.RoleId, out var role) ? role : CharacterNames.Unknown;
        player.Team = ScriptedSides.Of(told.GroupId);
        player.Scores = [.. told.ScoreInfos.Select(static line => new BaseScore(line.ScoreId, Score: (int)line.Score, Type: line.AbilityId, Accuracy: -1))];
        player.AbilityTotals = told.TotalScoreAbilityInfos;
        player.Score = told.TableScoreRank;
        player.Gold = told.Gold;
        player.MedalId = told.MedalId;
        player.MedalLevel = told.MedalLevel;
        player.Left = told.Left;
        player.DayLeft = told.DayLeft;
        player.LeftReasonId = told.LeftReasonId;
        return player;
    }

    async Task<MatchOutcome> Describe(TeamNames winner, double seconds, bool scored, PlayerDetails[] players)
    {
        var match = (await MasterJobManager.DoJob(new GetEnvironmentDataMasterJob())).Data;
        var nights = (await MasterJobManager.DoJob(new MasterJobIsNight())).NightCount;
        // The last recordings may still be being compressed.
        await Wait.Until(() => !Process.Busy);
        var reports = (await MasterJobManager.DoJob(new MasterJobGetAllReports())).ReportsInfo ?? [];
        return new(match?.MatchId ?? "", winner, (int)seconds, nights, scored, players,
            [.. reports.Select(report => new MatchReport(
                report.ReportReasonId, report.ReportedId, [.. report.AccusersId], report.Turn.TurnNumber, report.Role, [.. report.Appendices.Select(FileOf)]))]);
    }

    /// <summary>Without an encoder the recording keeps its original format.</summary>
    string FileOf(Appendix said)
    {
        var path = Process.The<DataFolder>().PathOf($"{said.DataPath}/{said.DataName}");
        return File.Exists($"{path}.{said.DataFormat}") ? $"{path}.{said.DataFormat}" : $"{path}.wav";
    }
}
