using System.Text.Json;

namespace Tarnwick.Backend;

/// <summary>A group's emblem, by the names of its parts.</summary>
public sealed record JsonClassSymbolInfo(string Background = "", string Frame = "", string Icon = "");

/// <summary>The text in which an emblem travels with its group.</summary>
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

/// <param name="Level">From which level on a group may use it.</param>
public abstract record BaseSymbol(string Name, int Level);
public sealed record SymbolBackground(string Name, int Level, Colour Top, Colour Bottom) : BaseSymbol(Name, Level);

/// <param name="Radius">With the width a share of the emblem's size.</param>
public sealed record SymbolFrame(string Name, int Level, Colour Colour, float Radius, float Width) : BaseSymbol(Name, Level);

/// <param name="IsColoured">Whether it has colours of its own.</param>
public sealed record SymbolIcon(string Name, int Level, string Picture, bool IsColoured = false) : BaseSymbol(Name, Level);

/// <summary>The parts of emblems, in the order in which they are offered. The first of a kind replaces an unknown one.</summary>
public sealed class GroupSymbols
{
    sealed record Parts(SymbolBackground[] Backgrounds, SymbolFrame[] Frames, SymbolIcon[] Icons);

    readonly Parts parts = DataFile.Read<Parts>("emblems/Parts") ?? throw new InvalidDataException("There is nothing to make emblems of.");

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
