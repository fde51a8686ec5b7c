namespace Tarnwick.Lobby.Account;

/// <summary>Takes the code that proves the telephone to be the player's own.</summary>
public sealed class TabAuthenticationRequestToAuthStep2(Component owner, View page, CodeForm form) : TabOneTimeCode(
    owner, page, form, new("Tap verify OTP in Registry Panel", "Tap Request new OTP in Registry Panel", ""))
{
    protected override async Task<CodeTaken> Confirm(string requestToken, string code)
    {
        var answer = await VellApi.CompleteDeviceAuth(requestToken, code);
        return new(answer.Success, answer.ErrorCode, answer.AuthKey);
    }

    protected override async Task<CodeSent> Resend(string phoneNumber)
    {
        var answer = await VellApi.SendRequestToAuthDevice(phoneNumber);
        return new(answer.Success, answer.ErrorCode, answer.RequestToken);
    }

    protected override void Confirmed()
    {
        PublicData.Instance.dataHandler.Remove(PhoneNumber);
        OnChangedTab(AuthenticationTabs.None);
        OnAuthenticationDoneEvent(AuthenticationTabs.None);
    }

    protected override void GoPrevTab() => OnChangedTab(AuthenticationTabs.AuthDeviceStep1);
}
