/*
 * Keeps one player's readings as whole numbers under text keys, with start values so that a reader
 * finds an entry before any report has come.
 */
namespace Tarnwick.Match.Server;

public sealed class WorkerPlayerStats(IEntity entity, bool isMine, bool isServer) : BaseEntityWorker(entity)
{
    public readonly Signal<PlayerStatsChangedEvent> OnStatsChecked = new();

    public bool IsMine { get; } = isMine;
    public bool IsServer { get; } = isServer;

    /// <summary>
    /// Keys are case-sensitive: at the start GetStatsValues("Wifi") gives 1, but "wifi" gives -1.
    /// </summary>
    public Dictionary<string, int> Stats { get; } = new()
    {
        ["Wifi"] = 1,
        ["BatteryLevel"] = 1,
        ["BatteryStatus"] = 1,
        ["DC"] = 0,
        ["Alive"] = 1,
    };

    /// <summary>A value; -1 when there is none.</summary>
    public int GetStatsValues(string key) => Stats.GetValueOrDefault(key, -1);

    public override void Active() { }
    public override void Inactive() { }
}
