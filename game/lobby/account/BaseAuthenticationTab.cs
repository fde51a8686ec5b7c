namespace Tarnwick.Lobby.Account;

/// <summary>A tab of the sign-in or of the player's account. It opens no other tab itself: it asks its owner, and tells him when it is done.</summary>
public abstract class BaseAuthenticationTab : BaseTab
{
    /// <summary>What a code that is under way is known by, and to whom it went.</summary>
    protected const string RequestToken = nameof(RequestToken), PhoneNumber = nameof(PhoneNumber);

    /// <summary>Asks for the tab of that name; one that nobody has closes them all.</summary>
    public event Action<string>? ChangedTabEvent;

    /// <summary>Tells which tab has done what it is there for.</summary>
    public event Action<string>? AuthenticationDoneEvent;

    /// <summary>Keeps the sign-in from opening this tab by its index.</summary>
    public bool isLock { get; set; }

    public override void Init() { }
    public override void RunCommand(string commandName, ITabCommandData? iArgs) { }
    public override void Active() { }
    public override void InActive() { }

    /// <summary>Tells what the backend last said of this phone.</summary>
    public virtual void SetDeviceStatusInfo(DeviceStatusInfo status) { }

    protected virtual void OnChangedTab(string tabName) => ChangedTabEvent?.Invoke(tabName);
    protected virtual void OnAuthenticationDoneEvent(string tabName) => AuthenticationDoneEvent?.Invoke(tabName);

    protected static void UpdateAuthKey(string key) => GameProcess.Current.The<Preferences>().Set("AuthKey", key);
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
