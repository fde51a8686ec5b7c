namespace Tarnwick.Match.Systems;

/// <summary>Sends the result of the match to every phone.</summary>
public sealed class MasterWorkerGameOverLinkNetwork : MasterWorkerLink<MasterWorkerNetworkManager>
{
    MessageGameOver? result;

    public void GameOveredEventCallback(GameOveredEvent e)
    {
        if (!Worker.IsServer) return;
        result = new()
        {
            WinnerTeam = e.WinnerTeam, Time = e.Time, PlayerDetails = e.PlayerDetails, Scored = e.Scored, Allocated = e.Allocated,
        };
        Worker.LinesHandler.SendToGlobal(result);
    }

    /// <summary>Whoever was away when the match ended would wait for ever.</summary>
    public void PlayerConnectedCallback(NetworkConnectionConnected phone)
    {
        if (result is not null) Worker.LinesHandler.SendToPlayer(phone.UniqId, result);
    }
}
