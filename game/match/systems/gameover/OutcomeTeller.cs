namespace Tarnwick.Match.Systems;

/// <summary>Hears how the match ended that this process serves.</summary>
public sealed class OutcomeReader(Action<MatchOutcome> read)
{
    public void Read(MatchOutcome outcome) => read(outcome);
}

/// <summary>Tells whoever started the match server how its match ended. Phones know by then.</summary>
public sealed class OutcomeTeller : MasterWorkerLink<MasterWorkerGameOver>
{
    protected override void OnSetup() => MasterBroadcast.SubscripBroadcast(this, async (PostGameProcessEvent over) =>
    {
        if (Process.Has<OutcomeReader>(out var reader)) reader.Read(await Describe(over));
    });

    async Task<MatchOutcome> Describe(PostGameProcessEvent over)
    {
        var match = (await MasterJobManager.DoJob(new GetEnvironmentDataMasterJob())).Data;
        var nights = (await MasterJobManager.DoJob(new MasterJobIsNight())).NightCount;
        // What was said last may still be made smaller.
        await Wait.Until(() => !Process.Busy);
        var reports = (await MasterJobManager.DoJob(new MasterJobGetAllReports())).ReportsInfo ?? [];
        return new(match?.MatchId ?? "", over.WinnerTeam, (int)Worker.Lasted.TotalSeconds, nights, over.Scored,
            [.. over.PlayerDetails.Values.SelectMany(static players => players)],
            [.. reports.Select(report => new MatchReport(
                report.ReportReasonId, report.ReportedId, [.. report.AccusersId], report.TurnNumber, report.Role, [.. report.Appendices.Select(FileOf)]))]);
    }

    /// <summary>Without an encoder a recording stays as it was made.</summary>
    string FileOf(Appendix said)
    {
        var path = Process.The<DataFolder>().PathOf($"{said.DataPath}/{said.DataName}");
        return File.Exists($"{path}.{said.DataFormat}") ? $"{path}.{said.DataFormat}" : $"{path}.wav";
    }
}
