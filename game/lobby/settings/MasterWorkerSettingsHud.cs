namespace Tarnwick.Lobby;

public sealed class MasterWorkerSettingsHud(SettingsWindow view) : MasterWorkerAsync
{
    readonly BaseSettings[] Settings =
        [new SettingsSound(view.buttonMusicOn, view.buttonMusicOff), new SettingsSilence(view.Silence, view.buttonUnmute)];

    /// <summary>Settings take effect before the lobby's first sound.</summary>
    public override Task PreActivation()
    {
        foreach (var setting in Settings) setting.Active();
        return Task.CompletedTask;
    }

    public override Task ActiveMasterWorker()
    {
        view.Back.Pressed = HideSettings;
        view.buttonAccount.Pressed = view.buttonBind.Pressed = TapOnAccountStatusButton;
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
        if (await VellApi.GetProfile() is { Display: var profile }) view.Show(profile);
    }

    public void TapOnAccountStatusButton() => Bind().Detach(this);

    async Task Bind()
    {
        await MasterJobManager.DoJob(new MasterJobShowCompleteProfile(CompleteProfileStep.PhoneNumber));
        await SyncAccountStatusButton();
    }

    protected override void OnDestroyed()
    {
        foreach (var setting in Settings) setting.Hide();
        base.OnDestroyed();
    }
}
