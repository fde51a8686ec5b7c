namespace Tarnwick.Lobby;

/// <summary>Signs in players who have a token from an earlier version of the program. It has no tabs of its own: a scene must provide them.</summary>
public sealed class MasterWorkerAuthenticationHud : MasterWorkerAsync
{
    public readonly Signal onAuthenticationComplete = new(), inCorrectVersion = new();

    BaseAuthenticationTab[] tabs = [];
    string currentTab = "";

    public override Task ActiveMasterWorker()
    {
        (currentTab, tabs) = ("", []);
        return Task.CompletedTask;
    }

    public void CheckAndRunLogin() => (VellApi.CheckToken ? Login() : PreAuthentication()).Detach(this);

    /// <summary>Whether the services are open.</summary>
    public async Task<bool> CheckServer()
    {
        var status = await Connection.CheckServer(CheckAndRunLogin);
        if (status == VellErrorCode.PostFailed) Process.Log.Info("ProjectStatus", "Failed");
        return status is not (VellErrorCode.PostFailed or VellErrorCode.ServerUpdating);
    }

    public void ActiveTab(string tabName)
    {
        if (tabName == currentTab) return;
        currentTab = tabName;
        foreach (var tab in tabs)
            if (tab.TabName == tabName) tab.Active();
            else tab.InActive();
    }

    async Task Login()
    {
        var answer = await VellApi.Login();
        switch (answer)
        {
            case { Success: true }:
                await AuthenticationDone();
                break;
            case { ErrorCode: VellErrorCode.UnAuthenticated }:
                await PreAuthentication();
                break;
            case { ErrorCode: VellErrorCode.OldVersion }:
                inCorrectVersion.Raise();
                break;
            case { ErrorCode: VellErrorCode.TryLater }:
                await Connection.Retry(() => Login().Detach(this), "لطفا چند دقیقه دیگر تلاش کنید.");
                break;
            default:
                await Connection.Retry(() => Login().Detach(this));
                break;
        }
    }

    async Task PreAuthentication()
    {
        var answer = await VellApi.PreAuthentication();
        if (answer.Success)
        {
            PublicData.Instance.dataHandler.Add(PublicDataKeys.TempPhoneNumber, answer.PhoneNumber);
            ActiveTab("LoginStep1");
        }
        else if (answer.ErrorCode == VellErrorCode.NotRegistered) ActiveTab("RegisterStep1");
        else if (answer.ErrorCode == VellErrorCode.OldVersion) inCorrectVersion.Raise();
        else await Connection.Retry(() => PreAuthentication().Detach(this));
    }

    async Task AuthenticationDone()
    {
        if ((await VellApi.GetProfile())?.Display is not { Age: >= 1 } me)
        {
            ActiveTab("RegisterStep3");
            return;
        }
        var known = PublicData.Instance.dataHandler;
        known.Add(PublicDataKeys.DisplayName, me.DisplayName);
        known.Add(PublicDataKeys.UniqId, me.UniqId);
        onAuthenticationComplete.Raise();
        EventTracerExtensions.AddEvent("Sign In");
    }
}
