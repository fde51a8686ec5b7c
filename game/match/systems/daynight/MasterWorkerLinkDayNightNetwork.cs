namespace Tarnwick.Match.Systems;

/// <summary>Tells every phone whether it is day or night, and the night's remaining time.</summary>
public sealed class MasterWorkerLinkDayNightNetwork : MatchNews
{
    public void GoNightSuccessCallback(GoNightSuccessEvent e) =>
        TellAll(new MessageGoNightSuccess { NightCount = e.NightCount, ActiveActions = e.ActiveActions });

    public void GoDaySuccessCallback(GoDaySuccessEvent e) => TellAll(new MessageGoDaySuccess { NightCount = e.NightCount });

    public void NightTimerChangesCallback(NightTimerChangesEvent e) => TellAll(new MessageNightTimeChanges { NightTimer = e.Timer });

    /// <summary>Sent by day, too, because a phone has to know how many nights have passed.</summary>
    public override async Task BringUpToDate(Player player)
    {
        var (isNight, nights, actions) = await MasterJobManager.DoJob(new MasterJobIsNight());
        if (isNight) Tell(player.ConnectionId, new MessageGoNightSuccess { NightCount = nights, ActiveActions = actions });
        else if (nights > 0) Tell(player.ConnectionId, new MessageGoDaySuccess { NightCount = nights });
    }
}
