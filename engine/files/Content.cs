using System.Text.Json;

namespace Tarnwick.Engine;

/// <summary>The data that lies beside the program: texts, pictures, fonts, sounds.</summary>
public static class Content
{
    public static string Root { get; } = Path.Combine(AppContext.BaseDirectory, "content");

    public static string PathOf(string name) => Path.Combine(Root, name);

    /// <summary>Reads a record from a JSON file. A wrong file is reported by name, line and reason.</summary>
    public static T Read<T>(string name) where T : class
    {
        try
        {
            using var file = File.OpenRead(PathOf(name));
            return JsonSerializer.Deserialize<T>(file, JsonSerializerOptions.Strict) ?? throw new JsonException("It is empty.");
        }
        catch (JsonException e)
        {
            throw new InvalidDataException($"{name}, line {(e.LineNumber ?? 0) + 1}: {e.Message.Split(" Path: ")[0]}", e);
        }
    }
}
