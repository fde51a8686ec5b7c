namespace Tarnwick.Lobby;

/// <summary>A tab of the sign-in or of the player's account. It opens no other tab itself: it asks its owner, and tells him when it is done.</summary>
/// <param name="owner">As long as he lives, there is somebody to go on.</param>
public abstract class BaseAuthenticationTab(Component owner, View page) : BaseTab(page)
{
    /// <summary>Blackboard keys of a code under way: its token, and its number.</summary>
    protected const string RequestToken = nameof(RequestToken), PhoneNumber = nameof(PhoneNumber);

    readonly BrowserVisit google = new("Login");
    Errand? errand;

    /// <summary>Asks for the tab of that name; one that nobody has closes them all.</summary>
    public event Action<string>? ChangedTabEvent;

    /// <summary>Tells which tab has done what it is there for.</summary>
    public event Action<string>? AuthenticationDoneEvent;

    /// <summary>Keeps the sign-in from opening this tab by its index.</summary>
    public bool isLock { get; set; }

    /// <summary>Asks the backend again for this phone's status, and tells all tabs.</summary>
    public Func<Task>? deviceStatusSync { get; init; }

    protected Component Owner => owner;

    /// <summary>This phone's status, as the backend last told it.</summary>
    protected DeviceStatusInfo Status { get; private set; } = new("", "");

    /// <summary>The tab's own answers to errors.</summary>
    protected virtual IReadOnlyDictionary<VellErrorCode, Refusal>? Refusals => null;

    /// <summary>The popup for errors that nobody foresaw.</summary>
    protected virtual string UnknownError => "InvalidRequest";

    public override void InActive()
    {
        google.End();
        base.InActive();
    }

    /// <summary>Gets the proof of the player's Google account; null when he gave up.</summary>
    protected Task<string?> ProveGoogle() => google.Begin(GoogleAuthManager.StartGoogleAuthAsync);

    public virtual void SetDeviceStatusInfo(DeviceStatusInfo status) => Status = status;

    protected virtual void OnChangedTab(string tabName) => ChangedTabEvent?.Invoke(tabName);
    protected virtual void OnAuthenticationDoneEvent(string tabName) => AuthenticationDoneEvent?.Invoke(tabName);

    /// <summary>One thing at a time, and <see cref="Refuse"/> if the answer is no.</summary>
    protected Task<T?> Ask<T>(Func<Task<T>> request) where T : IVellAnswer => (errand ??= new(Refuse)).Ask(owner, request);

    protected virtual void Refuse(VellErrorCode error)
    {
        GameProcess.Current.Log.Warning(TabName, $"{error}");
        var refusal = Refusal.Of(error, Refusals, UnknownError);
        refusal.Tell();
        if (refusal.Next.Length > 0) OnChangedTab(refusal.Next);
    }

    /// <summary>The key by which a phone at the door asks gets old while the player makes up his mind. With a new one it asks once more.</summary>
    protected async Task<T> WithKey<T>(Func<string, Task<T>> request) where T : IVellAnswer
    {
        var answer = await request(Status.RequestKey);
        if (answer.ErrorCode != VellErrorCode.AuthAccessDenied || deviceStatusSync is null) return answer;
        await deviceStatusSync();
        return await request(Status.RequestKey);
    }

    /// <summary>A login that fails at its very end still brings the key, without which nobody gets back in.</summary>
    protected Task<IKeyTaken?> AskForKey(Func<Task<IKeyTaken>> request) => Ask(async () =>
    {
        var answer = await request();
        if (answer.AuthKey is { Length: > 0 } key) GameProcess.Current.The<Preferences>().Set("AuthKey", key);
        return answer;
    });
}

public readonly record struct TabCommandCustom(object[] Data) : ITabCommandData;

public static class AuthenticationTabs
{
    /// <summary>No tab has this name: asking for it closes them all.</summary>
    public const string None = "TAB_NONE";

    public const string
        Signup = "TAB_SIGNUP", SigninSelect = "TAB_SIGN_IN_SELECT", TutorialSignup = "TAB_TUTORIAL_SIGNUP", SignupGoogle = "TAB_SIGNUP_GOOGLE",
        RecoveryStep1 = "TAB_RECOVERY_STEP1", RecoveryStep2 = "TAB_RECOVERY_STEP2",
        ForceSigninStep1 = "TAB_FORCE_SIGNIN_STEP1", ForceSigninStep2 = "TAB_FORCE_SIGNIN_STEP2",
        CompleteProfileAge = "TAB_IN_GAME_COMPLETE_PROFILE_AGE", AuthSelect = "TAB_AUTH_SELECT",
        AuthDeviceStep1 = "TAB_AUTH_DEVICE_STEP1", AuthDeviceStep2 = "TAB_AUTH_DEVICE_STEP2",
        InGameRecoveryStep1 = "TAB_IN_GAME_RECOVERY_STEP1", InGameRecoveryStep2 = "TAB_IN_GAME_RECOVERY_STEP2";

    /// <summary>The one command among them, with what the browser's sign-in brought back.</summary>
    public const string CollectGoogleToken = "Collect-Google-Token";
}
