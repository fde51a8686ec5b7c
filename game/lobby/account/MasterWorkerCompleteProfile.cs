namespace Tarnwick.Lobby.Account;

/// <summary>Keeps the player's account: what it is bound to, how he gets to another one, and his birthday.</summary>
public sealed class MasterWorkerCompleteProfile(AccountWindow view) : MasterWorkerAsync
{
    BaseAuthenticationTab[] tabs = [];
    string first = "", current = "";

    public MasterWorkerEvent<AccountRecoveredEvent> onAccountRecovered { get; } = new();

    public override Task ActiveMasterWorker()
    {
        tabs =
        [
            new TabAuthenticationSelect(view.Select, view.SelectForm) { TabName = AuthenticationTabs.AuthSelect },
            new TabAuthenticationRequestToAuthStep1(view.Request, view.RequestForm, view.buttonGotoRecoveryTab) { TabName = AuthenticationTabs.AuthDeviceStep1 },
            new TabAuthenticationRequestToAuthStep2(view.RequestCode, view.RequestCodeForm, this) { TabName = AuthenticationTabs.AuthDeviceStep2 },
            new TabAuthenticationInGameRecoveryStep1(view.Recovery, view.RecoveryForm, view.buttonGotoAuth) { TabName = AuthenticationTabs.InGameRecoveryStep1 },
            new TabAuthenticationInGameRecoveryStep2(view.RecoveryCode, view.RecoveryCodeForm, this) { TabName = AuthenticationTabs.InGameRecoveryStep2 },
            new TabCompleteProfileAge(view.BirthDate, view.BirthDateForm) { TabName = AuthenticationTabs.CompleteProfileAge },
        ];
        foreach (var tab in tabs)
        {
            tab.ChangedTabEvent += ChangeTab;
            tab.AuthenticationDoneEvent += AuthDone;
            tab.Init();
        }
        view.Back.Pressed = GoBack;
        view.buttonAlreadyHaveAccount.Pressed = () => ButtonAlreadyHaveAccount().Detach(this);
        MasterJobManager.SubscriptJob(this, (MasterJobShowCompleteProfile job) =>
            Ask(job.Step == CompleteProfileStep.Age ? AuthenticationTabs.CompleteProfileAge : AuthenticationTabs.AuthSelect));
        return Task.CompletedTask;
    }

    protected override void OnDestroyed()
    {
        foreach (var tab in tabs) tab.InActive();
        base.OnDestroyed();
    }

    /// <summary>Opens the window with this tab; the way back ends there.</summary>
    public void Open(string tabName)
    {
        first = tabName;
        ChangeTab(tabName);
    }

    /// <summary>Opens it, and waits until the player has closed the window.</summary>
    public Task Ask(string tabName)
    {
        Open(tabName);
        return Wait.Until(() => view.IsHidden || IsDestroyed);
    }

    public void HideTabs() => ChangeTab(AuthenticationTabs.None);

    /// <summary>The backend has a page for whoever can't prove the account to be his.</summary>
    static async Task ButtonAlreadyHaveAccount()
    {
        if (Array.Find(await VellApi.GetLink(), static link => link.Tag == "RecoveryAccountLink") is { } help) Process.The<Device>().OpenLink(help.Url);
    }

    void GoBack() => ChangeTab(current == first ? AuthenticationTabs.None : first);

    void ChangeTab(string tabName)
    {
        current = tabName;
        var isOpen = false;
        foreach (var tab in tabs)
            if (tab.TabName != tabName) tab.InActive();
            else
            {
                tab.Active();
                isOpen = true;
            }
        if (isOpen) view.Show();
        else view.Hide();
    }

    void AuthDone(string tabName)
    {
        if (tabName == AuthenticationTabs.InGameRecoveryStep2) onAccountRecovered.Announce(new());
        else HideTabs();
    }
}
