namespace Tarnwick.Lobby;

/// <summary>The player's way over a page in his browser. What comes back is only taken while somebody still wants it.</summary>
/// <param name="group">Whose popup "InBrowser" tells him meanwhile where to go on.</param>
public sealed class BrowserVisit(string group)
{
    CancellationTokenSource visit = new();

    /// <param name="there">Opens the page, and waits for what it sends back.</param>
    /// <returns>Null when he came back without it, gave up, or began anew.</returns>
    public async Task<string?> Begin(Func<CancellationToken, Task<string?>> there)
    {
        End();
        var mine = visit = new();
        var notice = await MasterJobManager.DoJob(new MasterJobAddPopupMaster(group, "InBrowser", PopupGroupName.Message, BackgroundButton: false, [mine.Cancel]));
        try { return await there(mine.Token); }
        finally
        {
            if (notice.Request is { } shown) await MasterJobManager.DoJob(new MasterJobWithdrawPopup(shown));
        }
    }

    public void End() => visit.Cancel();
}
