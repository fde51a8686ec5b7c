namespace Tarnwick.Match.Systems;

/// <summary>Lets players ask how many of each side are out. If enough do, everybody is told.</summary>
public sealed class RequestForStatuses : MatchState
{
    /// <summary>Number of living players who must ask. Single precision, so that two of five are enough, not three.</summary>
    public static int Needed(int living) => (int)MathF.Ceiling(0.4f * living);

    public override async Task Start()
    {
        await DoJob(new MasterJobStartStatusQuery(Start: true));
        await Countdown(7);
    }

    public override async Task End()
    {
        var vote = await DoJob(new MasterJobStartStatusQuery(Start: false));
        var living = (await GetPlayers(alive: true)).Length;
        if (!vote.Success || vote.NumberOfVotes < Needed(living)) return;

        var (_, citizens, mafia) = await DoJob(new MasterJobGetStatusQueryPermision());
        await ShowPopup("تا به اینجا:\n"
            + $"({citizens}) {(citizens > 1 ? "شهروند از بازی خارج شده\u200cاند" : "شهروند از بازی خارج شده است ")}.\n"
            + $"({mafia}) {(mafia > 1 ? "مافیا از بازی خارج شده\u200cاند" : "مافیا از بازی خارج شده است")}.\n");
        await TakeABreath(10, least: 6);
        await DoJob(new MasterJobSetStatusQueryPermision(false));
        await DoJob(new MasterJobUseStatusQuery());
    }
}
