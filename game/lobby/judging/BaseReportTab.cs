namespace Tarnwick.Lobby;

/// <summary>A page about reports. All of them get the same data.</summary>
/// <param name="tutorial">The popup for the first visit, and the preference that remembers it.</param>
public abstract class BaseReportTab(ReportPage page, (string Popup, string Seen) tutorial) : BaseTab(page)
{
    public virtual void Sync(ReportSyncInfo info) => page.Things.Active = page.Foot.Active = true;

    /// <param name="force">Shows it even if the player has read it before.</param>
    public async Task ShowTutorial(bool force)
    {
        var kept = GameProcess.Current.The<Preferences>();
        if (!force && kept.Get(tutorial.Seen) == $"{true}") return;
        await MasterJobManager.DoJob(new MasterJobAddPopupMaster("Lobby", tutorial.Popup, PopupGroupName.TutorialMessage, BackgroundButton: true, [null]));
        kept.Set(tutorial.Seen, $"{true}");
    }

    protected static async Task<ReportScriptableObjectHud?> ReasonOf(int id) => (await MasterJobManager.DoJob(new MasterJobGetBanReasonHud(id))).BanReasonHud;
}
