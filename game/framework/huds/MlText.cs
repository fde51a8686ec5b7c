/*
 * Holds texts in a list indexed by language, and its converter lets JSON give either one string or
 * an array.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tarnwick.Framework;

/// <summary>A text in each language of the game. Data files contain one text, or a list.</summary>
[JsonConverter(typeof(Converter))]
public sealed record MlText(params IReadOnlyList<string> languages)
{
    public static implicit operator MlText(string text) => new(text);

    /// <summary>
    /// The language is a position in the list; one beyond its end throws.
    /// </summary>
    public string GetText(int language = 0) => languages[language];

    sealed class Converter : JsonConverter<MlText>
    {
        public override MlText Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            new(reader.TokenType is JsonTokenType.String ? [reader.GetString()!] : JsonSerializer.Deserialize<string[]>(ref reader, options)!);

        /// <summary>
        /// Writes a list even for one text: "a" becomes ["a"].
        /// </summary>
        public override void Write(Utf8JsonWriter writer, MlText value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, value.languages, options);
    }
}
