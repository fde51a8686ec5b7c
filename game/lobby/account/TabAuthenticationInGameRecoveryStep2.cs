namespace Tarnwick.Lobby.Account;

/// <summary>In the lobby: takes the code for the account to which this phone moves.</summary>
public sealed class TabAuthenticationInGameRecoveryStep2(Component owner, View page, CodeForm form) : TabOneTimeCode(owner, page, form, new(
    "Tap verify OTP in Recovery Panel", "Tap Request new OTP in Recovery Panel", "Error Wrong OTP in Recovery Panel", TooShort: 0))
{
    protected override async Task<CodeTaken> Confirm(string requestToken, string code)
    {
        var answer = await VellApi.CompleteSignin(requestToken, code);
        return new(answer.Success, answer.ErrorCode, answer.AuthKey);
    }

    protected override async Task<CodeSent> Resend(string phoneNumber)
    {
        var answer = await VellApi.SendRequestToInGameRecovery(phoneNumber);
        return new(answer.Success, answer.ErrorCode, answer.RequestToken);
    }

    protected override void Confirmed()
    {
        EventTracerExtensions.AddEvent("Success Recovery Account", "Location", "Main Menu");
        OnAuthenticationDoneEvent(AuthenticationTabs.InGameRecoveryStep2);
    }

    protected override void GoPrevTab() => OnChangedTab(AuthenticationTabs.InGameRecoveryStep1);
}
