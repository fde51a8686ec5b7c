using System.Text.Json;

namespace Tarnwick.Framework;

public sealed class CustomStringData(string key, string? value)
{
    public string key { get; } = key;
    public string? value { get; set; } = value;
}

/// <summary>An ordered store of texts by key, mostly on its way to or from a flat JSON object.</summary>
public sealed class CustomStringDataHandler
{
    public List<CustomStringData> data { get; } = [];

    public CustomStringDataHandler() { }

    public CustomStringDataHandler(IEnumerable<CustomStringData> entries) => data.AddRange(entries);

    /// <summary>Sets the value of a key, which keeps its place.</summary>
    public void Add(string key, string? value)
    {
        if (data.Find(entry => entry.key == key) is { } known) known.value = value;
        else data.Add(new(key, value));
    }

    public bool Remove(string key) => data.RemoveAll(entry => entry.key == key) > 0;

    public void Clear() => data.Clear();

    /// <summary>The value of a key; empty text when it is absent.</summary>
    public bool GetValue(string key, out string value)
    {
        var known = data.Find(entry => entry.key == key);
        value = known?.value ?? "";
        return known is not null;
    }
}

/// <summary>The stores' JSON form: one object of texts, in the order of the entries.</summary>
public static class CustomStringDataExtensions
{
    public static string Serialize(this CustomStringDataHandler handler) => Serialize(handler.data);

    /// <summary>Fails when two entries share a key.</summary>
    public static string Serialize(this IEnumerable<CustomStringData> entries)
    {
        var members = new JsonObject();
        foreach (var entry in entries) members.Add(entry.key, entry.value);
        return members.ToString();
    }

    /// <summary>The members of a JSON object as texts; an object or array among them as its JSON.</summary>
    public static CustomStringData[] Deserialize(string text) =>
        VellSimpleJson.DeserializeObject(text) is JsonObject members
            ? [.. members.Select(member => new CustomStringData(member.Key, member.Value?.ToString() ?? ""))]
            : throw new JsonException("The JSON text is not an object");

    public static CustomStringDataHandler DeserializeHandler(string text) => new(Deserialize(text));

    public static CustomStringData? GetData(this CustomStringData[] entries, string key) => Array.Find(entries, entry => entry.key == key);
}
