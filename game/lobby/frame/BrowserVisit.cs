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
        var (mine, way) = (visit = new(), GameProcess.Current.The<BrowserReturn>());
        BasePopupRequest? notice = null;
        await Tell(group, "InBrowser", mine.Cancel);
        way.Unopened.Add(HandOver);
        try { return await there(mine.Token); }
        finally
        {
            way.Unopened.Remove(HandOver);
            await Withdraw();
        }

        // Without a browser the player can copy the page's address.
        void HandOver(string page) => Tell("Lobby", "NoBrowser", () =>
        {
            GameProcess.Current.The<Clipboard>().Text = page;
            Tell(group, "InBrowser", mine.Cancel).Detach(this);
        }, mine.Cancel).Detach(this);

        async Task Tell(string group, string name, params Action[] answers)
        {
            await Withdraw();
            notice = (await MasterJobManager.DoJob(new MasterJobAddPopupMaster(group, name, PopupGroupName.Message, BackgroundButton: false, answers))).Request;
        }

        Task Withdraw() => notice is null ? Task.CompletedTask : MasterJobManager.DoJob(new MasterJobWithdrawPopup(notice));
    }

    public void End() => visit.Cancel();
}
