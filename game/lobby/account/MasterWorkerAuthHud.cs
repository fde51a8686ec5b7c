namespace Tarnwick.Lobby;

/// <summary>
/// Takes the player from the start of the program to his account. Players whom the backend recognises are signed in at once; others see the sign-in page.
/// </summary>
public sealed class MasterWorkerAuthHud(Door backGround) : MasterWorkerAsync
{
    /// <summary>Seconds after which the player is told that a request is under way.</summary>
    const double WaitBeforeNote = .5;

    readonly BaseLogin phone = new VellLogin();
    TabController tabs = new(-1, init: false);
    DeviceStatusInfo deviceStatusInfo = new("", "");
    Routine? waiting;

    public readonly Signal onAuthenticationComplete = new();

    public Note Note { get; } = new();
    public required Widget textVersion { get; init; }

    /// <summary>Opens the sign-in page again.</summary>
    public required Action again { get; init; }

    public override async Task ActiveMasterWorker()
    {
        Init();
        ShowWaiting();
        if ((await VersionIsValid()).Correct) Authenticate().Detach(this);
        else Close();
    }

    protected override void OnDestroyed()
    {
        tabs.InActiveAllTabs();
        tabs.UnInitTabs();
        base.OnDestroyed();
    }

    static Task<MasterJobCheckVersionCallback> VersionIsValid() => MasterJobManager.DoJob(new MasterJobCheckVersion(Sync: true));

    void Init()
    {
        Func<Task> sync = SyncRequestKey;
        var door = backGround;
        BaseAuthenticationTab[] pages =
        [
            new TabAuthenticationSignup(this, door.signUpInfo) { TabName = AuthenticationTabs.Signup, deviceStatusSync = sync },
            new TabAuthenticationLoginSelect(this, door.signInInfo) { TabName = AuthenticationTabs.SigninSelect },
            new TabAuthenticationTutorialSignup(this, door.Introduction, textVersion) { TabName = AuthenticationTabs.TutorialSignup, deviceStatusSync = sync },
            new TabAuthenticationRecoveryStep1(this, door.recoveryStep1, door.NumberForm, door.NumberGoogle, door.NumberBack)
            {
                TabName = AuthenticationTabs.RecoveryStep1, deviceStatusSync = sync,
            },
            new TabAuthenticationRecoveryStep2(this, door.recoveryStep2, door.CodeForm) { TabName = AuthenticationTabs.RecoveryStep2, deviceStatusSync = sync },
            new TabAuthenticationForceSigninStep1(this, door.forceSigninStep1Info) { TabName = AuthenticationTabs.ForceSigninStep1, deviceStatusSync = sync },
            new TabAuthenticationForceSigninStep2(this, door.forceSigninStep2, door.ForceCodeForm)
            {
                TabName = AuthenticationTabs.ForceSigninStep2, deviceStatusSync = sync,
            },
            new TabCompleteProfileAge(this, door.BirthDate, door.BirthDateForm) { TabName = AuthenticationTabs.CompleteProfileAge },
            new TabAuthenticationCompleteGoogleSignup(this, door.signupWithGoogle, door.GoogleForm, door.GoogleBack)
            {
                TabName = AuthenticationTabs.SignupGoogle, deviceStatusSync = sync,
            },
        ];
        foreach (var tab in pages)
        {
            tab.ChangedTabEvent += ActiveTab;
            tab.AuthenticationDoneEvent += done => TabDone(done).Detach(this);
        }
        tabs = new(-1, init: true, pages);
        door.signUpInfo.buttonGuest.Pressed = () => ActiveTab(AuthenticationTabs.TutorialSignup);
        door.signUpInfo.buttonForceSignin.Pressed = () => ActiveTab(AuthenticationTabs.ForceSigninStep1);
        door.signUpInfo.buttonPolicyPrivacyDetail.Pressed += static () => EventTracerExtensions.AddEvent("Tap rules in Signup Panel");
        phone.OnLoginSuccess += (_, _) => AuthenticationDone().Detach(this);
        phone.OnLoginFailed += OnPhoneUnknown;
        door.BirthDateLater.Pressed = () => AuthenticationDone().Detach(this);
        door.Closed.TryAgain.Pressed = again;
        door.Closed.SignIn.Pressed = () => ActiveTab(AuthenticationTabs.SigninSelect);
    }

    async Task Authenticate()
    {
        ShowWaiting();
        try { await Enter(); }
        catch (Exception e)
        {
            Process.Log.Error("Sign-in", e);
            SendInAppCustomErrorToServer("Auth Init Exception", $"{e}");
            Close();
        }
    }

