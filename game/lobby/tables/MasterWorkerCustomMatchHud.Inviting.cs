namespace Tarnwick.Lobby;

// Invitations to the table.
public sealed partial class MasterWorkerCustomMatchHud
{
    void InviteFriends()
    {
        EventTracerExtensions.AddEvent("Tap Invite Friend btn to Lobby");
        MasterJobManager.DoJob(new MasterJobSocialHudFriendsOverlayRequest(EnumFriendStatus.Friend, Single: false, friends => Invite(friends).Detach(this)))
            .Detach(this);
    }

    async Task Invite(string[] friends)
    {
        if (friends.Length == 0 || table is null) return;
        EventTracerExtensions.AddEvent("Send Invitation to friends");
        var sent = await MasterJobManager.DoJob(new MasterJobSocialHudSendRequestToFriends(table.Id, table.Setting.Password, friends));
        if (!sent.Success) await Popups.Tell("Lobby", "PostFailed");
    }
}
