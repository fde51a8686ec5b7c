namespace Tarnwick.Lobby;

/// <summary>Lets a player with an account sign in on another phone, by Google or by his phone number.</summary>
public sealed class TabAuthenticationLoginSelect(Component owner, TabAuthenticationLoginSelectInfo info) : BaseAuthenticationTab(owner, info)
{
    const string Unavailable = "Error unavailable number in Recovery Panel";

    static readonly Dictionary<VellErrorCode, Refusal> refusals = new()
    {
        [VellErrorCode.PhoneNumberNotExist] = new("PhoneNumberNotExist") { Event = Unavailable, Code = 1 },
        [VellErrorCode.PhoneNumberDoesNotMatch] = new("InvalidPhoneNumber") { Event = Unavailable, Code = 2 },
        [VellErrorCode.InvalidPhoneNumber] = new("InvalidPhoneNumber") { Event = "Error Wrong number in Recovery Panel" },
    };

    protected override IReadOnlyDictionary<VellErrorCode, Refusal> Refusals => refusals;

    public override void Active()
    {
        info.buttonGoogle.Pressed = () => ButtonGoogleCallback().Detach(this);
        info.buttonPhoneNumber.Pressed = () => OnChangedTab(AuthenticationTabs.RecoveryStep1);
        info.buttonBack.Pressed = () => OnChangedTab(AuthenticationTabs.Signup);
        base.Active();
    }

    async Task ButtonGoogleCallback()
    {
        if (await ProveGoogle() is not { Length: > 0 } proof) return;
        if (await AskForKey(async () => await VellApi.SendRequestToRecoveryWithGoogle(proof)) is not { Success: true }) return;
        EventTracerExtensions.AddEvent("Success Recovery Account", "Location", "Main Menu");
        OnAuthenticationDoneEvent(AuthenticationTabs.InGameRecoveryStep2);
    }
}
