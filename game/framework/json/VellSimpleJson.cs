using System.Diagnostics.CodeAnalysis;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Tarnwick.Framework;

/// <summary>
/// Turns JSON into plain values and back. A whole number is read as a ulong, or as a long when it has a minus sign; any other as
/// a double. The text form of each value is what callers take for text: objects and arrays give their JSON.
/// </summary>
public static class VellSimpleJson
{
    // Persian stays readable, and no reply is ever pasted into a web page.
    static readonly JsonSerializerOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, IncludeFields = true };

    /// <summary>Reads one value and ignores what follows it. Text that isn't JSON fails.</summary>
    public static object? DeserializeObject(string? text) => text is null ? null : new JsonText(text).Value();

    public static bool TryDeserializeObject(string? text, out object? value)
    {
        try
        {
            value = DeserializeObject(text);
            return true;
        }
        catch (JsonException)
        {
            value = null;
            return false;
        }
    }

    /// <summary>Writes a value without any blanks.</summary>
    public static string SerializeObject(object? value) => JsonSerializer.Serialize(value, Plain);
}

/// <summary>A JSON object; its members keep their order.</summary>
public sealed class JsonObject : OrderedDictionary<string, object?>
{
    public override string ToString() => VellSimpleJson.SerializeObject(this);
}

public sealed class JsonArray : List<object?>
{
    public override string ToString() => VellSimpleJson.SerializeObject(this);
}
