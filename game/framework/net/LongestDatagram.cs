namespace Tarnwick.Framework;

/// <summary>
/// The longest datagrams, in pieces. Servers get short ones only, and keep the pieces of many senders. The longest for a phone is the list of seats.
/// </summary>
static class LongestDatagram
{
    public const int ToServer = 32, ToPhone = 256;

    /// <summary>The bytes that a piece carries on any network.</summary>
    const int Piece = 1014;

    public static int Bytes(bool fromServer) => (fromServer ? ToPhone : ToServer) * Piece;

    /// <summary>Throws for one that the other side would not take.</summary>
    public static void Check(int length, bool fromServer)
    {
        var longest = Bytes(fromServer);
        if (length > longest) throw new ArgumentException($"{length} bytes are too long; {longest} can be sent.");
    }
}
