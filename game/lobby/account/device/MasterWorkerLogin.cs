namespace Tarnwick.Lobby;

/// <summary>Signs a player in by his phone alone; a new player is asked only for a name. Scenes use it in place of the sign-in page.</summary>
public sealed class MasterWorkerLogin : MasterWorkerAsync
{
    const int ShortestName = 3, LongestName = 12;
    const char Space = ' ', HalfSpace = '\u200c';
    const string Forbidden = "!@#$%^&*()=+[]{};:,\u200c<>./?";

    readonly BaseLogin loginer = new VellLogin();
    bool permissionToLogin = true;

    public readonly MasterWorkerEvent<LoginCompleteEvent> onLoginCompleteEvent = new();

    public required View signInView { get; init; }
    public required Button signInButton { get; init; }
    public required TextInput inputField { get; init; }
    public required Toggle ruleToggle { get; init; }
    public string legalCharacter { get; init; } = "1234567890abcdefghijklmnopqrstuvwxyzضصثقفغعهخحجچشسیبلاتنمکگپظطزرذدئوآژيء -_";

    public override Task ActiveMasterWorker()
    {
        loginer.OnLoginSuccess += LoginComplete;
        loginer.OnSignupSuccess += LoginComplete;
        loginer.OnLoginFailed += LoginFailedCallback;
        loginer.OnSignupFailed += OnSignupFailedCallback;
        ruleToggle.Changed = ToggleChanged;
        signInButton.Pressed = SignUp;
        ToggleChanged(ruleToggle.IsOn);
        return Task.CompletedTask;
    }

    public void ToggleChanged(bool isOn) => signInButton.Interactable = ruleToggle.IsOn;

    public void LoginStart() => Login().Detach(this);
    public void SignUp() => SignUp(inputField.Text).Detach(this);

    async Task Login()
    {
        await CheckServer();
        if (permissionToLogin) await loginer.Login();
    }

    async Task SignUp(string name)
    {
        if (name.Length == 0) return;
        await CheckServer();
        if (permissionToLogin && await PassNameConditions(name)) await loginer.SignUp(name);
    }

    /// <summary>Tells the player what is wrong with his name; true for a good one.</summary>
    async Task<bool> PassNameConditions(string name)
    {
        var fault = Fault(name);
        if (fault.Length > 0) await Tell("Profile", fault);
        return fault.Length == 0;
    }

    /// <summary>Tells the player if the services are closed. Without an answer, the sign-in is still tried, because it reports its own errors.</summary>
    async Task CheckServer()
    {
        permissionToLogin &= await Connection.CheckServer(() => CheckServer().Detach(this)) != VellErrorCode.ServerUpdating;
    }

    /// <summary>Name of the popup that explains what is wrong with a name; empty for a good one.</summary>
    public string Fault(string name)
    {
        if (name[0] == Space || name[^1] == Space) return "StartEndSpace";
        for (var i = 0; i < name.Length; i++)
        {
            var next = i + 1 < name.Length ? name[i + 1] : '\0';
            if (name[i] == Space && next == Space) return "TwoOrMoreSpace";
            if (name[i] == HalfSpace && next == HalfSpace) return "TwoOrMoreHalfSpace";
            if (!legalCharacter.Contains(char.ToLowerInvariant(name[i]))) return "HasSpecialChars";
        }
        return
            CheckDisplayName(name, out var error) ? ""
            : error == 0 ? "NotEnoughCharacter"
            : "HasSpecialChars";
    }

    /// <param name="error">0 if the length is wrong.</param>
    public static bool CheckDisplayName(string name, out int error)
    {
        error = name.Length is < ShortestName or > LongestName ? 0 : 1;
        return error == 1 && !name.Any(static c => Forbidden.Contains(c)) && !string.IsNullOrWhiteSpace(name);
    }

    void LoginComplete(string uniqId, string displayName)
    {
        var known = PublicData.Instance.dataHandler;
        known.Add(PublicDataKeys.DisplayName, displayName);
        known.Add(PublicDataKeys.UniqId, uniqId);
        signInView.Hide();
        onLoginCompleteEvent.Raise(new());
    }

    void LoginFailedCallback(VellErrorCode code)
    {
        if (code == VellErrorCode.NotSignedUp) signInView.Show();
        else Refused(code, LoginStart).Detach(this);
    }

    void OnSignupFailedCallback(VellErrorCode code) =>
        (code == VellErrorCode.NameIsNotUniq ? Tell("Login", "NameIsNotUniq") : Refused(code, SignUp)).Detach(this);

    static Task Refused(VellErrorCode code, Action again) =>
        code == VellErrorCode.InvalidBundleIdentity ? Tell("Login", "InvalidBundleIdentity", mayClose: false) : Connection.Retry(again);

    static Task Tell(string group, string popup, bool mayClose = true) =>
        MasterJobManager.DoJob(new MasterJobAddPopupMaster(group, popup, PopupGroupName.Message, mayClose, []));
}
