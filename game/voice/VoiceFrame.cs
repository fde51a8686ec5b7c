using System.Buffers.Binary;

namespace Tarnwick.Voice;

/// <summary>
/// One datagram of a voice: who speaks, the frame's number, and 20 ms of speech. A phone leaves the speaker empty; the relay, which
/// knows him, writes him in.
/// </summary>
public static class VoiceFrame
{
    public const int Head = 8;

    /// <summary>No honest frame is longer.</summary>
    public const int Longest = Head + 400;

    public static void Write(Span<byte> frame, int speaker, int number)
    {
        BinaryPrimitives.WriteInt32LittleEndian(frame, speaker);
        BinaryPrimitives.WriteInt32LittleEndian(frame[4..], number);
    }

    public static (int Speaker, int Number) Read(ReadOnlySpan<byte> frame) =>
        (BinaryPrimitives.ReadInt32LittleEndian(frame), BinaryPrimitives.ReadInt32LittleEndian(frame[4..]));
}
