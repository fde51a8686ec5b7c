using System.Buffers.Binary;
using System.Text;

namespace Tarnwick.Engine;

/// <summary>Uncompressed sound files.</summary>
public static class Wav
{
    const int Header = 44;

    /// <summary>Writes a file of 16-bit samples, interleaved by channel.</summary>
    public static byte[] Write(ReadOnlySpan<float> samples, int rate, int channels = 1)
    {
        var size = samples.Length * 2;
        var file = new byte[Header + size];
        var head = file.AsSpan();
        Encoding.ASCII.GetBytes("RIFF    WAVEfmt ", head);
        Encoding.ASCII.GetBytes("data", head[36..]);
        BinaryPrimitives.WriteInt32LittleEndian(head[4..], Header - 8 + size);
        BinaryPrimitives.WriteInt32LittleEndian(head[16..], 16);
        BinaryPrimitives.WriteInt16LittleEndian(head[20..], 1);
        BinaryPrimitives.WriteInt16LittleEndian(head[22..], (short)channels);
        BinaryPrimitives.WriteInt32LittleEndian(head[24..], rate);
        BinaryPrimitives.WriteInt32LittleEndian(head[28..], rate * channels * 2);
        BinaryPrimitives.WriteInt16LittleEndian(head[32..], (short)(channels * 2));
        BinaryPrimitives.WriteInt16LittleEndian(head[34..], 16);
        BinaryPrimitives.WriteInt32LittleEndian(head[40..], size);
        for (var i = 0; i < samples.Length; i++)
            BinaryPrimitives.WriteInt16LittleEndian(head[(Header + i * 2)..], (short)(Math.Clamp(samples[i], -1, 1) * short.MaxValue));
        return file;
    }

    internal static Clip Read(string name, byte[] file)
    {
        var (kind, channels, rate, bits) = (0, 0, 0, 0);
        for (var at = 12; at + 8 <= file.Length;)
        {
            var chunk = file.AsSpan(at);
            // Programs that write to a pipe don't know the size, and use the largest number.
            var size = (int)Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(chunk[4..]), file.Length - at - 8);
            var body = chunk.Slice(8, size);
            if (chunk.StartsWith("fmt "u8) && size >= 16)
            {
                kind = BinaryPrimitives.ReadUInt16LittleEndian(body);
                channels = BinaryPrimitives.ReadUInt16LittleEndian(body[2..]);
                rate = BinaryPrimitives.ReadInt32LittleEndian(body[4..]);
                bits = BinaryPrimitives.ReadUInt16LittleEndian(body[14..]);
                // With an extended header, the real format comes later.
                if (kind == 0xFFFE && size >= 26) kind = BinaryPrimitives.ReadUInt16LittleEndian(body[24..]);
            }
            else if (chunk.StartsWith("data"u8)) return Samples(name, file, at + 8, size, (kind, bits), rate, channels);
            at += 8 + size + size % 2;
        }
        throw new InvalidDataException("it holds no samples");
    }

    static Clip Samples(string name, byte[] file, int from, int size, (int Kind, int Bits) format, int rate, int channels)
    {
        Func<int, float> sample = format switch
        {
            (1, 8) => i => (file[from + i] - 128) / 128f,
            (1, 16) => i => BinaryPrimitives.ReadInt16LittleEndian(file.AsSpan(from + i * 2)) / 32768f,
            (1, 24) => i => (BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(from + i * 3 - 1)) >> 8) / 8388608f,
            (1, 32) => i => BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(from + i * 4)) / 2147483648f,
            (3, 32) => i => BinaryPrimitives.ReadSingleLittleEndian(file.AsSpan(from + i * 4)),
            _ => throw new InvalidDataException($"its samples are of an unknown kind ({format.Kind}, {format.Bits} bits)"),
        };
        var (next, count) = (0, size / (format.Bits / 8));
        return new(name, rate, channels, count / channels, block =>
        {
            var read = Math.Min(block.Length, count - next);
            for (var i = 0; i < read; i++) block[i] = sample(next++);
            return read;
        });
    }
}
