namespace Tarnwick.Match.Systems;

/// <summary>Tells the roster who comes and goes: on the server by the connections, on a phone by the server's messages.</summary>
public sealed class MasterWorkerLinkPlayers : MasterWorkerLink<MasterWorkerPlayers>
{
    Dictionary<PlayerTypeEnum, Player[]> waitingPlayers = [];
    bool setupLoaded;

    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessagePlayersChanged>(this, message =>
        {
            waitingPlayers = message.Players;
            if (setupLoaded) SeatWaiting();
        });
        MessageManager.SubscribeReusable<MessagePlayerUpdated>(this, message => Worker.UpdatePlayer(
            message.Type, message.ControllerId, message.UniqId, message.DisplayName, message.Data, message.PeerId));
        MessageManager.SubscribeReusable<MessageSyncRemovedPlayers>(this, message => Remove(message.DeadIds).Detach(this));
        MessageManager.SubscribeReusable<MessagePlayerDead>(this, message => Remove(message.ControllerID).Detach(this));
        MessageManager.SubscribeReusable<MessageDeacCountChange>(this, message => Worker.SetDeadNumber(message.DeadNumber));
        MasterBroadcast.SubscripBroadcast(this, (SetupReadyEvent _) =>
        {
            if (setupLoaded) return;
            setupLoaded = true;
            SeatWaiting();
        });
    }

    /// <summary>Takes over the seats that the server sent last. An empty group is cleared; nobody else loses his seat.</summary>
    void SeatWaiting()
    {
        var groups = waitingPlayers;
        waitingPlayers = [];
        foreach (var (type, players) in groups)
        {
            if (players.Length == 0) Worker.ResetGroup(type).Detach(this);
            foreach (var player in players) Worker.ValidateAndAddInGroup(type, player).Detach(this);
        }
    }

    async Task Remove(params string[] ids)
    {
        foreach (var id in ids) await Worker.RemovePlayer(id);
    }

    public void PlayerConnectedCallback(NetworkConnectionConnected connected)
    {
        var data = connected.CustomData.Where(MayTell).DistinctBy(static entry => entry.key);
        var joining = new Player(connected.UniqId, -1, connected.UniqId, connected.DisplayName, data, connected.ConnectedPeer);
        Worker.ValidateAndAddPlayer(joining, connected.DeviceId).Detach(this);
    }

    /// <summary>Whether a phone may set this entry of its player's data, which everybody is sent. The rest is the server's.</summary>
    static bool MayTell(CustomDynamicData entry) => entry.key switch
    {
        PublicDataKeys.Custom => entry.value.stringValue.Length <= MessageUserConnectionData.LongestCustom,
        PublicDataKeys.MedalId or PublicDataKeys.MedalLevel or PublicDataKeys.DisplayNameColor or "WatchManLevel" =>
            entry.value.type is DynamicVariableType.Int,
        _ => false,
    };

    public void PlayerAfterDisconnectedCallback(NetworkConnectionDisconnected disconnected)
    {
        if (Worker.IsServer) Worker.RemovePeerToPlayer(disconnected.DisconnectedPeer).Detach(this);
    }

    public void DisconnectedPlayersCallback(DisconnectedPlayersChangedEvent told) =>
        Worker.Leavers = [.. told.DisconnectedPlayers.Where(static player => player.Left).Select(static player => player.UniqId)];

    public void OnPreGameTimerEndCallback(TimerEndsEvent ended)
    {
        if (ended.TimerTag is TimerTag.PreGame or TimerTag.Hybird_PreGame) Worker.SortPlayerList();
    }
}
