namespace Tarnwick.Lobby;

/// <summary>The introduction is over, and told this much of the new player.</summary>
/// <param name="Gender">"Male" or "Female".</param>
/// <param name="Age">In years.</param>
public sealed record OnTutorialEndsEvent(string Gender, int Age, int HowManyToPlay = 0) : IMasterWorkerArgs;

/// <summary>Makes an account for a guest out of what he has answered in the introduction. He types nothing, his name is drawn.</summary>
/// <param name="textVersion">Is not to be seen meanwhile.</param>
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
        (textVersion.Active, guest) = (true, told);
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
        // Behind whatever he is told, he stands at the beginning again.
        OnChangedTab(AuthenticationTabs.Signup);
        if (error == VellErrorCode.PostFailed) Connection.Retry(() => TryToSignup().Detach(this)).Detach(this);
        else (refusals.GetValueOrDefault(error) ?? new("ErrorOnTutorialSignupDefault")).Tell();
    }
}
