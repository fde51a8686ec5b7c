namespace Tarnwick.Lobby;

/// <summary>Takes the code that opens this phone's account.</summary>
public sealed class TabAuthenticationForceSigninStep2(Component owner, View page, CodeForm form) : TabOneTimeCode(
    owner, page, form, new("", "Tap Request new OTP in Registry Panel", "Error Wrong OTP in Registry Panel", TellsWhy: false))
{
    public override void Active()
    {
        base.Active();
        EventTracerExtensions.AddEvent("Tap verify OTP in Registry Panel");
    }

    protected override async Task<IKeyTaken> Confirm(string requestToken, string code) => await VellApi.CompleteSignin(requestToken, code);

    protected override async Task<ICodeSent> Resend(string phoneNumber) => await WithKey(VellApi.SendRequestToForceSignin);

    protected override void Confirmed()
    {
        PublicData.Instance.dataHandler.Remove(RequestToken);
        PublicData.Instance.dataHandler.Remove(PhoneNumber);
        OnAuthenticationDoneEvent(AuthenticationTabs.ForceSigninStep2);
        EventTracerExtensions.AddEvent("Success Registry Account");
    }

    protected override void GoPrevTab() => OnChangedTab(AuthenticationTabs.ForceSigninStep1);
}
