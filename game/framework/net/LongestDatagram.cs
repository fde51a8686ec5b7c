namespace Tarnwick.Framework;

/// <summary>
/// Limits for datagrams, in packets. Servers accept only short ones, because they keep the parts from many senders. The longest message to a phone is the list
/// of seats.
/// </summary>
static class LongestDatagram
{
    public const int ToServer = 32, ToPhone = 256;

    /// <summary>Bytes that fit into one packet on any network.</summary>
    const int Piece = 1014;

    public static int Bytes(bool fromServer) => (fromServer ? ToPhone : ToServer) * Piece;

    /// <summary>Throws if the datagram is too long for the other side.</summary>
    public static void Check(int length, bool fromServer)
    {
        var longest = Bytes(fromServer);
        if (length > longest) throw new ArgumentException($"{length} bytes are too long; {longest} can be sent.");
    }
}
