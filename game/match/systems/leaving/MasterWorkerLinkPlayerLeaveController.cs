namespace Tarnwick.Match.Systems;

/// <summary>Reports on the server who comes, goes and dies; on a phone, takes over the server's list.</summary>
public sealed class MasterWorkerLinkPlayerLeaveController : MasterWorkerLink<MasterWorkerPlayerLeaveController>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageDisconnectedPlayersChanged>(this, told => Worker.UpdateDisconnectList(told.DisconnectedPlayers));
        if (!Worker.IsServer) return;
        MasterBroadcast.SubscripBroadcast(this, (PlayersChangedEvent told) => Worker.UpdateConnections(told.PlayerGroups[PlayerTypeEnum.InGame]));
        MasterBroadcast.SubscripBroadcast(this, (PlayerDeadEvent told) => Worker.OnDeadPlayer(told.ControllerID));
        MasterBroadcast.SubscripBroadcast(this, (TimerStartEvent told) => Worker.UpdateTimerTag(told.TimerTag));
        MasterBroadcast.SubscripBroadcast(this, (GameIsSafeToLeaveEvent _) => Worker.AllowLeaving());
        MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent _) => Worker.StopCheckForLeavers());
        MasterBroadcast.SubscripBroadcast(this, (EventGameOverHyBirdSynced _) => Worker.StopCheckForLeavers());
    }
}
