using System.Text.Encodings.Web;
using System.Text.Json;

namespace Tarnwick.Framework;

/// <summary>
/// Converts JSON to plain values and back. Whole numbers are read as ulong, or as long if negative; others as double. Each value's ToString gives its text
/// form: objects and arrays give their JSON.
/// </summary>
public static class VellSimpleJson
{
    // Persian letters aren't escaped, which is safe because the JSON is never inserted into a web page.
    static readonly JsonSerializerOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, IncludeFields = true };

    /// <summary>Reads one value and ignores everything after it. Throws for invalid JSON.</summary>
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
