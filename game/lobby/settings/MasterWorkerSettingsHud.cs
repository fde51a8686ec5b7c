using Tarnwick.Lobby.Account;

namespace Tarnwick.Lobby;

public sealed class MasterWorkerSettingsHud : MasterWorkerAsync
{
    public required View view { get; init; }
    public required IReadOnlyList<BaseSettings> Settings { get; init; }

    // Only one of the two is seen: an account that a phone number brings back needs no other.
    public required Widget BoundAccount { get; init; }
    public required Widget UnboundAccount { get; init; }
    public required Label textActivatedPhoneNumber { get; init; }

    /// <summary>What was set holds before the first sound of the lobby.</summary>
    public override Task PreActivation()
    {
        foreach (var setting in Settings) setting.Active();
        return Task.CompletedTask;
    }

    public override Task ActiveMasterWorker()
    {
        SyncAccountStatusButton().Detach(this);
        return Task.CompletedTask;
    }

    public void ShowSettings()
    {
        if (view.IsVisible) return;
        EventTracerExtensions.AddEvent("Tap setting btn in Main Menu");
        view.Show();
        foreach (var setting in Settings) setting.Show();
        SyncAccountStatusButton().Detach(this);
    }

    public void HideSettings()
    {
        if (view.IsHidden) return;
        EventTracerExtensions.AddEvent("Tap setting Exit btn");
        foreach (var setting in Settings) setting.Hide();
        view.Hide();
    }

    async Task SyncAccountStatusButton()
    {
        if (await VellApi.GetProfile() is not { Display: var profile }) return;
        textActivatedPhoneNumber.Text = profile.PhoneNumber ?? "";
        (BoundAccount.Active, UnboundAccount.Active) = (profile.Authenticate, !profile.Authenticate);
    }

    public void TapOnAccountStatusButton() => Bind().Detach(this);

    async Task Bind()
    {
        await MasterJobManager.DoJob(new MasterJobShowCompleteProfile(CompleteProfileStep.PhoneNumber));
        await SyncAccountStatusButton();
    }
}
