using System.Text.Json;

namespace Tarnwick.Backend;

/// <summary>A group's emblem, by the names of its parts.</summary>
public sealed record JsonClassSymbolInfo(string Background = "", string Frame = "", string Icon = "");

/// <summary>Converts emblems to the text stored with their group, and back.</summary>
public static class GroupSymbolExtensions
{
    static readonly JsonSerializerOptions options = new() { RespectNullableAnnotations = true };

    public static string SerializeToJson(this JsonClassSymbolInfo symbol) => JsonSerializer.Serialize(symbol, options);

    /// <summary>An empty emblem for invalid JSON.</summary>
    public static JsonClassSymbolInfo DeserializeToSymbolInfo(this string json)
    {
        try { return json.Length > 0 ? JsonSerializer.Deserialize<JsonClassSymbolInfo>(json, options) ?? new() : new(); }
        catch (JsonException) { return new(); }
    }
}

/// <param name="Level">The group level that unlocks it.</param>
public abstract record BaseSymbol(string Name, int Level);
public sealed record SymbolBackground(string Name, int Level, Colour Top, Colour Bottom) : BaseSymbol(Name, Level);

/// <param name="Radius">The radius and the width are fractions of the emblem's size.</param>
public sealed record SymbolFrame(string Name, int Level, Colour Colour, float Radius, float Width) : BaseSymbol(Name, Level);

/// <param name="IsColoured">Whether it keeps its own colours.</param>
public sealed record SymbolIcon(string Name, int Level, string Picture, bool IsColoured = false) : BaseSymbol(Name, Level);

/// <summary>The parts of emblems, in the order in which they are offered. The first of each kind replaces unknown ones.</summary>
public sealed class GroupSymbols
{
    sealed record Parts(SymbolBackground[] Backgrounds, SymbolFrame[] Frames, SymbolIcon[] Icons);

    readonly Parts parts = DataFile.Read<Parts>("emblems/Parts") ?? throw new InvalidDataException("No emblem parts are defined.");

    public IReadOnlyList<SymbolBackground> Backgrounds => parts.Backgrounds;
    public IReadOnlyList<SymbolFrame> Frames => parts.Frames;
    public IReadOnlyList<SymbolIcon> Icons => parts.Icons;

    public (SymbolBackground Background, SymbolFrame Frame, SymbolIcon Icon) Find(JsonClassSymbolInfo symbol) =>
        (Find(parts.Backgrounds, symbol.Background), Find(parts.Frames, symbol.Frame), Find(parts.Icons, symbol.Icon));

    static T Find<T>(T[] known, string name) where T : BaseSymbol => Array.Find(known, part => part.Name == name) ?? known[0];

    /// <summary>The emblem with unknown parts replaced.</summary>
    public JsonClassSymbolInfo Complete(JsonClassSymbolInfo symbol) =>
        Find(symbol) is var (background, frame, icon) ? new(background.Name, frame.Name, icon.Name) : symbol;

    /// <summary>The level that a group needs for all of its parts.</summary>
    public int LevelOf(JsonClassSymbolInfo symbol) =>
        Find(symbol) is var (background, frame, icon) ? Math.Max(background.Level, Math.Max(frame.Level, icon.Level)) : 1;
}
