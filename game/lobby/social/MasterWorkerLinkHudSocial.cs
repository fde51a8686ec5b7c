namespace Tarnwick.Lobby;

/// <summary>Shows friends where the player is, and the player their invitations.</summary>
public sealed class MasterWorkerLinkHudSocial(MasterWorkerSocialApi social) : MasterWorkerLink<MasterWorkerHudSocial>
{
    /// <summary>Seconds for which an invitation is shown.</summary>
    const float CloseTime = 15.5f;

    /// <summary>The player has accepted an invitation; carries the table's id, password and setup.</summary>
    public MasterWorkerEvent<InvitationAccepted> onInvitationAcceptedEvent { get; } = new();

    bool goesToMatch;

    protected override void OnSetup()
    {
        social.UpdateStatus(Friend.Here);
        MasterBroadcast.SubscripBroadcast(this, (BeforeLoadMatchEvent _) =>
        {
            goesToMatch = true;
            social.UpdateStatus(Friend.InMatch);
            Worker.Chats.LeaveAll();
        });
        MasterBroadcast.SubscripBroadcast(this, (SocialNotificationReceivedEvent told) =>
        {
            // Invitations to the table at which the player already sits aren't shown.
            if (told.Notification is { IsInvitation: true } call && call.About != PublicData.Instance.dataHandler.Text(PublicDataKeys.LobbyId))
                Offer(call).Detach(this);
        });
    }

    public void JoinLobbySuccessCallback(JoinLobbySuccessEvent joined) => social.UpdateStatus(Friend.AtTable, joined.LobbyName);
    public void LeaveLobbySuccessCallback(LeaveLobbySuccessEvent _) => ShowHere();
    public void NetworkConnectionDisconnectedCallback(Balancer.NetworkConnectionDisconnected _) => ShowHere();

    /// <summary>Shows friends that the player is in the menu, unless he is on his way to a match.</summary>
    void ShowHere()
    {
        if (!goesToMatch) social.UpdateStatus(Friend.Here);
    }

    Task Offer(SocialNotice invitation)
    {
        void Accept() => onInvitationAcceptedEvent.Raise(new(invitation.About, invitation.Password, invitation.Setup));
        // Shows the invitation's deck.
        void ShowDeck()
        {
            if (DeckInformation.TryRead(invitation.Deck) is { } deck) MasterJobManager.DoJob(new MasterJobViewDeck(deck, Accept)).Detach(this);
        }
        return MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "Lobby", "InviteLobbyRequest", PopupGroupName.InviteRequest, BackgroundButton: false, [Accept, ShowDeck, null],
            ["", "", "", invitation.SenderName, invitation.AboutName], RImages: [VellResources.GetSprite(SetupInfoDisplayHud.Of(invitation.Setup).icon)],
            CustomDynamicData: [new("CloseTime", CloseTime)]));
    }
}

public sealed record InvitationAccepted(string LobbyId, string Password, string Setup) : IMasterWorkerArgs
{
    public override string ToString() => LobbyId;
}
