namespace Tarnwick.Lobby;

/// <summary>Opens the account window when something was refused because the profile is incomplete.</summary>
public sealed class MasterWorkerLinkCompleteProfile : MasterWorkerLink<MasterWorkerCompleteProfile>
{
    protected override void OnSetup() => MasterBroadcast.SubscripBroadcast(this, (CheckLocalAccessForFeatureEvent told) => told.Response switch
    {
        FeatureAccessResponse.SHOW_COMPLETE_PROFILE_PHONE_NUMBER => Worker.Ask(
            AuthenticationTabs.AuthDeviceStep1, "اول شماره‌ات را بگو تا حسابت گم نشود و دوستانت همیشه پیدایت کنند."),
        FeatureAccessResponse.SHOW_COMPLETE_PROFILE_BIRTH_DATE => Worker.Ask(AuthenticationTabs.CompleteProfileAge),
        _ => Task.CompletedTask,
    });
}
