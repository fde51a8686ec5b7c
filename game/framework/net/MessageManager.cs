using System.Reflection;

namespace Tarnwick.Framework;

/// <summary>Sends messages, and passes received ones to the only receiver for their class.</summary>
public static class MessageManager
{
    static Processor Instance => GameProcess.Current.The<Processor>();

    /// <summary>Registers the receiver for a class of messages. A later one replaces it.</summary>
    public static void SubscribeReusable<T>(IOwner owner, Action<T> receiver) where T : Message, new() =>
        SubscribeNetSerializableByPeer<T>(owner, (message, _) => receiver(message));

    /// <summary>Registers a receiver that also gets the connection from which a message came.</summary>
    public static void SubscribeNetSerializableByPeer<T>(IOwner owner, Action<T, int> receiver) where T : Message, new()
    {
        var (id, direction) = Instance.NameOf(typeof(T));
        if (Instance.Receivers.TryGetValue(id, out var known) && known.Owner != owner && !known.Owner.IsDestroyed)
            GameProcess.Current.Log.Warning("Second Receiver", $"{typeof(T).Name} goes to {owner}, no longer to {known.Owner}.");
        Instance.Receivers[id] = new(owner, typeof(T).Name, direction, (wire, peer) =>
        {
            // A new object each time, because a receiver may keep it.
            var message = new T();
            message.Travel(wire);
            receiver(message, peer);
        });
    }

    public static bool RemoveSubscription<T>() where T : Message => Instance.Receivers.Remove(Instance.NameOf(typeof(T)).Id);

    /// <summary>Removes only this owner's receivers.</summary>
    public static void RemoveSubscriptions(IOwner owner)
    {
        foreach (var (id, receiver) in Instance.Receivers.ToArray())
            if (receiver.Owner == owner) Instance.Receivers.Remove(id);
    }

    /// <summary>Sends to every connected peer.</summary>
    public static void SendPacket(Message message, IEndpoint endpoint)
    {
        if (endpoint.Peers.Count == 0 || Write(message) is not { } wire) return;
        foreach (var peer in endpoint.Peers) Send(wire, peer, endpoint);
    }

    public static void SendPacketToTarget(Message message, int connectionId, IEndpoint endpoint)
    {
        if (endpoint.Peers.Contains(connectionId) && Write(message) is { } wire) Send(wire, connectionId, endpoint);
    }

    static Wire? Write(Message message)
    {
        try
        {
            var wire = Instance.Writer;
            wire.Rewind();
            WriteSerialized(wire, message);
            return wire;
        }
        catch (Exception e)
        {
            GameProcess.Current.Log.Error("Send Packet Error", $"{message.GetType().Name}: {e.Message}");
            return null;
        }
    }

    static void Send(Wire wire, int peer, IEndpoint endpoint)
    {
        try { endpoint.Send(peer, wire.Written); }
        catch (Exception e) { GameProcess.Current.Log.Error("Send Packet Error", e.Message); }
    }

    public static void WriteSerialized(Wire wire, Message message)
    {
        var id = Instance.NameOf(message.GetType()).Id;
        wire.Id(ref id);
        message.Travel(wire);
    }

    /// <summary>Passes on every message of a datagram. An unknown, damaged or misdirected one is logged, and the rest of the datagram dropped.</summary>
    public static void ReadAllOfPackets(Wire wire, int connectionId, Direction accepted)
    {
        while (wire.Left > 0)
        {
            var id = 0ul;
            if (wire.Left >= sizeof(ulong)) wire.Id(ref id);
            // Without an exception, which would cost more than everything else, so that an attacker can't use it to keep the process busy.
            if (!Instance.Receivers.TryGetValue(id, out var receiver) || receiver.Direction != accepted)
            {
                Complain("Dropped Packet", receiver is null ? $"nobody receives {id:x16}" : $"{receiver.Message} travels the wrong way");
                return;
            }
            try { receiver.Take(wire, connectionId); }
            catch (WireException e)
            {
                Complain("Dropped Packet", $"{receiver.Message}: {e.Message}");
                return;
            }
            catch (Exception e)
            {
                Complain("Receive Packet Error", e, LogKind.Error);
                return;
            }
        }

        void Complain(string tag, object what, LogKind kind = LogKind.Warning) =>
            GameProcess.Current.The<Complaints>().Write(kind, $"{tag} from {connectionId}", what);
    }

    sealed record Receiver(IOwner Owner, string Message, Direction Direction, Action<Wire, int> Take);

    sealed class Processor
    {
        readonly Dictionary<Type, (ulong Id, Direction Direction)> names = [];

        public Dictionary<ulong, Receiver> Receivers { get; } = [];
        public Wire Writer { get; } = Wire.Writer();

        public (ulong Id, Direction Direction) NameOf(Type message)
        {
            if (names.TryGetValue(message, out var known)) return known;
            var told = message.GetCustomAttribute<MessageAttribute>()
                ?? throw new InvalidOperationException($"{message.Name} has no wire name.");
            return names[message] = (WireId(told.WireName), told.Direction);
        }
    }

    /// <summary>The 64-bit number that identifies a class of messages on the network.</summary>
    public static ulong WireId(string wireName)
    {
        var hash = 0xcbf29ce484222325;
        foreach (var unit in wireName) hash = (hash ^ unit) * 0x100000001b3;
        return hash;
    }
}
