namespace Tarnwick.Lobby;

/// <summary>Shows the cases that the player can judge, his own reports, and those upheld against him. Other screens can open its pages.</summary>
public sealed class MasterWorkerReportPoolHud : MasterWorkerAsync, IUpdated
{
    /// <summary>Where the phone keeps what the player has seen. Each host numbers its reports from 1.</summary>
    static string Seen => $"UpheldReportsSeen {VellApi.UniqueId}";

    readonly JudgeWindow view;
    readonly TabController tabController;
    readonly BaseReportTab[] tabs;
    string[] upheldIds = [];
    bool wasOpen;

    public MasterWorkerReportPoolHud(JudgeWindow view)
    {
        this.view = view;
        tabs = [new TabReportHistory(view.History), new TabReportReview(view.Review, this), new TabReportReceived(view.Received, this)];
        tabController = new(-1, init: true, tabs);
        foreach (var (index, page) in new LobbyPage[] { view.History, view.Review, view.Received }.Index()) page.Opener.Pressed = () => SetActiveTab(index);
        view.buttonInformation.Pressed = () => ShowTutorial(force: true);
    }

    /// <summary>Raised with the number of reports upheld since the player last looked.</summary>
    public Signal<int> onUpheldEvent { get; } = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobSyncReportPoolInfo _) => SyncInfo().Detach(this));
        MasterJobManager.SubscriptJob(this, (MasterJobReportPoolSendCommandToTab job) =>
            new MasterJobReportPoolSendCommandToTabCallback(SendCommandToTab(job.TabName, job.Command, job.CommandData)));
        MasterJobManager.SubscriptJob(this,
            (MasterJobReportPoolChangeTab job) => new MasterJobReportPoolChangeTabCallback(tabController.ChangeTabByName(job.TabName)));
        if (VellApi.UniqueId.Length > 0) LoadAtStart().Detach(this);
        return Task.CompletedTask;
    }

    async Task LoadAtStart()
    {
        await Later.WhenDrawn();
        await SyncInfo();
    }

    public void Show()
    {
        if (view.IsVisible) return;
        EventTracerExtensions.AddEvent("Tap Judgment btn in main menu");
        view.Show();
        SetActiveTab(tabController.CurrentTab < 0 ? tabs.Length - 1 : tabController.CurrentTab);
        view.Load(VellApi.SyncReportPoolInfo, answer => Sync(answer.SyncInfo)).Detach(this);
    }

    void SetActiveTab(int index)
    {
        tabController.ActiveTab(index);
        ShowTutorial(force: false);
        SaveSeen();
    }

    void ShowTutorial(bool force) => tabs[tabController.CurrentTab].ShowTutorial(force).Detach(this);

    async Task SyncInfo()
    {
        if (await VellApi.SyncReportPoolInfo() is { Success: true } answer && !IsDestroyed) Sync(answer.SyncInfo);
    }

    void Sync(ReportSyncInfo? info)
    {
        if (info is null) return;
        upheldIds = [.. info.OwnReportsInfo.Where(static report => report.Status == "Accept").Select(static report => report.Id)];
        foreach (var tab in tabs) tab.Sync(info);
        SaveSeen();
    }

    /// <summary>Stores on the phone what the player has seen.</summary>
    void SaveSeen()
    {
        var kept = Process.The<Preferences>();
        if (view.IsVisible && tabController.CurrentTab == tabs.Length - 1) kept.Set(Seen, string.Join(',', upheldIds));
        onUpheldEvent.Raise(upheldIds.Except(kept.Get(Seen).Split(',')).Count());
    }

    bool SendCommandToTab(string tabName, string command, ITabCommandData data)
    {
        if (Array.Find(tabs, tab => tab.TabName == tabName) is not { } tab)
        {
            Process.Log.Warning("Judging", $"There is no page {tabName}.");
            return false;
        }
        tab.RunCommand(command, data);
        return true;
    }

    public void Update()
    {
        if (view.IsVisible) tabController.Tick();
        // Closing the window stops the recording.
        else if (wasOpen) foreach (var tab in tabs) tab.InActive();
        wasOpen = view.IsVisible;
    }
}
