namespace Tarnwick.Match.Client;

/// <summary>Lets the player leave at any time. If the others still need him, he is warned of the consequences first.</summary>
public sealed class MasterWorkerLeaveGameHud(LeaveButton button) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    public readonly Signal onBackToLobby = new();

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        button.Pressed = () => Leave().Detach(this);
        MasterBroadcast.SubscripBroadcast(this, (PlayerAddedEvent told) =>
        {
            if (told.PlayerType == PlayerTypeEnum.WatchMan && told.Player.UniqId == OwnerId) button.IsFree = true;
        });
        MasterBroadcast.SubscripBroadcast(this, (Tarnwick.Match.Systems.PlayerDeadEvent dead) =>
        {
            if (dead.ControllerID == OwnerId) button.IsFree = true;
        });
        MasterBroadcast.SubscripBroadcast(this, (GameIsSafeToLeaveEvent _) => Open());
        return Task.CompletedTask;
    }

    async Task Open()
    {
        if (button.IsFree) return;
        button.IsFree = true;
        await MasterJobManager.DoJob(new MasterJobAddRulingMessage(
            "InGame", "SafeToLeave", PopupGroupName.RulingMessageGlobal, BackgroundButton: true, BackgroundImage: true, NextImage: false));
    }

    /// <summary>Leaves without an offer to return.</summary>
    public void LeaveForGood()
    {
        if (VellApi.UniqueId.Length > 0) VellApi.LeaveMatch(PublicData.Instance.dataHandler.Text(PublicDataKeys.MatchId)).Detach("Leaving");
        onBackToLobby.Raise();
    }

    async Task Leave()
    {
        if (button.IsFree) LeaveForGood();
        else await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "InGame", "LeaveGame", PopupGroupName.Message, BackgroundButton: false, [onBackToLobby.Raise, null]));
    }
}
