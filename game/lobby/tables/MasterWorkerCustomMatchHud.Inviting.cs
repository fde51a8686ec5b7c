namespace Tarnwick.Lobby;

// Invitations to the table.
public sealed partial class MasterWorkerCustomMatchHud
{
    /// <summary>A penalty can keep the player from his friends, but not from his table.</summary>
    void InviteFriends() => RunAlone(async () =>
    {
        EventTracerExtensions.AddEvent("Tap Invite Friend btn to Lobby");
        if (await new Gates(FeatureName.NONE, ReportJobName.LIMIT_ACCESS_SOCIAL_FEATURE).Pass())
            await MasterJobManager.DoJob(
                new MasterJobSocialHudFriendsOverlayRequest(EnumFriendStatus.Friend, Single: false, friends => Invite(friends).Detach(this)));
    });

    async Task Invite(string[] friends)
    {
        if (friends.Length == 0 || table is null) return;
        EventTracerExtensions.AddEvent("Send Invitation to friends");
        var sent = await MasterJobManager.DoJob(new MasterJobSocialHudSendRequestToFriends(table.Id, table.Setting.Password, friends));
        if (!sent.Success) await Popups.Tell("Lobby", "PostFailed");
    }
}
