namespace Tarnwick.Lobby.Account;

/// <summary>What the account is bound to. From here the player binds more to it, or leaves it.</summary>
public sealed class TabAuthenticationSelect(View panel, AccountForm form) : BaseAuthenticationTab
{
    readonly GoogleVisit google = new();

    public override void Active()
    {
        form.Google.Button.Pressed = () => ButtonGoogleCallback().Detach(this);
        form.PhoneNumber.Button.Pressed = () => OnChangedTab(AuthenticationTabs.AuthDeviceStep1);
        form.buttonLogOut.Pressed = () => MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "Login", "Options-LogOut", PopupGroupName.Message, BackgroundButton: true, [() => LogOut().Detach(this), null])).Detach(this);
        if (panel.IsHidden) EventTracerExtensions.AddEvent("Open Register Panel");
        panel.Show();
        Fill().Detach(this);
    }

    public override void InActive()
    {
        google.End();
        panel.Hide();
    }

    async Task Fill()
    {
        var profile = (await VellApi.GetProfile())?.Display;
        (form.Google.Value, form.PhoneNumber.Value) = (profile?.Email, profile?.PhoneNumber);
        form.IsGuest = string.IsNullOrEmpty(profile?.Email) && string.IsNullOrEmpty(profile?.PhoneNumber);
    }

    async Task ButtonGoogleCallback()
    {
        if (await google.Begin() is not { Length: > 0 } proof) return;
        var answer = await Waiting.For(() => VellApi.SendRequestToAuthDeviceWithGoogle(proof));
        if (!answer.Success)
        {
            ErrorHandler(answer.ErrorCode);
            return;
        }
        OnChangedTab(AuthenticationTabs.None);
        OnAuthenticationDoneEvent(AuthenticationTabs.None);
        await VellApi.SyncProfile();
    }

    async Task LogOut()
    {
        var answer = await Waiting.For(VellApi.Logout);
        // To whoever owns the tabs, another account and none are the same: all begins anew.
        if (answer.Success) OnAuthenticationDoneEvent(AuthenticationTabs.InGameRecoveryStep2);
        else ErrorHandler(answer.ErrorCode);
    }

    void ErrorHandler(VellErrorCode error)
    {
        GameProcess.Current.Log.Warning(TabName, $"Error TryToSignin {error}");
        var refusal = Refusal.Of(error, TabAuthenticationRequestToAuthStep1.ToOwner);
        refusal.Tell();
        if (refusal.Next.Length > 0) OnChangedTab(refusal.Next);
    }
}
