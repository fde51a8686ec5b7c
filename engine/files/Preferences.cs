using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Tarnwick.Engine;

/// <summary>Another program doesn't let a file of the game be read.</summary>
public sealed class HeldFileException(string message, Exception cause) : IOException(message, cause);

/// <summary>
/// Values that a phone keeps between runs, in a file that only its owner can read. Several windows of a player share the file: each writes only the
/// values that it has changed. Without a lasting <see cref="DataFolder"/> they are lost at the end.
/// </summary>
public sealed class Preferences
{
    /// <summary>Seconds until changed values are written, and until a failed attempt is repeated.</summary>
    const double SaveDelay = .5, RetryDelay = 10;

    /// <summary>Milliseconds for which another program may hold the file, and between attempts to read it.</summary>
    const int LongestHold = 1000, ReadPause = 20;

    static readonly JsonSerializerOptions format = new() { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    readonly GameProcess process = GameProcess.Current;
    readonly string? file;
    readonly Dictionary<string, string> values;

    /// <summary>Changes that aren't on the disk yet, by key: each makes the new value from the one in the file.</summary>
    readonly Dictionary<string, Func<string?, string?>> changes = [];
    bool isWaiting;

    public Preferences()
    {
        if (process.The<DataFolder>() is { Lasts: true } folder) file = Path.Combine(folder.Root, "preferences.json");
        values = Load() ?? [];
        process.Ended.Add(() => Save());
    }

    public bool Has(string key) => values.ContainsKey(key);

    public string Get(string key, string otherwise = "") => values.GetValueOrDefault(key) ?? otherwise;

    public int Get(string key, int otherwise) =>
        int.TryParse(values.GetValueOrDefault(key), CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public float Get(string key, float otherwise) =>
        float.TryParse(values.GetValueOrDefault(key), CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public void Set(string key, string value)
    {
        if (values.GetValueOrDefault(key) == value) return;
        // Earlier changes of this value no longer matter.
        changes.Remove(key);
        Change(key, _ => value);
    }

    public void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public void Set(string key, float value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public void Delete(string key)
    {
        if (Has(key)) Change(key, static _ => null);
    }

    public void DeleteAll()
    {
        foreach (var key in values.Keys.ToArray()) Delete(key);
    }

    /// <summary>Changes a value that another window may have changed too.</summary>
    /// <param name="to">Makes the new value from the present one; null stands for none. Called again when the file is written.</param>
    public void Change(string key, Func<string?, string?> to)
    {
        Put(values, key, to(values.GetValueOrDefault(key)));
        if (file is null) return;
        changes[key] = changes.TryGetValue(key, out var before) ? known => to(before(known)) : to;
        if (!isWaiting) SaveSoon().Detach("Preferences");
    }

    static void Put(Dictionary<string, string> where, string key, string? value)
    {
        if (value is null) where.Remove(key);
        else where[key] = value;
    }

    async Task SaveSoon()
    {
        isWaiting = true;
        await process.Seconds(SaveDelay);
        while (!Save()) await process.Seconds(RetryDelay);
        isWaiting = false;
    }

    /// <summary>Writes the values now instead of at the end of the process. False when that fails, for example on a full disk.</summary>
    public bool Save()
    {
        if (changes.Count == 0 || file is null) return true;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            using var alone = LockFile(file);
            var whole = Load();
            if (whole is not null)
                foreach (var (key, to) in changes)
                {
                    Put(whole, key, to(whole.GetValueOrDefault(key)));
                    Put(values, key, whole.GetValueOrDefault(key));
                }
            // The old file must stay intact if the program crashes while writing.
            var fresh = file + ".new";
            File.Delete(fresh);
            using (var stream = new FileStream(fresh, PrivateFile()))
            {
                JsonSerializer.Serialize(stream, whole ?? values, format);
                stream.Flush(flushToDisk: true);
            }
            File.Move(fresh, file, overwrite: true);
            changes.Clear();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            process.Log.Error("Preferences", $"The preferences can't be saved: {e.Message}");
            return false;
        }
    }

    /// <summary>Waits while another window writes, which takes some milliseconds.</summary>
    static FileStream LockFile(string file)
    {
        for (var tries = 20; ; tries--)
            try { return new(file + ".lock", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
            catch (IOException) when (tries > 0) { Thread.Sleep(10); }
    }

    static FileStreamOptions PrivateFile()
    {
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return options;
    }

    Dictionary<string, string>? Load()
    {
        if (!File.Exists(file)) return null;
        var text = Read(file);
        try { return JsonSerializer.Deserialize<Dictionary<string, string>>(text); }
        catch (JsonException)
        {
            var aside = file + ".damaged";
            File.Move(file, aside, overwrite: true);
            process.Log.Error("Preferences", $"{file} can't be read. It is kept as {aside}, and the preferences start anew.");
            return null;
        }
    }

    /// <summary>On Windows, a file can't be read while another window replaces it or a virus scanner looks at it. It isn't damaged then.</summary>
    static byte[] Read(string file)
    {
        for (var tries = LongestHold / ReadPause; ; tries--)
            try
            {
                using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
                var text = new byte[stream.Length];
                stream.ReadExactly(text);
                return text;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                if (tries == 0) throw new HeldFileException($"Another program keeps {file} locked. Close that program, and start the game again.", e);
                Thread.Sleep(ReadPause);
            }
    }
}
