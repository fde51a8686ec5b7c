namespace Tarnwick.Lobby;

/// <summary>Adds a phone number to the player's account.</summary>
public sealed class TabAuthenticationRequestToAuthStep1(Component owner, View page, PhoneNumberForm form, Button buttonGotoRecoveryTab)
    : TabPhoneNumber(owner, page, form)
{
    const string WrongNumber = "Error Wrong number in Register Panel";

    /// <summary>Popups for players who add a phone number or Google account.</summary>
    internal static readonly IReadOnlyDictionary<VellErrorCode, Refusal> OwnersRefusals = new Dictionary<VellErrorCode, Refusal>
    {
        [VellErrorCode.PhoneNumberNotExist] = new("PhoneNumberNotExist") { Event = WrongNumber, Code = 1 },
        [VellErrorCode.CantAuthenticate] = new("PhoneNumberIsInAuthProcess") { Event = WrongNumber, Code = 5 },
        [VellErrorCode.RepetitivePhoneNumber] = new("ProfileComplete_NumberUsedBefore") { Group = "Lobby", Event = "Error Duplicate number in Register Panel" },
        [VellErrorCode.CantLoginWithPhoneNumber] = new("CantLoginWithPhoneNumber") { Event = WrongNumber, Code = 3 },
        [VellErrorCode.PhoneNumberDoesNotMatch] = new("InvalidPhoneNumber") { Event = WrongNumber, Code = 2 },
        [VellErrorCode.CantSigninYet] = new("CantSigninYet") { Event = WrongNumber, Code = 4, Notice = true },
        [VellErrorCode.InvalidPhoneNumber] = new("InvalidPhoneNumber") { Event = WrongNumber, Code = 0 },
    };

    protected override Refusal TooShort { get; } = new("InvalidPhoneNumber") { Event = WrongNumber, Code = 6 };

    protected override IReadOnlyDictionary<VellErrorCode, Refusal> Refusals => OwnersRefusals;
    protected override bool IsForOwnNumber => true;

    public override void Active()
    {
        buttonGotoRecoveryTab.Pressed = () =>
        {
            EventTracerExtensions.AddEvent("Tap Recovery Account btn", "Location", "Main Menu");
            OnChangedTab(AuthenticationTabs.InGameRecoveryStep1);
        };
        if (Page is { IsHidden: true }) EventTracerExtensions.AddEvent("Open Register Panel");
        base.Active();
    }

    public override void InActive()
    {
        Form.textNotice.Active = false;
        base.InActive();
    }

    protected override Task RequestCallback()
    {
        Form.textNotice.Active = false;
        EventTracerExtensions.AddEvent("Tap next in Register Panel");
        return base.RequestCallback();
    }

    protected override async Task<ICodeSent> Request(string phoneNumber) => await VellApi.SendRequestToAuthDevice(phoneNumber);

    protected override void GoNextTab() => OnChangedTab(AuthenticationTabs.AuthDeviceStep2);
}
