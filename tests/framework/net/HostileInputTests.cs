using System.Reflection;

namespace Tarnwick.Tests.Framework;

public class HostileInputTests
{
    static readonly Type[] messages = Messages.All;

    // Large enough to be noticed, and small enough for the machine if they were believed.
    static readonly int[] wrongCounts = [int.MinValue, 70_000, 1_000_000];

    readonly GameProcess process = new("server", DateTime.UnixEpoch, 1);
    readonly Random random = new(1);
    readonly List<string> log = [];
    int received;

    public HostileInputTests() => process.Log.Written.Add(entry => log.Add($"{entry.Tag}: {entry.Text}"));

    void Receive<T>() where T : Message, new() => MessageManager.SubscribeReusable<T>(this, _ => received++);

    void ReceiveEverything()
    {
        var receive = GetType().GetMethod(nameof(Receive), BindingFlags.Instance | BindingFlags.NonPublic)!;
        foreach (var message in messages) receive.MakeGenericMethod(message).Invoke(this, null);
    }

    /// <summary>A packet of a known message, with valid or likely fields, and often damaged afterwards.</summary>
    byte[] Packet()
    {
        var wire = Wire.Writer();
        MessageManager.WriteSerialized(wire, (Message)Activator.CreateInstance(messages[random.Next(messages.Length)])!);
        List<byte> bytes = [.. wire.Written];
        if (random.Next(3) > 0)
        {
            bytes.RemoveRange(8, bytes.Count - 8);
            for (var fields = random.Next(20); fields > 0; fields--) bytes.AddRange(Field());
        }
        for (var damages = random.Next(4); damages > 0 && bytes.Count > 8; damages--)
            switch (random.Next(20))
            {
                case 0: bytes.RemoveAt(random.Next(bytes.Count)); break;
                case < 7: bytes.RemoveAt(random.Next(8, bytes.Count)); break;
                case < 14: bytes[random.Next(8, bytes.Count)] = (byte)random.Next(256); break;
                default: bytes.AddRange(Field()); break;
            }
        return [.. bytes];
    }

    byte[] Field() => random.Next(500) switch
    {
        0 => [.. BitConverter.GetBytes(random.Next(5000)), .. new byte[60_000]],
        < 50 => BitConverter.GetBytes(wrongCounts[random.Next(wrongCounts.Length)]),
        < 100 => BitConverter.GetBytes(random.NextSingle()),
        < 150 => [3, 0, 0, 0, .. "abc"u8],
        < 200 => new byte[random.Next(40)],
        < 300 => [(byte)random.Next(3)],
        < 350 => [(byte)random.Next(3), 0],
        _ => BitConverter.GetBytes(random.Next(-1, 6)),
    };

    [Fact]
    public void NoPacketThrowsOrTakesMuchMemoryOrFillsTheLog()
    {
        const int Packets = 100_000;
        var read = 0;
        var greedy = "";
        process.Run(() =>
        {
            ReceiveEverything();
            for (; read < Packets && greedy == ""; read++)
            {
                var packet = Packet();
                var before = GC.GetAllocatedBytesForCurrentThread();
                MessageManager.ReadAllOfPackets(Wire.Reader(packet, 0, packet.Length), 3, (Direction)(read % 2));
                var taken = GC.GetAllocatedBytesForCurrentThread() - before;
                if (taken > 20_000 + 20 * packet.Length) greedy = $"{packet.Length} bytes took {taken}: {Convert.ToHexString(packet)}";
            }
        });
        Assert.Equal("", greedy);
        Assert.Equal(Packets, read);
        Assert.True(received > Packets / 100, $"Only {received} packets were whole.");
        Assert.InRange(log.Count, 1, 10);
    }
}
