namespace Tarnwick.Lobby.Account;

/// <summary>At the door: brings an account back to this phone by its telephone number, or by the Google account that it is bound to.</summary>
/// <param name="status">What the backend last said of this phone.</param>
/// <param name="deviceStatusSync">Asks it again, and tells all tabs.</param>
public sealed class TabAuthenticationRecoveryStep1(
    View panel, PhoneNumberForm form, Button buttonRecoveryWithGoogle, Button buttonGotoSignup, DeviceStatusInfo status, Func<Task>? deviceStatusSync)
    : TabPhoneNumber(panel, form)
{
    const string Unavailable = "Error unavailable number in Recovery Panel", Wrong = "Error Wrong number in Recovery Panel";

    readonly GoogleVisit google = new();
    DeviceStatusInfo status = status;

    protected override Refusal TooShort { get; } = new("InvalidPhoneNumber") { Event = Wrong };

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
        [VellErrorCode.InvalidPhoneNumber] = new("InvalidPhoneNumber") { Event = Wrong },
    };

    public override void SetDeviceStatusInfo(DeviceStatusInfo info) => status = info;

    public override void Active()
    {
        buttonRecoveryWithGoogle.Pressed = () => RequestToRecoveryWithGoogleCallback().Detach(this);
        buttonGotoSignup.Pressed = () => OnChangedTab(AuthenticationTabs.SigninSelect);
        base.Active();
    }

    public override void InActive()
    {
        google.End();
        base.InActive();
    }

    protected override async Task<CodeSent> Request(string phoneNumber)
    {
        var sent = await Ask();
        // The key by which the phone asks gets old while the player types. With a new one it tries once more.
        if (sent.ErrorCode != VellErrorCode.AuthAccessDenied || deviceStatusSync is null) return sent;
        await deviceStatusSync();
        return await Ask();

        async Task<CodeSent> Ask()
        {
            var answer = await VellApi.SendRequestToSignin(status.RequestKey, phoneNumber);
            return new(answer.Success, answer.ErrorCode, answer.RequestToken);
        }
    }

    protected override void GoNextTab()
    {
        EventTracerExtensions.AddEvent("Tap next in Recovery Panel");
        OnChangedTab(AuthenticationTabs.RecoveryStep2);
    }

    async Task RequestToRecoveryWithGoogleCallback()
    {
        if (await google.Begin() is not { Length: > 0 } proof) return;
        var answer = await Waiting.For(() => VellApi.SendRequestToRecoveryWithGoogle(proof));
        if (!answer.Success)
        {
            if (answer.ErrorCode == VellErrorCode.AuthAccessDenied && deviceStatusSync is not null) await deviceStatusSync();
            ErrorHandling(answer.ErrorCode);
            return;
        }
        EventTracerExtensions.AddEvent("Success Recovery Account With Google", "Location", "Login");
        OnAuthenticationDoneEvent(AuthenticationTabs.RecoveryStep2);
    }
}
