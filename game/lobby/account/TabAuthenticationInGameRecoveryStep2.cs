namespace Tarnwick.Lobby;

/// <summary>In the lobby: takes the code for the account to which this phone moves.</summary>
public sealed class TabAuthenticationInGameRecoveryStep2(Component owner, View page, CodeForm form) : TabOneTimeCode(owner, page, form, new(
    "Tap verify OTP in Recovery Panel", "Tap Request new OTP in Recovery Panel", "Error Wrong OTP in Recovery Panel", TooShort: 0))
{
    protected override async Task<IKeyTaken> Confirm(string requestToken, string code) => await VellApi.CompleteSignin(requestToken, code);

    protected override async Task<ICodeSent> Resend(string phoneNumber) => await VellApi.SendRequestToInGameRecovery(phoneNumber);

    protected override void Confirmed()
    {
        EventTracerExtensions.AddEvent("Success Recovery Account", "Location", "Main Menu");
        OnAuthenticationDoneEvent(AuthenticationTabs.InGameRecoveryStep2);
    }

    protected override void GoPrevTab() => OnChangedTab(AuthenticationTabs.InGameRecoveryStep1);
}
