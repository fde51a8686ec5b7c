namespace Tarnwick.Lobby;

/// <summary>A page about reports. All are filled from the same record.</summary>
/// <param name="tutorial">What whoever opens it for the first time is told, and where the phone notes that he was.</param>
public abstract class BaseReportTab(ReportPage page, (string Popup, string Seen) tutorial) : BaseTab(page)
{
    public virtual void Sync(ReportSyncInfo info) => page.Things.Active = page.Foot.Active = true;

    /// <param name="force">Also when he has read it before.</param>
    public async Task ShowTutorial(bool force)
    {
        var kept = GameProcess.Current.The<Preferences>();
        if (!force && kept.Get(tutorial.Seen) == $"{true}") return;
        await MasterJobManager.DoJob(new MasterJobAddPopupMaster("Lobby", tutorial.Popup, PopupGroupName.TutorialMessage, BackgroundButton: true, [null]));
        kept.Set(tutorial.Seen, $"{true}");
    }

    protected static async Task<ReportScriptableObjectHud?> ReasonOf(int id) => (await MasterJobManager.DoJob(new MasterJobGetBanReasonHud(id))).BanReasonHud;
}
