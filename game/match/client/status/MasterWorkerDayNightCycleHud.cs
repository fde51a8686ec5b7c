namespace Tarnwick.Match.Client;

/// <summary>Changes the room between day and night.</summary>
public sealed class MasterWorkerDayNightCycleHud(Room room) : MasterWorkerAsync
{
    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (GoDaySuccessEvent _) => { room.IsNight = false; });
        MasterBroadcast.SubscripBroadcast(this, (GoNightSuccessEvent _) => { room.IsNight = true; });
        return Task.CompletedTask;
    }
}
