namespace Tarnwick.Lobby;

/// <summary>Lets friends see where the player goes, and him where they call him.</summary>
public sealed class MasterWorkerLinkHudSocial(MasterWorkerSocialApi social) : MasterWorkerLink<MasterWorkerHudSocial>
{
    /// <summary>For so many seconds an invitation stands.</summary>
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
            // At the table he reads nothing, and wants to be told later.
            if (social.IsConnected) VellApi.LeaveChat().Detach(this);
        });
        MasterBroadcast.SubscripBroadcast(this, (SocialNotificationReceivedEvent told) =>
        {
            // Whoever sits there already would have to get up first.
            if (told.Notification is { IsInvitation: true } call && call.About != PublicData.Instance.dataHandler.Text(PublicDataKeys.LobbyId)) Offer(call).Detach(this);
        });
    }

    public void JoinLobbySuccessCallback(JoinLobbySuccessEvent joined) => social.UpdateStatus(Friend.AtTable, joined.LobbyName);
    public void LeaveLobbySuccessCallback(LeaveLobbySuccessEvent _) => ShowHere();
    public void NetworkConnectionDisconnectedCallback(Balancer.NetworkConnectionDisconnected _) => ShowHere();

    /// <summary>On his way to the match he leaves the place where it was arranged.</summary>
    void ShowHere()
    {
        if (!goesToMatch) social.UpdateStatus(Friend.Here);
    }

    Task Offer(SocialNotice invitation)
    {
        void Accept() => onInvitationAcceptedEvent.Raise(new(invitation.About, invitation.Password, invitation.Setup));
        // He may look first at what he would play.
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
