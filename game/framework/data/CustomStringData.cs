using System.Text.Json;

namespace Tarnwick.Framework;

public sealed class CustomStringData(string key, string? value)
{
    public string key { get; } = key;
    public string? value { get; set; } = value;
}

/// <summary>An ordered store of texts by key, mainly to read and write flat JSON objects.</summary>
public sealed class CustomStringDataHandler
{
    public List<CustomStringData> data { get; } = [];

    public CustomStringDataHandler() { }

    public CustomStringDataHandler(IEnumerable<CustomStringData> entries) => data.AddRange(entries);

    /// <summary>Sets a key's value without changing its position.</summary>
    public void Add(string key, string? value)
    {
        if (data.Find(entry => entry.key == key) is { } known) known.value = value;
        else data.Add(new(key, value));
    }

    public bool Remove(string key) => data.RemoveAll(entry => entry.key == key) > 0;

    public void Clear() => data.Clear();

    /// <summary>The value for a key; empty if it is missing.</summary>
    public bool GetValue(string key, out string value)
    {
        var known = data.Find(entry => entry.key == key);
        value = known?.value ?? "";
        return known is not null;
    }
}

/// <summary>Converts stores to JSON and back: one object with texts, in the order of the entries.</summary>
public static class CustomStringDataExtensions
{
    public static string Serialize(this CustomStringDataHandler handler) => Serialize(handler.data);

    /// <summary>Throws if two entries have the same key.</summary>
    public static string Serialize(this IEnumerable<CustomStringData> entries)
    {
        var members = new JsonObject();
        foreach (var entry in entries) members.Add(entry.key, entry.value);
        return members.ToString();
    }

    /// <summary>The members of a JSON object as texts; nested objects and arrays as JSON.</summary>
    public static CustomStringData[] Deserialize(string text) =>
        VellSimpleJson.DeserializeObject(text) is JsonObject members
            ? [.. members.Select(member => new CustomStringData(member.Key, member.Value?.ToString() ?? ""))]
            : throw new JsonException("The JSON text is not an object");

    public static CustomStringDataHandler DeserializeHandler(string text) => new(Deserialize(text));

    public static CustomStringData? GetData(this CustomStringData[] entries, string key) => Array.Find(entries, entry => entry.key == key);
}
