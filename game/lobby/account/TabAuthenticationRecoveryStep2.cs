namespace Tarnwick.Lobby;

/// <summary>On the sign-in page: takes the code for an account that is restored on this phone.</summary>
public sealed class TabAuthenticationRecoveryStep2(Component owner, View page, CodeForm form) : TabOneTimeCode(
    owner, page, form, new("", "Tap Request new OTP in Recovery Panel", "Error Wrong OTP in Recovery Panel"))
{
    protected override async Task<IKeyTaken> Confirm(string requestToken, string code) => await VellApi.CompleteSignin(requestToken, code);

    protected override async Task<ICodeSent> Resend(string phoneNumber) => await WithKey(key => VellApi.SendRequestToSignin(key, phoneNumber));

    protected override void Confirmed()
    {
        EventTracerExtensions.AddEvent("Success Recovery Account", "Location", "Login");
        PublicData.Instance.dataHandler.Remove(PhoneNumber);
        OnAuthenticationDoneEvent(AuthenticationTabs.RecoveryStep2);
    }

    protected override void GoPrevTab() => OnChangedTab(AuthenticationTabs.RecoveryStep1);
}
