using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Tarnwick.Engine;

/// <summary>
/// Values that a phone keeps between runs, in a file that only its owner can read. Without a lasting <see cref="DataFolder"/> they are lost at the end.
/// </summary>
public sealed class Preferences
{
    static readonly JsonSerializerOptions format = new() { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    readonly GameProcess process = GameProcess.Current;
    readonly string? file;
    readonly Dictionary<string, string> values;
    bool changed;

    public Preferences()
    {
        if (process.The<DataFolder>() is { Lasts: true } folder) file = Path.Combine(folder.Root, "preferences.json");
        values = Load() ?? [];
        process.Ended.Add(Save);
    }

    public bool Has(string key) => values.ContainsKey(key);

    public string Get(string key, string otherwise = "") => values.GetValueOrDefault(key) ?? otherwise;

    public int Get(string key, int otherwise) =>
        int.TryParse(values.GetValueOrDefault(key), CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public float Get(string key, float otherwise) =>
        float.TryParse(values.GetValueOrDefault(key), CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public void Set(string key, string value)
    {
        if (values.TryGetValue(key, out var known) && known == value) return;
        values[key] = value;
        Change();
    }

    public void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public void Set(string key, float value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public void Delete(string key)
    {
        if (values.Remove(key)) Change();
    }

    public void DeleteAll()
    {
        values.Clear();
        Change();
    }

    void Change()
    {
        if (changed || file is null) return;
        changed = true;
        SaveSoon().Detach("Preferences");
    }

    async Task SaveSoon()
    {
        await process.Seconds(0.5);
        Save();
    }

    /// <summary>Writes the values now instead of at the end of the process.</summary>
    public void Save()
    {
        if (!changed || file is null) return;
        changed = false;
        try
        {
            // The old file must stay intact if the program crashes while writing.
            var fresh = file + ".new";
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.Delete(fresh);
            using (var stream = new FileStream(fresh, OwnersOnly()))
            {
                JsonSerializer.Serialize(stream, values, format);
                stream.Flush(flushToDisk: true);
            }
            File.Move(fresh, file, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            process.Log.Error("Preferences", $"The preferences can't be saved: {e.Message}");
        }
    }

    static FileStreamOptions OwnersOnly()
    {
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return options;
    }

    Dictionary<string, string>? Load()
    {
        if (!File.Exists(file)) return null;
        try { return JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(file)); }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            var aside = file + ".damaged";
            File.Move(file, aside, overwrite: true);
            process.Log.Error("Preferences", $"{file} can't be read. It is kept as {aside}, and the preferences start anew.");
            return null;
        }
    }
}
