namespace Tarnwick.Match.Systems;

/// <summary>Sends the result of the match to every phone.</summary>
public sealed class MasterWorkerGameOverLinkNetwork : MatchNews
{
    MessageGameOver? result;

    public void GameOveredEventCallback(GameOveredEvent e)
    {
        result = new()
        {
            WinnerTeam = e.WinnerTeam, Time = e.Time, PlayerDetails = e.PlayerDetails, Scored = e.Scored, Allocated = e.Allocated,
        };
        TellAll(result);
    }

    /// <summary>A phone that was away when the match ended would wait for ever.</summary>
    public override Task BringUpToDate(Player player)
    {
        if (result is not null) Tell(player.ConnectionId, result);
        return Task.CompletedTask;
    }
}
