namespace Tarnwick.Match.Client;

/// <summary>Lets the player leave at any time. If the others still need him, he is warned of the consequences first, also when he closes the window.</summary>
public sealed class MasterWorkerLeaveGameHud(LeaveButton button) : MasterWorkerAsync, IMasterWorkerOwnerId, IAsksBeforeClosing
{
    public readonly Signal onBackToLobby = new();

    BasePopupRequest? question;

    /// <summary>Whether the match can't go on for this player, so that he doesn't leave anybody alone.</summary>
    bool isOver;

    bool isModerator;

    public string OwnerId { get; set; } = "";

    /// <summary>Whether the match runs in the player's own program, and ends with it.</summary>
    public bool EndsWithWindow { get; init; }

    bool Harms => !button.IsFree && !isOver;

    public override Task ActiveMasterWorker()
    {
        button.Pressed = Leave;
        MasterBroadcast.SubscripBroadcast(this, (PlayerAddedEvent told) =>
        {
            if (told.PlayerType != PlayerTypeEnum.WatchMan || told.Player.UniqId != OwnerId) return Task.CompletedTask;
            isModerator = true;
            return Free();
        });
        MasterBroadcast.SubscripBroadcast(this, (PlayerDeadEvent dead) =>
            dead.ControllerID == OwnerId ? Free() : Task.CompletedTask);
        MasterBroadcast.SubscripBroadcast(this, (GameIsSafeToLeaveEvent _) => Open());
        MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent _) => End());
        MasterBroadcast.SubscripBroadcast(this, (EventGameOverHyBirdSynced _) => End());
        MasterBroadcast.SubscripBroadcast(this, (NetworkConnectionDisconnected _) => End());
        MasterBroadcast.SubscripBroadcast(this, (SeatTakenEvent _) => End());
        return Task.CompletedTask;
    }

    async Task Open()
    {
        if (button.IsFree) return;
        await Free();
        await MasterJobManager.DoJob(new MasterJobAddRulingMessage(
            "InGame", "SafeToLeave", PopupGroupName.RulingMessageGlobal, BackgroundButton: true, BackgroundImage: true, NextImage: false));
    }

    Task Free()
    {
        button.IsFree = true;
        return Withdraw();
    }

    Task End()
    {
        isOver = true;
        return Withdraw();
    }

    /// <summary>Leaves without an offer to return.</summary>
    public void LeaveForGood()
    {
        if (VellApi.UniqueId.Length > 0) VellApi.LeaveMatch(PublicData.Instance.dataHandler.Text(PublicDataKeys.MatchId)).Detach("Leaving");
        onBackToLobby.Raise();
    }

    void Leave()
    {
        // A moderator isn't asked before he leaves, so he can return.
        if (button.IsFree && !isModerator) LeaveForGood();
        else if (!AskToLeave()) onBackToLobby.Raise();
    }

    /// <summary>Asks whether the player really wants to leave. False if he can do so without harm.</summary>
    public bool AskToLeave()
    {
        if (Harms) Ask("LeaveGame", onBackToLobby.Raise).Detach(this);
        return Harms;
    }

    /// <summary>Asks a dead player whether he wants to miss the end for another match.</summary>
    public void AskToPlayAgain(Action play) => Ask("PlayAgain", play).Detach(this);

    bool IAsksBeforeClosing.AskBeforeClosing()
    {
        if (!Harms || question is not null) return false;
        Ask(EndsWithWindow ? "CloseGame" : "LeaveGame", () => Process.Quit()).Detach(this);
        return true;
    }

    async Task Ask(string name, Action leave)
    {
        await Withdraw();
        question = (await MasterJobManager.DoJob(new MasterJobAddPopupMaster("InGame", name, PopupGroupName.Message, BackgroundButton: true, [leave, null])
        {
            Closed = () => question = null,
        })).Request;
    }

    async Task Withdraw()
    {
        if (question is not { } asked) return;
        question = null;
        await MasterJobManager.DoJob(new MasterJobWithdrawPopup(asked));
    }
}
