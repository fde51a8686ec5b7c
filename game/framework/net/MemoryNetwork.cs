using System.Net;

namespace Tarnwick.Framework;

/// <summary>A datagram sent from one process to another.</summary>
public sealed record Datagram(GameProcess From, GameProcess To, byte[] Bytes);

/// <summary>
/// A network between processes on one clock controlled by hand. It behaves like the real one, including time-outs. All ports belong to the same machine,
/// whatever address is called.
/// </summary>
public sealed class MemoryNetwork(HandClock clock, int seed = 0) : INetwork
{
    readonly Random random = new(seed);
    readonly Dictionary<int, MemoryEndpoint> ports = [];
    readonly HashSet<GameProcess> disconnected = [];

    /// <summary>Seconds for each datagram, and the most seconds that are randomly added.</summary>
    public double Delay { get; set; }
    public double Jitter { get; set; }

    /// <summary>Fraction of unreliable datagrams that are lost.</summary>
    public double Loss { get; set; }

    /// <summary>Addresses of processes, where a test needs them.</summary>
    public Dictionary<GameProcess, IPAddress> Addresses { get; } = [];

    /// <summary>Raised for every datagram that a process sends, even if it never arrives.</summary>
    public Signal<Datagram> Sent { get; } = new();

    /// <summary>Raised for unreliable datagrams.</summary>
    public Signal<Datagram> SentOnce { get; } = new();

    internal long Now => clock.Now;

    public IEndpoint Open() => new MemoryEndpoint(this, GameProcess.Current);

    /// <summary>Cuts a process off: nobody is told, and data wait until the connection is restored or one side gives up.</summary>
    public void Cut(GameProcess process) => disconnected.Add(process);

    public void Restore(GameProcess process) => disconnected.Remove(process);

    internal bool Joins(GameProcess one, GameProcess other) => disconnected.Count == 0 || !disconnected.Contains(one) && !disconnected.Contains(other);

    internal long Arrival() => Now + (long)((Delay + Jitter * random.NextDouble()) * TimeSpan.TicksPerSecond);

    internal bool IsLost() => Loss > 0 && random.NextDouble() < Loss;

    internal MemoryEndpoint? At(int port) => ports.GetValueOrDefault(port) is { Process.ExitCode: null } listener ? listener : null;

    internal bool Take(int port, MemoryEndpoint listener)
    {
        if (At(port) is not null) return false;
        ports[port] = listener;
        return true;
    }

    internal void Leave(MemoryEndpoint listener)
    {
        foreach (var (port, taker) in ports)
            if (taker == listener) ports.Remove(port);
    }
}
