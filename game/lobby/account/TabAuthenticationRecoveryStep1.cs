namespace Tarnwick.Lobby;

/// <summary>On the sign-in page: restores an account on this phone, by its phone number or Google account.</summary>
public sealed class TabAuthenticationRecoveryStep1(
    Component owner, View page, PhoneNumberForm form, Button buttonRecoveryWithGoogle, Button buttonGotoSignup) : TabPhoneNumber(owner, page, form)
{
    const string Unavailable = "Error unavailable number in Recovery Panel", WrongNumber = "Error Wrong number in Recovery Panel";

    protected override Refusal TooShort { get; } = new("InvalidPhoneNumber") { Event = WrongNumber };

    protected override IReadOnlyDictionary<VellErrorCode, Refusal> Refusals { get; } = new Dictionary<VellErrorCode, Refusal>
    {
        [VellErrorCode.PhoneNumberNotExist] = new("PhoneNumberNotExist") { Event = Unavailable, Code = 1 },
        [VellErrorCode.CantAuthenticate] = new("PhoneNumberIsInAuthProcess") { Event = Unavailable, Code = 6, Notice = true },
        [VellErrorCode.CantSendCodeYet] = new("CantSendCodeYet") { Event = Unavailable, Code = 8 },
        [VellErrorCode.CantLoginWithPhoneNumber] = new("CantLoginWithPhoneNumber") { Event = Unavailable, Code = 3, Notice = true },
        [VellErrorCode.PhoneNumberDoesNotMatch] = new("InvalidPhoneNumber") { Event = Unavailable, Code = 2 },
        [VellErrorCode.InvalidRequest] = new("InvalidRequest") { Event = Unavailable, Code = 5, Notice = true },
        [VellErrorCode.CantSigninYet] = new("CantSigninYet") { Event = Unavailable, Code = 4, Notice = true },
        [VellErrorCode.AccountLocked] = new("AccountLocked") { Event = Unavailable, Code = 7, Notice = true },
        [VellErrorCode.InvalidPhoneNumber] = new("InvalidPhoneNumber") { Event = WrongNumber },
    };

    public override void Active()
    {
        buttonRecoveryWithGoogle.Pressed = () => RequestToRecoveryWithGoogleCallback().Detach(this);
        buttonGotoSignup.Pressed = () => OnChangedTab(AuthenticationTabs.SigninSelect);
        base.Active();
    }

    protected override async Task<ICodeSent> Request(string phoneNumber) => await WithKey(key => VellApi.SendRequestToSignin(key, phoneNumber));

    protected override void GoNextTab()
    {
        EventTracerExtensions.AddEvent("Tap next in Recovery Panel");
        OnChangedTab(AuthenticationTabs.RecoveryStep2);
    }

    async Task RequestToRecoveryWithGoogleCallback()
    {
        if (await ProveGoogle() is not { Length: > 0 } proof) return;
        if (await AskForKey(async () => await WithKey(_ => VellApi.SendRequestToRecoveryWithGoogle(proof))) is not { Success: true }) return;
        EventTracerExtensions.AddEvent("Success Recovery Account With Google", "Location", "Login");
        OnAuthenticationDoneEvent(AuthenticationTabs.RecoveryStep2);
    }
}
