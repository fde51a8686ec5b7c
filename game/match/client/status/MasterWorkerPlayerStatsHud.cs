namespace Tarnwick.Match.Client;

public sealed class MasterWorkerPlayerStatsHud(PlayerStatsPanel panel) : MasterWorkerAsync
{
    public override Task ActiveMasterWorker()
    {
        // A phone is only told its own.
        MasterBroadcast.SubscripBroadcast(this, (PlayerStatsChangedEvent told) =>
        {
            panel.Active = true;
            panel.Wifi = told.Stats["Wifi"];
            panel.Battery(told.Stats["BatteryLevel"], (BatteryState)told.Stats["BatteryStatus"]);
        });
        return Task.CompletedTask;
    }
}
