namespace Tarnwick.Framework;

/// <summary>One datagram on its way from process to process.</summary>
public sealed record Datagram(GameProcess From, GameProcess To, byte[] Bytes);

/// <summary>
/// A network between processes on one clock driven by hand; it behaves as the real one does, time-outs included.
/// All its ports are those of one machine, whatever address is called.
/// </summary>
public sealed class MemoryNetwork(HandClock clock, int seed = 0) : INetwork
{
    readonly Random random = new(seed);
    readonly Dictionary<int, MemoryEndpoint> ports = [];
    readonly HashSet<GameProcess> cut = [];

    /// <summary>Seconds that every datagram needs, and how many more chance may add.</summary>
    public double Delay { get; set; }
    public double Jitter { get; set; }

    /// <summary>The share of what is sent once that never arrives.</summary>
    public double Loss { get; set; }

    /// <summary>Tells every datagram that a process sends, even if it never arrives.</summary>
    public Signal<Datagram> Sent { get; } = new();

    /// <summary>Raised for unreliable datagrams.</summary>
    public Signal<Datagram> SentOnce { get; } = new();

    internal long Now => clock.Now;

    public IEndpoint Open() => new MemoryEndpoint(this, GameProcess.Current);

    /// <summary>Cuts a process off: nobody is told, and what is sent waits until the line is back or somebody gives up.</summary>
    public void Cut(GameProcess process) => cut.Add(process);

    public void Restore(GameProcess process) => cut.Remove(process);

    internal bool Joins(GameProcess one, GameProcess other) => cut.Count == 0 || !cut.Contains(one) && !cut.Contains(other);

    internal long Arrival() => Now + (long)((Delay + Jitter * random.NextDouble()) * TimeSpan.TicksPerSecond);

    internal bool Loses() => Loss > 0 && random.NextDouble() < Loss;

    internal MemoryEndpoint? At(int port) => ports.GetValueOrDefault(port) is { Process.ExitCode: null } listener ? listener : null;

    internal bool Take(int port, MemoryEndpoint listener) => At(port) is null && (ports[port] = listener) == listener;

    internal void Leave(MemoryEndpoint listener)
    {
        foreach (var (port, taker) in ports)
            if (taker == listener) ports.Remove(port);
    }
}
