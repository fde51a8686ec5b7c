namespace Tarnwick.Lobby;

/// <summary>Shows how the account is secured. From here the player adds another proof, or signs out.</summary>
public sealed class TabAuthenticationSelect(Component owner, View page, AccountForm form) : BaseAuthenticationTab(owner, page)
{
    protected override IReadOnlyDictionary<VellErrorCode, Refusal> Refusals => TabAuthenticationRequestToAuthStep1.OwnersRefusals;

    public override void Active()
    {
        form.Google.Button.Pressed = () => ButtonGoogleCallback().Detach(this);
        form.PhoneNumber.Button.Pressed = () => OnChangedTab(AuthenticationTabs.AuthDeviceStep1);
        form.buttonLogOut.Pressed = () => Popups.Ask("Login", "Options-LogOut", () => LogOut().Detach(this), null).Detach(this);
        if (Page is { IsHidden: true }) EventTracerExtensions.AddEvent("Open Register Panel");
        base.Active();
        Fill().Detach(this);
    }

    async Task Fill()
    {
        var profile = (await VellApi.GetProfile())?.Display;
        (form.Google.Value, form.PhoneNumber.Value) = (profile?.Email, profile?.PhoneNumber);
        form.IsGuest = string.IsNullOrEmpty(profile?.Email) && string.IsNullOrEmpty(profile?.PhoneNumber);
    }

    async Task ButtonGoogleCallback()
    {
        if (await ProveGoogle() is not { Length: > 0 } proof) return;
        var answer = await Ask(async () =>
        {
            var answer = await VellApi.SendRequestToAuthDeviceWithGoogle(proof);
            if (answer.Success) await VellApi.SyncProfile();
            return answer;
        });
        if (answer.Success) OnAuthenticationDoneEvent(AuthenticationTabs.None);
    }

    async Task LogOut()
    {
        // For the window, signing out is the same as changing the account: everything starts again.
        if ((await Ask(VellApi.Logout)).Success) OnAuthenticationDoneEvent(AuthenticationTabs.InGameRecoveryStep2);
    }
}