    async Task Enter()
    {
        if (await Connection.CheckServer(() => Authenticate().Detach(this)) is VellErrorCode.PostFailed or VellErrorCode.ServerUpdating)
        {
            HideWaiting();
            return;
        }
        if (!await KnockKnock())
        {
            ReInit();
            return;
        }
        switch (deviceStatusInfo.Status)
        {
            case "Active Account":
                await DirectSignin();
                break;
            // An account restored by Google has no key for this phone yet. Without a phone number there would be no other proof.
            case "Assign To Account" when deviceStatusInfo.PhoneNumber.Length == 0:
                await phone.Login();
                break;
            case "New Device" or "Invalid Credentials" or "Assign To Account":
                ActiveTab(AuthenticationTabs.Signup);
                break;
            default:
                Process.Log.Error("KnockKnock", $"The status \"{deviceStatusInfo.Status}\" is unknown.");
                Close();
                break;
        }
    }

    async Task<bool> KnockKnock()
    {
        var answer = await VellApi.KnockKnock(AccountKey.Value);
        if (answer is { Success: true, DeviceStatusInfo: { } told })
        {
            deviceStatusInfo = told;
            foreach (var tab in tabs.Tabs.OfType<BaseAuthenticationTab>()) tab.SetDeviceStatusInfo(told);
            return true;
        }
        Process.Log.Error("KnockKnock Error", $"{answer.ErrorCode}");
        SendInAppCustomErrorToServer("KnockKnock Error", $"{answer.ErrorCode}");
        return false;
    }

    void SendInAppCustomErrorToServer(string name, string description) =>
        VellApi.SendErrorToServer(name, Process.Scenes.Active?.Name ?? "", description).Detach(this);

    /// <summary>Gets a new request key.</summary>
    Task SyncRequestKey() => KnockKnock();

    void ReInit()
    {
        HideWaiting();
        MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "Login", "CantKnockKnock", PopupGroupName.Message, BackgroundButton: false, [() => Authenticate().Detach(this)])).Detach(this);
    }

    async Task DirectSignin()
    {
        var answer = await VellApi.DirectSignin(deviceStatusInfo.RequestKey, AccountKey.Value);
        if (answer.Success)
        {
            if (answer.AuthKey.Length > 0) AccountKey.Value = answer.AuthKey;
            EventTracerExtensions.AddEvent("Sign In");
            await AuthenticationDone();
            return;
        }
        Refuse(answer.ErrorCode);
    }

    /// <summary>Only a phone that has left its account may start again, because a new account would replace the old one.</summary>
    void OnPhoneUnknown(VellErrorCode error)
    {
        if (error == VellErrorCode.NotSignedUp) ActiveTab(AuthenticationTabs.Signup);
        else Refuse(error);
    }

    void Refuse(VellErrorCode error)
    {
        Close(isHeard: error != VellErrorCode.PostFailed);
        Refusal.Of(error).Tell();
    }

    /// <summary>A player who has just returned to his account can add his birthday here, because he has proven who he is.</summary>
    async Task TabDone(string tabName)
    {
        if (tabName != AuthenticationTabs.CompleteProfileAge && await VellApi.GetProfile() is { Display.BirthDateConfirm: false })
            ActiveTab(AuthenticationTabs.CompleteProfileAge);
        else await AuthenticationDone();
    }

    async Task AuthenticationDone()
    {
        if ((await VellApi.GetProfile())?.Display is not { } me) throw new InvalidOperationException("There is no profile after the sign-in.");
        var known = PublicData.Instance.dataHandler;
        known.Add(PublicDataKeys.DisplayName, me.DisplayName);
        known.Add(PublicDataKeys.UniqId, me.UniqId);
        await MasterJobManager.DoJob(new MasterJobInitAuthorizationManager());
        onAuthenticationComplete.Raise();
    }

    // Tabs.

    /// <summary>Opens the tab of this name and closes the others; an unknown name closes all.</summary>
    public void ActiveTab(string tabName)
    {
        HideWaiting();
        backGround.Closed.Hide();
        tabs.ActiveTab(tabName);
        if (tabs.CurrentTab >= 0) backGround.Show();
    }

    /// <summary>Opens a tab by its place in the list, unless it is open already or locked.</summary>
    public void ActiveTab(int index)
    {
        if (index != tabs.CurrentTab && tabs.Tabs[index] is BaseAuthenticationTab { isLock: false } tab) ActiveTab(tab.TabName);
    }

    public void InActiveAllTabs()
    {
        tabs.InActiveAllTabs();
        backGround.Hide();
    }

    void Close(bool isHeard = false)
    {
        ActiveTab(AuthenticationTabs.None);
        backGround.Closed.Open(isHeard);
        backGround.Show();
    }

    void ShowWaiting()
    {
        HideWaiting();
        waiting = Run(async me =>
        {
            await me.Seconds(WaitBeforeNote);
            Note.Loading();
        });
    }

    void HideWaiting()
    {
        waiting?.Stop();
        Note.Clear();
    }
}
