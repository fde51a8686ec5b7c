using System.Buffers.Binary;
using System.Net;
using LiteNetLib;
using LiteNetLib.Layers;

namespace Tarnwick.Framework;

/// <summary>
/// Makes a UDP server answer only machines that have really called it. Anybody can write another address on his packets, and the server would flood
/// that machine. So a new connection must first return numbers that can't be guessed. They travel in the library's own pings, which every peer answers.
/// Until then nothing but the handshake passes.
/// </summary>
sealed class AddressProof() : PacketLayerBase(0)
{
    /// <summary>Pings at once, of which two must be answered: one may get lost. The library sends further ones each second.</summary>
    const int Pings = 3, Needed = 2;

    /// <summary>
    /// Most by which a ping's number exceeds the one before. Peers ignore numbers that are 16384 ahead of the last that they know, which eight lost pings
    /// don't reach.
    /// </summary>
    const int LongestStep = 2000;

    // Kinds of packets, in the lower bits of their first byte. Above them are two bits with the connection's number.
    const int Ping = 4, Pong = 5, ConnectRequest = 6, ConnectAccept = 7, Disconnect = 8, Unconnected = 9, Kinds = 0x1f, NumberAt = 5;

    sealed class Caller(byte connection)
    {
        readonly HashSet<ushort> asked = [];
        ushort last, ahead;
        int answers;

        public byte Connection => connection;
        public bool IsProven => answers == Needed;

        /// <summary>The number for another ping.</summary>
        /// <param name="known">The library's number for it.</param>
        public ushort Ask(ushort known)
        {
            last += (ushort)(IsProven ? 1 : Step());
            ahead = (ushort)(last - known);
            if (!IsProven) asked.Add(last);
            return last;
        }

        /// <summary>From a GUID, which can't be predicted either: the class for random secrets would load a library of 5 MB into each match server.</summary>
        static int Step() => BinaryPrimitives.ReadUInt16LittleEndian(Guid.NewGuid().ToByteArray()) % LongestStep + 1;

        /// <summary>Takes an answer; returns the library's number for it.</summary>
        public ushort Hear(ushort number)
        {
            if (IsProven) { }
            else if (asked.Remove(number)) answers++;
            // After a wrong number, those that could still be guessed are void.
            else
            {
                asked.Clear();
                answers = 0;
            }
            return (ushort)(number - ahead);
        }
    }

    /// <summary>A connection has proved its address.</summary>
    public event Action<LiteNetPeer>? Proven;

    /// <summary>Whether the peer has proved its address, or was called by this side.</summary>
    public static bool IsProven(LiteNetPeer peer) => peer.Tag is not Caller { IsProven: false };

    public static void Ask(LiteNetManager manager, LiteNetPeer peer)
    {
        // Becomes a ping on its way out.
        for (var sent = 0; sent < Pings; sent++) manager.SendUnconnectedMessage([0, 0], peer);
    }

    public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length)
    {
        if (endPoint is not LiteNetPeer peer) return;
        var packet = data.AsSpan(offset, length);
        var kind = packet[0] & Kinds;
        if (kind == ConnectAccept) peer.Tag ??= new Caller(packet[9]);
        else if (kind is Ping or Unconnected && peer.Tag is Caller caller)
        {
            packet[0] = (byte)(Ping | caller.Connection << NumberAt);
            BinaryPrimitives.WriteUInt16LittleEndian(packet[1..], caller.Ask(BinaryPrimitives.ReadUInt16LittleEndian(packet[1..])));
        }
    }

    public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
    {
        if (endPoint is not LiteNetPeer { Tag: Caller caller } peer) return;
        var (kind, wasProven) = (data[0] & Kinds, caller.IsProven);
        if (kind == Pong && length > 2)
        {
            var number = data.AsSpan(1, 2);
            BinaryPrimitives.WriteUInt16LittleEndian(number, caller.Hear(BinaryPrimitives.ReadUInt16LittleEndian(number)));
            if (!wasProven && caller.IsProven) Proven?.Invoke(peer);
        }
        // The other side's pings are answered with hardly more bytes. Without that it would take the line for slow, and wait long before it repeats anything.
        else if (!wasProven && kind is not (Ping or ConnectRequest or Disconnect)) length = 0;
    }
}
