namespace Tarnwick.Lobby;

/// <summary>A tab of the sign-in page or of the account window. It doesn't open other tabs itself, but asks its owner to.</summary>
/// <param name="owner">The tab's requests end with this component.</param>
public abstract class BaseAuthenticationTab(Component owner, View page) : BaseTab(page)
{
    /// <summary>Blackboard keys for a code that was requested: its token, and the phone number.</summary>
    protected const string RequestToken = nameof(RequestToken), PhoneNumber = nameof(PhoneNumber);

    readonly BrowserVisit google = new("Login");
    Errand? errand;

    /// <summary>Asks the owner to open the tab of this name; an unknown name closes all tabs.</summary>
    public event Action<string>? ChangedTabEvent;

    /// <summary>The tab has completed its task; carries its name.</summary>
    public event Action<string>? AuthenticationDoneEvent;

    /// <summary>Keeps the sign-in from opening this tab by its index.</summary>
    public bool isLock { get; set; }

    /// <summary>Asks the backend again for this phone's status, and passes it to all tabs.</summary>
    public Func<Task>? deviceStatusSync { get; init; }

    protected Component Owner => owner;

    /// <summary>Whether the tab's codes add a number to the player's account, instead of opening the account of a number.</summary>
    protected virtual bool IsForOwnNumber => false;

    private protected static SentCodes Codes => GameProcess.Current.The<SentCodes>();

    /// <summary>This phone's status, as the backend last told it.</summary>
    protected DeviceStatusInfo Status { get; private set; } = new("", "");

    /// <summary>The tab's own popups for errors.</summary>
    protected virtual IReadOnlyDictionary<VellErrorCode, Refusal>? Refusals => null;

    /// <summary>The popup for unexpected errors.</summary>
    protected virtual string UnknownError => "InvalidRequest";

    public override void InActive()
    {
        google.End();
        base.InActive();
    }

    /// <summary>Lets the player prove his Google account in the browser; null if he gave up.</summary>
    protected Task<string?> ProveGoogle() => google.Begin(GoogleAuthManager.StartGoogleAuthAsync);

    public virtual void SetDeviceStatusInfo(DeviceStatusInfo status) => Status = status;

    protected virtual void OnChangedTab(string tabName) => ChangedTabEvent?.Invoke(tabName);
    protected virtual void OnAuthenticationDoneEvent(string tabName) => AuthenticationDoneEvent?.Invoke(tabName);

    /// <summary>Makes one request at a time. An error is passed to <see cref="Refuse"/>.</summary>
    protected Task<T?> Ask<T>(Func<Task<T>> request) where T : IVellAnswer => (errand ??= new(Refuse)).Ask(owner, request);

    protected virtual void Refuse(VellErrorCode error)
    {
        GameProcess.Current.Log.Warning(TabName, $"{error}");
        var refusal = Refusal.Of(error, Refusals, UnknownError);
        refusal.Tell();
        if (refusal.Next.Length > 0) OnChangedTab(refusal.Next);
    }

    /// <summary>The request key can expire while the player is thinking. Then the request is repeated once with a new key.</summary>
    protected async Task<T> WithKey<T>(Func<string, Task<T>> request) where T : IVellAnswer
    {
        var answer = await request(Status.RequestKey);
        if (answer.ErrorCode != VellErrorCode.AuthAccessDenied || deviceStatusSync is null) return answer;
        await deviceStatusSync();
        return await request(Status.RequestKey);
    }

    /// <summary>Has a code sent to a number, unless the last one is still new. Returns whether the player has a code.</summary>
    protected async Task<bool> SendCode(string number, Func<Task<ICodeSent>> request)
    {
        var token = Codes.Find(IsForOwnNumber, number)?.Token;
        if (token is null)
        {
            if (await Ask(request) is not { Success: true } sent) return false;
            Codes.Add(IsForOwnNumber, number, token = sent.RequestToken);
        }
        PublicData.Instance.dataHandler.Add(RequestToken, token);
        PublicData.Instance.dataHandler.Add(PhoneNumber, number);
        return true;
    }

    /// <summary>Even if the sign-in fails at its last step, the new account key must be kept, or the player could never return.</summary>
    protected Task<IKeyTaken?> AskForKey(Func<Task<IKeyTaken>> request) => Ask(async () =>
    {
        var answer = await request();
        if (answer.AuthKey is { Length: > 0 } key) AccountKey.Value = key;
        return answer;
    });
}

public readonly record struct TabCommandCustom(object[] Data) : ITabCommandData;

public static class AuthenticationTabs
{
    /// <summary>No tab has this name, so asking for it closes them all.</summary>
    public const string None = "TAB_NONE";

    public const string
        Signup = "TAB_SIGNUP", SigninSelect = "TAB_SIGN_IN_SELECT", TutorialSignup = "TAB_TUTORIAL_SIGNUP", SignupGoogle = "TAB_SIGNUP_GOOGLE",
        RecoveryStep1 = "TAB_RECOVERY_STEP1", RecoveryStep2 = "TAB_RECOVERY_STEP2",
        ForceSigninStep1 = "TAB_FORCE_SIGNIN_STEP1", ForceSigninStep2 = "TAB_FORCE_SIGNIN_STEP2",
        CompleteProfileAge = "TAB_IN_GAME_COMPLETE_PROFILE_AGE", AuthSelect = "TAB_AUTH_SELECT",
        AuthDeviceStep1 = "TAB_AUTH_DEVICE_STEP1", AuthDeviceStep2 = "TAB_AUTH_DEVICE_STEP2",
        InGameRecoveryStep1 = "TAB_IN_GAME_RECOVERY_STEP1", InGameRecoveryStep2 = "TAB_IN_GAME_RECOVERY_STEP2";

    /// <summary>Not a tab but a command: takes the result of the browser's sign-in.</summary>
    public const string CollectGoogleToken = "Collect-Google-Token";
}
