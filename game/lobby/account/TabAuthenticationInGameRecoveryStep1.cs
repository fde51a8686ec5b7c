namespace Tarnwick.Lobby;

/// <summary>In the lobby: moves this phone to another account by that account's phone number.</summary>
public sealed class TabAuthenticationInGameRecoveryStep1(Component owner, View page, PhoneNumberForm form, Button buttonGotoAuth)
    : TabPhoneNumber(owner, page, form)
{
    const string Unavailable = "Error unavailable number in Recovery Panel", WrongNumber = "Error Wrong number in Recovery Panel";

    protected override Refusal TooShort { get; } = new("InvalidPhoneNumber") { Event = WrongNumber };

    protected override IReadOnlyDictionary<VellErrorCode, Refusal> Refusals { get; } = new Dictionary<VellErrorCode, Refusal>
    {
        [VellErrorCode.PhoneNumberNotExist] = new("PhoneNumberNotExist") { Event = Unavailable, Code = 1 },
        [VellErrorCode.CantLoginWithPhoneNumber] = new("CantLoginWithPhoneNumber") { Notice = true },
        [VellErrorCode.PhoneNumberDoesNotMatch] = new("InvalidPhoneNumber") { Event = Unavailable, Code = 2 },
        [VellErrorCode.CantSigninYet] = new("CantSigninYet") { Notice = true },
        [VellErrorCode.InvalidPhoneNumber] = new("InvalidPhoneNumber") { Event = WrongNumber },
        [VellErrorCode.AccessLimited] = new("ProfileComplete_AccessLimited") { Group = "Lobby", Notice = true },
    };

    public override void Active()
    {
        buttonGotoAuth.Pressed = () => OnChangedTab(AuthenticationTabs.AuthDeviceStep1);
        base.Active();
    }

    protected override async Task<ICodeSent> Request(string phoneNumber) => await VellApi.SendRequestToInGameRecovery(phoneNumber);

    protected override void GoNextTab()
    {
        EventTracerExtensions.AddEvent("Tap next in Recovery Panel");
        OnChangedTab(AuthenticationTabs.InGameRecoveryStep2);
    }
}
