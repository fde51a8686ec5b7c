namespace Tarnwick.Match.Systems;

/// <summary>Tells every phone who is away, and how long each may still be.</summary>
public sealed class MasterWorkerLinkPlayerLeaveControllerNetwork : MatchNews
{
    public void DisconnectedPlayersCallback(DisconnectedPlayersChangedEvent told) =>
        TellAll(new MessageDisconnectedPlayersChanged { DisconnectedPlayers = told.DisconnectedPlayers });

    public override async Task BringUpToDate(Player player) => Tell(player.ConnectionId, new MessageDisconnectedPlayersChanged
    {
        DisconnectedPlayers = (await MasterJobManager.DoJob(new MasterJobGetPlayersDisconnectInfo())).PlayersDisconnectInfo,
    });
}
