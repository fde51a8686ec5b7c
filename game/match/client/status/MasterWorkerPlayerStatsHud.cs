namespace Tarnwick.Match.Client;

public sealed class MasterWorkerPlayerStatsHud(PlayerStatsPanel panel) : MasterWorkerAsync
{
    public override Task ActiveMasterWorker()
    {
        // The match server sends a phone only its own values.
        MasterBroadcast.SubscripBroadcast(this, (PlayerStatsChangedEvent told) =>
        {
            panel.Active = true;
            panel.Wifi = told.Stats["Wifi"];
            panel.Battery(told.Stats["BatteryLevel"], (BatteryState)told.Stats["BatteryStatus"]);
        });
        return Task.CompletedTask;
    }
}
