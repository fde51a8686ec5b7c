namespace Tarnwick.Lobby;

/// <summary>Opens the account of this phone by a code that is sent to its phone number.</summary>
public sealed class TabAuthenticationForceSigninStep1(Component owner, TabAuthenticationForceSigninStep1Info info) : BaseAuthenticationTab(owner, info)
{
    static readonly Dictionary<VellErrorCode, Refusal> refusals = new()
    {
        [VellErrorCode.RepetitivePhoneNumber] = new("CantLoginWithPhoneNumber") { Event = "Error Duplicate number in Register Panel" },
        [VellErrorCode.CantLoginWithPhoneNumber] = new("CantLoginWithPhoneNumber") { Event = "Error Wrong number in Register Panel", Code = 0 },
        [VellErrorCode.AuthAccessDenied] = new("TooMuchInvalidRequest") { Event = "Error Wrong number in Register Panel", Code = 1 },
    };

    protected override IReadOnlyDictionary<VellErrorCode, Refusal> Refusals => refusals;

    public override void Active()
    {
        info.buttonRequestToForceRecovery.Pressed = () => RequestToForceRecoveryCallback().Detach(this);
        info.buttonBack.Pressed = () => OnChangedTab(AuthenticationTabs.Signup);
        info.PhoneNumber = Status.PhoneNumber;
        base.Active();
    }

    async Task RequestToForceRecoveryCallback()
    {
        if (await SendCode(TabAuthenticationSignupInfo.LeftToRight(Status.PhoneNumber), async () => await WithKey(VellApi.SendRequestToForceSignin)))
            OnChangedTab(AuthenticationTabs.ForceSigninStep2);
    }
}

public sealed class TabAuthenticationForceSigninStep1Info : DoorPage
{
    readonly Label textPhoneNumber = Title("");

    public TabAuthenticationForceSigninStep1Info() : base("Come back") =>
        Fill(Title("خوش برگشتی!"), Hint($"حسابت با همین شماره این‌جاست. {Connection.CodeComes}."), textPhoneNumber, buttonRequestToForceRecovery, buttonBack);

    public Button buttonRequestToForceRecovery { get; } = new("کد را بفرست") { Name = "Send code to me", Style = Buttons.Primary };
    public Button buttonBack { get; } = new("راه دیگری دارم") { Name = "Another way", Style = Buttons.Quiet };

    public string PhoneNumber { set => textPhoneNumber.Text = TabAuthenticationSignupInfo.LeftToRight(value); }
}
