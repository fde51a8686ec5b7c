namespace Tarnwick.Match.Systems;

/// <summary>The state of a player's phone. The phone measures it, the server keeps it.</summary>
public sealed class WorkerPlayerStats(IEntity entity, bool isMine, bool isServer) : BaseEntityWorker(entity)
{
    const double Pause = 5;

    /// <summary>Connection quality for no network. Lower is better, 0 is best.</summary>
    const int NoNetwork = 30;

    public readonly Signal<PlayerStatsChangedEvent> OnStatsChecked = new();

    Routine? check;

    public bool IsMine { get; } = isMine;

    public Dictionary<string, int> Stats { get; } = new()
    {
        ["Wifi"] = 1,
        ["BatteryLevel"] = 1,
        ["BatteryStatus"] = 1,
        ["DC"] = 0,
        ["Alive"] = 1,
    };

    /// <summary>The value for a key; -1 without one.</summary>
    public int GetStatsValues(string key) => Stats.GetValueOrDefault(key, -1);

    public override void Active()
    {
        if (!(IsMine || isServer) || Entity is not Component host) return;
        check = host.Run(async me =>
        {
            for (; ; await me.Seconds(Pause))
            {
                if (IsMine) Measure();
                OnStatsChecked.Raise(new(Entity, Stats));
            }
        });
    }

    public override void Inactive() => check?.Stop();

    void Measure()
    {
        var device = GameProcess.Current.The<Device>();
        Stats["Wifi"] = device.IsOnline ? 1 : NoNetwork;
        Stats["BatteryLevel"] = (int)(device.Battery.Fraction * 100);
        Stats["BatteryStatus"] = (int)device.Battery.State;
    }
}
