using System.Buffers.Binary;

namespace Tarnwick.Framework;

/// <summary>
/// The stream of a server's web socket. It counts frames, also those that the library answers by itself, and reads more slowly from senders of too many.
/// </summary>
sealed class PacedStream(Stream inner) : Stream
{
    /// <summary>Voices make fifty a second. After a moment without a net many come at once.</summary>
    const int AtOnce = 1000, EachSecond = 200;

    /// <summary>The bytes by which whoever calls hides each frame from the machines on the way.</summary>
    const int Mask = 4;

    static readonly TimeSpan pause = TimeSpan.FromMilliseconds(20);

    readonly Allowance frames = new(AtOnce, TimeSpan.FromSeconds(1) / EachSecond, static () => TimeSpan.FromMilliseconds(Environment.TickCount64));

    /// <summary>The longest beginning of a frame: its kind, and a length of one byte that another of eight may follow.</summary>
    readonly byte[] head = new byte[10];

    /// <summary>How much of it is known, and how many bytes of the frame are still to come after it.</summary>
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

    /// <summary>Null until enough is known.</summary>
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
