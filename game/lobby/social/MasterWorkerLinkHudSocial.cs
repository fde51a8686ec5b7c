using Tarnwick.Lobby.Origin;

namespace Tarnwick.Lobby.Social;

/// <summary>Lets friends see where the player goes, and him where they call him.</summary>
public sealed class MasterWorkerLinkHudSocial(MasterWorkerSocialApi social) : MasterWorkerLink<MasterWorkerHudSocial>
{
    /// <summary>For so many seconds an invitation stands.</summary>
    const float CloseTime = 15.5f;

    /// <summary>Follows an invitation: the table's id, its password, and what is played there.</summary>
    public MasterWorkerEvent<InvitationAccepted> onInvitationAcceptedEvent { get; } = new();

    protected override void OnSetup()
    {
        social.Show(Friend.Here);
        MasterBroadcast.SubscripBroadcast(this, (Origin.NetworkConnectionDisconnected _) => social.Show(Friend.Here));
        MasterBroadcast.SubscripBroadcast(this, (BeforeLoadMatchEvent _) =>
        {
            social.Show(Friend.InMatch);
            // At the table he reads nothing, and wants to be told later.
            VellApi.LeaveChannel().Detach(this);
        });
        MasterBroadcast.SubscripBroadcast(this, (SocialNotificationReceivedEvent told) =>
        {
            if (told.Notification.IsInvitation) Offer(told.Notification).Detach(this);
        });
    }

    Task Offer(SocialNotice invitation) => MasterJobManager.DoJob(new MasterJobAddPopupMaster(
        "Lobby", "InviteLobbyRequest", PopupGroupName.InviteRequest, BackgroundButton: false,
        [() => onInvitationAcceptedEvent.Raise(new(invitation.About, invitation.Password, invitation.Setup)), null],
        ["", "", "", invitation.SenderName, invitation.AboutName], CustomDynamicData: [new("CloseTime", CloseTime)]));
}

public sealed record InvitationAccepted(string LobbyId, string Password, string Setup) : IMasterWorkerArgs
{
    public override string ToString() => LobbyId;
}
