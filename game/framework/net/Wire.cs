using System.Buffers.Binary;
using System.Numerics;
using System.Text;

namespace Tarnwick.Framework;

/// <summary>
/// Writes or reads a message's fields, so that one method serves both directions. Numbers are little-endian. Counts are checked against the remaining bytes.
/// </summary>
public sealed class Wire
{
    byte[] bytes;
    int at, end;

    Wire(byte[] bytes, int at, int end, bool reads) => (this.bytes, this.at, this.end, IsReading) = (bytes, at, end, reads);

    public static Wire Writer() => new(new byte[256], 0, 0, false);

    public static Wire Reader(byte[] bytes, int start, int length) => new(bytes, start, start + length, true);

    public bool IsReading { get; }

    public int Left => end - at;

    public ReadOnlySpan<byte> Written => bytes.AsSpan(0, at);

    /// <summary>Starts the next message in the same memory.</summary>
    public void Rewind() => at = 0;

    public void Bool(ref bool value)
    {
        var place = Next(1);
        if (IsReading) value = place[0] != 0;
        else place[0] = value ? (byte)1 : (byte)0;
    }

    public void Short(ref ushort value)
    {
        var place = Next(2);
        if (IsReading) value = BinaryPrimitives.ReadUInt16LittleEndian(place);
        else BinaryPrimitives.WriteUInt16LittleEndian(place, value);
    }

    public void Int(ref int value)
    {
        var place = Next(4);
        if (IsReading) value = BinaryPrimitives.ReadInt32LittleEndian(place);
        else BinaryPrimitives.WriteInt32LittleEndian(place, value);
    }

    public void Id(ref ulong value)
    {
        var place = Next(8);
        if (IsReading) value = BinaryPrimitives.ReadUInt64LittleEndian(place);
        else BinaryPrimitives.WriteUInt64LittleEndian(place, value);
    }

    public void Float(ref float value)
    {
        var place = Next(4);
        if (IsReading) value = BinaryPrimitives.ReadSingleLittleEndian(place);
        else BinaryPrimitives.WriteSingleLittleEndian(place, value);
    }

    public void Enum<T>(ref T value) where T : struct, Enum
    {
        var number = IsReading ? 0 : Convert.ToInt32(value);
        Int(ref number);
        if (IsReading) value = (T)System.Enum.ToObject(typeof(T), number);
    }

    /// <summary>A text; null is sent as an empty one.</summary>
    public void Text(ref string value)
    {
        var count = IsReading ? 0 : Encoding.UTF8.GetByteCount(value ?? "");
        Int(ref count);
        if (IsReading) value = count <= 0 ? "" : Encoding.UTF8.GetString(Next(count));
        else Encoding.UTF8.GetBytes(value ?? "", Next(count));
    }

    public void Texts(ref string[] values) => Few(ref values, static (Wire wire, ref string text) => wire.Text(ref text));

    public void Ints(ref int[] values) => Few(ref values, static (Wire wire, ref int value) => wire.Int(ref value));

    /// <summary>A list with a 16-bit count; each element has at least four bytes.</summary>
    void Few<T>(ref T[] values, Field<T> element)
    {
        var count = (ushort)(IsReading ? 0 : values?.Length ?? 0);
        Short(ref count);
        Each(ref values!, count, 4, element);
    }

    public void Vector2(ref Vector2 value)
    {
        Float(ref value.X);
        Float(ref value.Y);
    }

    public void Vector3(ref Vector3 value)
    {
        Float(ref value.X);
        Float(ref value.Y);
        Float(ref value.Z);
    }

    public void Quaternion(ref Quaternion value)
    {
        Float(ref value.X);
        Float(ref value.Y);
        Float(ref value.Z);
        Float(ref value.W);
    }

    public delegate void Field<T>(Wire wire, ref T value);

    /// <summary>A list with a 32-bit count; each element has at least <paramref name="least"/> bytes.</summary>
    public void List<T>(ref T[] values, int least, Field<T> element)
    {
        var count = IsReading ? 0 : values?.Length ?? 0;
        Int(ref count);
        Each(ref values!, count, least, element);
    }

    /// <summary>A map as pairs, in order. If a key occurs twice, the last value is used.</summary>
    public void Map<TKey, TValue>(ref Dictionary<TKey, TValue> map, int least, Field<TKey> key, Field<TValue> value) where TKey : notnull
    {
        KeyValuePair<TKey, TValue>[] pairs = IsReading ? [] : [.. map];
        List(ref pairs, least, (Wire wire, ref KeyValuePair<TKey, TValue> pair) =>
        {
            var (theKey, theValue) = pair;
            key(wire, ref theKey);
            value(wire, ref theValue);
            pair = new(theKey, theValue);
        });
        if (!IsReading) return;
        map = new(pairs.Length);
        foreach (var (theKey, theValue) in pairs) map[theKey] = theValue;
    }

    void Each<T>(ref T[] values, int count, int least, Field<T> element)
    {
        if (IsReading)
        {
            if (count < 0 || (long)count * least > Left) throw new WireException($"{count} elements are announced, {Left} bytes are left");
            values = new T[count];
        }
        for (var i = 0; i < count; i++) element(this, ref values[i]);
    }

    /// <summary>A block of typed values by key.</summary>
    public void Data(ref CustomDynamicData[] entries) => List(ref entries, 9, static (Wire wire, ref CustomDynamicData entry) =>
    {
        var (key, value) = wire.IsReading ? ("", null) : (entry.key, entry.value);
        wire.Text(ref key);
        wire.Variable(ref value!);
        if (wire.IsReading) entry = new(key, value);
    });

    public void Data(CustomDynamicDataHandler handler)
    {
        CustomDynamicData[] entries = IsReading ? [] : [.. handler.data];
        Data(ref entries);
        if (IsReading) handler.Replace(entries);
    }

    void Variable(ref DynamicVariable value)
    {
        var type = IsReading ? default : value.type;
        Enum(ref type);
        value = type switch
        {
            DynamicVariableType.Int => Through<int>(value?.intValue ?? 0, static (Wire w, ref int v) => w.Int(ref v)),
            DynamicVariableType.String => Through<string>(value?.stringValue ?? "", static (Wire w, ref string v) => w.Text(ref v)),
            DynamicVariableType.Float => Through<float>(value?.floatValue ?? 0, static (Wire w, ref float v) => w.Float(ref v)),
            DynamicVariableType.Bool => Through<bool>(value?.boolValue ?? false, static (Wire w, ref bool v) => w.Bool(ref v)),
            DynamicVariableType.Vector3 => Through<Vector3>(value?.vector3Value ?? default, static (Wire w, ref Vector3 v) => w.Vector3(ref v)),
            DynamicVariableType.Quaternion => Through<Quaternion>(value?.quaternionValue ?? default, static (Wire w, ref Quaternion v) => w.Quaternion(ref v)),
            _ => throw new WireException($"{(int)type} is no type of value"),
        };
    }

    T Through<T>(T value, Field<T> field)
    {
        field(this, ref value);
        return value;
    }

    Span<byte> Next(int count)
    {
        if (IsReading)
        {
            if (count > Left) throw new WireException($"{count} bytes are announced, {Left} are left");
        }
        else if (at + count > bytes.Length) Array.Resize(ref bytes, Math.Max(bytes.Length * 2, at + count));
        at += count;
        return bytes.AsSpan(at - count, count);
    }
}

/// <summary>Thrown for data that none of our programs would send.</summary>
public sealed class WireException(string message) : Exception(message);
