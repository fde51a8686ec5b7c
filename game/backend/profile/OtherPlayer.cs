namespace Tarnwick.Backend;

/// <summary>Actions about another player, the same on all screens.</summary>
public static class OtherPlayer
{
    public static async Task ShowProfile(string uniqId)
    {
        var answer = await VellApi.GetOtherProfile(uniqId);
        if (answer.ProfileInfo is { } profile) await MasterJobManager.DoJob(new MasterJobShowOtherProfileHistory(profile));
        else await Popups.Tell("Lobby", answer.ErrorCode == VellErrorCode.PostFailed ? "PostFailed" : "PlayerNotFound");
    }

    /// <summary>Asks whether to report a player, and shows the result. The question names the reason.</summary>
    /// <param name="reason">Number of the reason.</param>
    /// <param name="location">Where it happened, in the backend's words.</param>
    public static Task OfferReport(string uniqId, int reason, string location) =>
        Popups.Ask(
            "Report", reason == (int)ReportId.گفتو_گو_نامناسب ? "DoYouWantReportTalk" : "DoYouWantReportTable",
            () => Report(uniqId, reason, location).Detach("Report"), null);

    static async Task Report(string uniqId, int reason, string location)
    {
        var answer = await VellApi.AddPlayerReport("Player", uniqId, reason, location);
        if (answer.Success) await Popups.Tell("Report", "ReportKept");
        else if (answer.ErrorCode is VellErrorCode.PostFailed or VellErrorCode.PlayerNotFound) await Popups.Tell("Lobby", $"{answer.ErrorCode}");
        else await Popups.Tell("Report", "ReportRefused");
    }
}
