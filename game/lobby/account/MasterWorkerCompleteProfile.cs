namespace Tarnwick.Lobby;

/// <summary>The account window: phone number, Google account, birthday, and changing to another account.</summary>
public sealed class MasterWorkerCompleteProfile(AccountWindow view) : MasterWorkerAsync
{
    TabController tabs = new(-1, init: false);

    public MasterWorkerEvent<AccountRecoveredEvent> onAccountRecovered { get; } = new();

    public override Task ActiveMasterWorker()
    {
        BaseAuthenticationTab[] pages =
        [
            new TabAuthenticationSelect(this, view.Select, view.SelectForm) { TabName = AuthenticationTabs.AuthSelect },
            new TabAuthenticationRequestToAuthStep1(this, view.Request, view.RequestForm,
                view.buttonGotoRecoveryTab) { TabName = AuthenticationTabs.AuthDeviceStep1 },
            new TabAuthenticationRequestToAuthStep2(this, view.RequestCode, view.RequestCodeForm) { TabName = AuthenticationTabs.AuthDeviceStep2 },
            new TabAuthenticationInGameRecoveryStep1(this, view.Recovery, view.RecoveryForm,
                view.buttonGotoAuth) { TabName = AuthenticationTabs.InGameRecoveryStep1 },
            new TabAuthenticationInGameRecoveryStep2(this, view.RecoveryCode, view.RecoveryCodeForm) { TabName = AuthenticationTabs.InGameRecoveryStep2 },
            new TabCompleteProfileAge(this, view.BirthDate, view.BirthDateForm) { TabName = AuthenticationTabs.CompleteProfileAge },
        ];
        foreach (var tab in pages)
        {
            tab.ChangedTabEvent += ChangeTab;
            tab.AuthenticationDoneEvent += AuthDone;
        }
        tabs = new(-1, init: true, pages);
        view.Back.Pressed = HideTabs;
        view.buttonAlreadyHaveAccount.Pressed = static () =>
            MasterJobManager.DoJob(new MasterJobOpenUrl("RecoveryAccountLink")).Detach(nameof(MasterWorkerCompleteProfile));
        MasterJobManager.SubscriptJob(this, (MasterJobShowCompleteProfile job) =>
            Ask(job.Step == CompleteProfileStep.Age ? AuthenticationTabs.CompleteProfileAge : AuthenticationTabs.AuthSelect));
        return Task.CompletedTask;
    }

    protected override void OnDestroyed()
    {
        tabs.InActiveAllTabs();
        base.OnDestroyed();
    }

    /// <summary>Opens the window with this tab, and waits until the player has closed it.</summary>
    /// <param name="why">Text above the first question.</param>
    public Task Ask(string tabName, string why = "")
    {
        view.RequestForm.Why = why;
        ChangeTab(tabName);
        return Wait.Until(() => view.IsHidden || IsDestroyed);
    }

    public void HideTabs() => ChangeTab(AuthenticationTabs.None);

    void ChangeTab(string tabName)
    {
        tabs.ActiveTab(tabName);
        if (tabs.CurrentTab >= 0) view.Show();
        else view.Hide();
    }

    void AuthDone(string tabName)
    {
        if (tabName == AuthenticationTabs.InGameRecoveryStep2) onAccountRecovered.Announce(new());
        else HideTabs();
    }
}
