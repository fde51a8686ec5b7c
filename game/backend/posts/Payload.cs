using System.Text.Json;

namespace Tarnwick.Backend;

/// <summary>A reply's content. Several workers each read a part of it.</summary>
public sealed class Payload(object? content)
{
    public T Read<T>(string key) =>
        Records.Find(content, key, out var value) && Records.Read(value, typeof(T)) is T read
            ? read
            : throw new JsonException($"The reply lacks \"{key}\".");
}
