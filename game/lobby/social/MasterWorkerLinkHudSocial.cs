namespace Tarnwick.Lobby;

/// <summary>Lets friends see where the player goes, and him where they call him.</summary>
public sealed class MasterWorkerLinkHudSocial(MasterWorkerSocialApi social) : MasterWorkerLink<MasterWorkerHudSocial>
{
    /// <summary>Seconds that an invitation stands.</summary>
    const float CloseTime = 15.5f;

    /// <summary>Follows an invitation: the table's id, its password, and what is played there.</summary>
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
            // An invitation to the table at which the player sits already isn't shown.
            if (told.Notification is { IsInvitation: true } call && call.About != PublicData.Instance.dataHandler.Text(PublicDataKeys.LobbyId))
                Offer(call).Detach(this);
        });
    }

    public void JoinLobbySuccessCallback(JoinLobbySuccessEvent joined) => social.UpdateStatus(Friend.AtTable, joined.LobbyName);
    public void LeaveLobbySuccessCallback(LeaveLobbySuccessEvent _) => ShowHere();
    public void NetworkConnectionDisconnectedCallback(Balancer.NetworkConnectionDisconnected _) => ShowHere();

    /// <summary>Tells friends where the player is now.</summary>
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
