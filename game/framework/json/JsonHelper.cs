using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tarnwick.Framework;

/// <summary>Lists of records in the format stored for players, such as an outfit's parts: an object with the member "Items".</summary>
public static class JsonHelper
{
    static readonly JsonSerializerOptions Stored = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        IncludeFields = true,
        Converters = { new PresentText() },
    };

    public static string ToJson<T>(T[] array) => JsonSerializer.Serialize(new Wrapper<T>(array), Stored);

    public static T[] FromJson<T>(string text) => JsonSerializer.Deserialize<Wrapper<T>>(text, Stored)?.Items ?? [];

    sealed record Wrapper<T>(T[]? Items);

    /// <summary>Writes and reads missing texts as empty ones.</summary>
    sealed class PresentText : JsonConverter<string>
    {
        public override bool HandleNull => true;

        public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.GetString() ?? "";

        public override void Write(Utf8JsonWriter writer, string? value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value ?? "");
    }
}
