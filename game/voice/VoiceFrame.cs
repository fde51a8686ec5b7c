using System.Buffers.Binary;

namespace Tarnwick.Voice;

/// <summary>A packet of speech: the speaker, the frame's number, and 20 ms of sound. Phones leave the speaker empty, and the relay fills it in.</summary>
public static class VoiceFrame
{
    public const int Head = 8;

    /// <summary>Longer than any frame that our phones send.</summary>
    public const int Longest = Head + 400;

    public static void Write(Span<byte> frame, int speaker, int number)
    {
        BinaryPrimitives.WriteInt32LittleEndian(frame, speaker);
        BinaryPrimitives.WriteInt32LittleEndian(frame[4..], number);
    }

    public static (int Speaker, int Number) Read(ReadOnlySpan<byte> frame) =>
        (BinaryPrimitives.ReadInt32LittleEndian(frame), BinaryPrimitives.ReadInt32LittleEndian(frame[4..]));
}
