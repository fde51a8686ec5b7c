namespace Tarnwick.Lobby;

/// <summary>Takes the code that proves the phone number.</summary>
public sealed class TabAuthenticationRequestToAuthStep2(Component owner, View page, CodeForm form) : TabOneTimeCode(
    owner, page, form, new("Tap verify OTP in Registry Panel", "Tap Request new OTP in Registry Panel", ""))
{
    protected override bool IsForOwnNumber => true;

    protected override async Task<IKeyTaken> Confirm(string requestToken, string code) => await VellApi.CompleteDeviceAuth(requestToken, code);

    protected override async Task<ICodeSent> Resend(string phoneNumber)
    {
        var answer = await VellApi.SendRequestToAuthDevice(phoneNumber);
        if (answer.ErrorCode is VellErrorCode.AuthenticationCodeFailed or VellErrorCode.PhoneNumberValidationCodeFailed)
            EventTracerExtensions.AddEvent("Error Wrong OTP in Registry Panel");
        return answer;
    }

    protected override void Confirmed()
    {
        PublicData.Instance.dataHandler.Remove(PhoneNumber);
        OnChangedTab(AuthenticationTabs.None);
        OnAuthenticationDoneEvent(AuthenticationTabs.None);
    }

    protected override void GoPrevTab() => OnChangedTab(AuthenticationTabs.AuthDeviceStep1);
}
