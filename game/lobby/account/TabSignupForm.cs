namespace Tarnwick.Lobby;

/// <summary>Creates an account from a form.</summary>
public abstract class TabSignupForm(Component owner, View page, SignupForm form) : BaseAuthenticationTab(owner, page)
{
    static readonly Dictionary<VellErrorCode, Refusal> refusals = new()
    {
        // The same proof would fail again, so the player must start again.
        [VellErrorCode.GoogleAccountCanNotValidate] = new("GoogleAccountCanNotValidate") { Next = AuthenticationTabs.Signup },
        [VellErrorCode.AuthAccessDenied] = new("FailedConnection"),
        [VellErrorCode.InvalidRequest] = new("InvalidRequest"),
        [VellErrorCode.OldVersion] = new("VersionIncorrect"),
    };

    protected SignupForm Form => form;

    /// <summary>A free name, if the chosen one is taken.</summary>
    protected string OfferedNames { get; set; } = "";

    protected override IReadOnlyDictionary<VellErrorCode, Refusal> Refusals => refusals;
    protected override string UnknownError => "ErrorOnTutorialSignupDefault";

    /// <summary>Analytics event for opening the form.</summary>
    protected abstract string Opened { get; }

    protected abstract Task<IKeyTaken> Request(string requestKey);

    /// <summary>Called when the account exists. Its key is already stored.</summary>
    protected abstract void Finished();

    public override void Active()
    {
        form.buttonSignup.Pressed = () => TryToSignup().Detach(this);
        if (Page is { IsHidden: true }) EventTracerExtensions.AddEvent(Opened);
        base.Active();
    }

    async Task TryToSignup()
    {
        if (await AskForKey(() => WithKey(Request)) is { Success: true }) Finished();
    }

    protected override void Refuse(VellErrorCode error)
    {
        form.SuggestedName = OfferedNames;
        form.textError.SetTerm(Array.Find(form.errorMessages, known => known.error == error)?.message ?? "");
        if (OfferedNames.Length > 0) EventTracerExtensions.AddEvent("Error Duplicate name", "SignUp", "Rename");
        base.Refuse(error);
    }
}
