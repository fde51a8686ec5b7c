namespace Tarnwick.Lobby;

/// <summary>The introduction is complete; carries the new player's answers.</summary>
/// <param name="Gender">"Male" or "Female".</param>
/// <param name="Age">In years.</param>
public sealed record OnTutorialEndsEvent(string Gender, int Age, int HowManyToPlay = 0) : IMasterWorkerArgs;

/// <summary>Creates a guest's account from his answers in the introduction. He types nothing, and gets a random name.</summary>
/// <param name="textVersion">Hidden during the introduction.</param>
public sealed class TabAuthenticationTutorialSignup(Component owner, Introduction introduction, Widget textVersion) : BaseAuthenticationTab(owner, introduction)
{
    static readonly Dictionary<VellErrorCode, Refusal> refusals = new()
    {
        [VellErrorCode.NameIsNotUniq] = new("ErrorOnTutorialSignup"),
        [VellErrorCode.AuthAccessDenied] = new("InvalidRequestAuth"),
        [VellErrorCode.InvalidRequest] = new("InvalidRequestAuth"),
        [VellErrorCode.OldVersion] = new("VersionIncorrect"),
    };

    OnTutorialEndsEvent guest = new("", 0);

    public override void Init() => MasterBroadcast.SubscripBroadcast(Owner, (OnTutorialEndsEvent told) => OnTutorialEndsCallback(told));

    public override void Active()
    {
        textVersion.Active = false;
        introduction.Run();
    }

    Task OnTutorialEndsCallback(OnTutorialEndsEvent told)
    {
        textVersion.Active = true;
        guest = told;
        return TryToSignup();
    }

    async Task TryToSignup()
    {
        if (await AskForKey(async () => await WithKey(key => VellApi.TryToTutorialSignup(key, guest.Age, guest.Gender))) is not { Success: true }) return;
        OnAuthenticationDoneEvent(AuthenticationTabs.Signup);
        EventTracerExtensions.AddEvent("Finish Signup Successfully", "Gender", guest.Gender);
    }

    protected override void Refuse(VellErrorCode error)
    {
        GameProcess.Current.Log.Warning(TabName, $"{error}");
        // Shown again behind the popup.
        OnChangedTab(AuthenticationTabs.Signup);
        if (error == VellErrorCode.PostFailed) Connection.Retry(() => TryToSignup().Detach(this)).Detach(this);
        else (refusals.GetValueOrDefault(error) ?? new("ErrorOnTutorialSignupDefault")).Tell();
    }
}
