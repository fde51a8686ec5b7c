namespace Tarnwick.Lobby.Account;

/// <summary>A tab's way over Google's page in the browser. What comes back is only taken while the tab still wants it.</summary>
sealed class GoogleVisit
{
    CancellationTokenSource visit = new();

    /// <summary>What proves the player's Google account to the backend; null when he came back without it.</summary>
    public async Task<string?> Begin()
    {
        End();
        var mine = visit = new();
        var notice = await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "Login", "InBrowser", PopupGroupName.Message, BackgroundButton: false, [mine.Cancel]));
        try { return await GoogleAuthManager.StartGoogleAuthAsync(mine.Token); }
        finally
        {
            if (notice.Request is { } shown) await MasterJobManager.DoJob(new MasterJobWithdrawPopup(shown));
        }
    }

    public void End() => visit.Cancel();
}
