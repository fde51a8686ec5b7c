namespace Tarnwick.Lobby;

/// <summary>A visit to a web page in the player's browser. The result is only used if it is still wanted.</summary>
/// <param name="group">Group of the popup "InBrowser", which is shown during the visit.</param>
public sealed class BrowserVisit(string group)
{
    CancellationTokenSource visit = new();

    /// <param name="there">Opens the page, and waits for its result.</param>
    /// <returns>Null if the player returned without a result, gave up, or started again.</returns>
    public async Task<string?> Begin(Func<CancellationToken, Task<string?>> there)
    {
        End();
        var (mine, way) = (visit = new(), GameProcess.Current.The<BrowserReturn>());
        BasePopupRequest? notice = null;
        await Tell(group, "InBrowser", mine.Cancel);
        way.OpeningFailed.Add(OfferAddress);
        try { return await there(mine.Token); }
        finally
        {
            way.OpeningFailed.Remove(OfferAddress);
            await Withdraw();
        }

        // If no browser opens, the player can copy the address.
        void OfferAddress(string page) => Tell("Lobby", "NoBrowser", () =>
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
