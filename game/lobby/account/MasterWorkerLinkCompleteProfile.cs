namespace Tarnwick.Lobby.Account;

/// <summary>Opens the account where a player was refused something because his profile lacks it.</summary>
public sealed class MasterWorkerLinkCompleteProfile : MasterWorkerLink<MasterWorkerCompleteProfile>
{
    protected override void OnSetup() => MasterBroadcast.SubscripBroadcast(this, (CheckLocalAccessForFeatureEvent told) =>
    {
        if (told.Access) return;
        if (told.Response == FeatureAccessResponse.SHOW_COMPLETE_PROFILE_PHONE_NUMBER) Worker.Open(AuthenticationTabs.AuthDeviceStep1);
        if (told.Response == FeatureAccessResponse.SHOW_COMPLETE_PROFILE_BIRTH_DATE) Worker.Open(AuthenticationTabs.CompleteProfileAge);
    });
}
