using System.Buffers.Binary;

namespace Tarnwick.Framework;

/// <summary>
/// The stream of a server's web socket. Counts all frames, including those that the library answers by itself, and slows down senders of too many.
/// </summary>
sealed class PacedStream(Stream inner) : Stream
{
    /// <summary>Voices need fifty frames a second. After an interruption many arrive at once.</summary>
    const int AtOnce = 1000, EachSecond = 200;

    /// <summary>Number of bytes in the key with which clients mask each frame.</summary>
    const int Mask = 4;

    static readonly TimeSpan pause = TimeSpan.FromMilliseconds(20);

    readonly Allowance frames = new(AtOnce, TimeSpan.FromSeconds(1) / EachSecond, static () => TimeSpan.FromMilliseconds(Environment.TickCount64));

    /// <summary>The longest head of a frame: its kind, a length of one byte, and possibly another of eight.</summary>
    readonly byte[] head = new byte[10];

    /// <summary>Number of head bytes already read, and bytes left in the frame.</summary>
    int known;
    long left;

    public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default)
    {
        var got = await inner.ReadAsync(buffer, cancellationToken);
        for (var count = CountFrames(buffer.Span[..got]); count > 0; count--)
            while (!frames.TryTake()) await Clock.Pause(pause, cancellationToken);
        return got;
    }

    int CountFrames(ReadOnlySpan<byte> bytes)
    {
        var count = 0;
        while (bytes.Length > 0)
        {
            if (left > 0)
            {
                var passed = (int)Math.Min(left, bytes.Length);
                left -= passed;
                bytes = bytes[passed..];
                continue;
            }
            head[known++] = bytes[0];
            bytes = bytes[1..];
            if (known < 2 || LengthIn(head.AsSpan(0, known)) is not { } length) continue;
            (known, left) = (0, Math.Clamp(length, 0, int.MaxValue) + Mask);
            count++;
        }
        return count;
    }

    /// <summary>Length of the frame; null until enough bytes are known.</summary>
    static long? LengthIn(ReadOnlySpan<byte> head) => (head[1] & 127, head.Length) switch
    {
        (126, 4) => BinaryPrimitives.ReadUInt16BigEndian(head[2..]),
        (127, 10) => BinaryPrimitives.ReadInt64BigEndian(head[2..]),
        (126 or 127, _) => null,
        var (length, _) => length,
    };

    public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancellationToken = default) =>
        inner.WriteAsync(buffer, cancellationToken);
    public override Task FlushAsync(CancellationToken cancellationToken) => inner.FlushAsync(cancellationToken);
    public override void Flush() => inner.Flush();
    protected override void Dispose(bool disposing) => inner.Dispose();

    public override bool CanRead => true;
    public override bool CanWrite => true;
    public override bool CanSeek => false;
    public override long Length => throw new NotSupportedException();
    public override long Position { get => throw new NotSupportedException(); set => throw new NotSupportedException(); }
    public override int Read(byte[] buffer, int offset, int count) => throw new NotSupportedException();
    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();
    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();
    public override void SetLength(long value) => throw new NotSupportedException();
}
