using System.Numerics;
using System.Reflection;
using System.Runtime.InteropServices;

namespace Tarnwick.Engine;

public enum BatteryState { Unknown, Charging, Discharging, NotCharging, Full }

/// <param name="Fraction">From 0 to 1; -1 when it is not known.</param>
public readonly record struct Battery(float Fraction, BatteryState State);

/// <summary>
/// What a game asks of the machine that it runs on. This one has no body, for match servers and tests:
/// it is online, has no battery and shows nothing. A phone uses a <see cref="NativeDevice"/>.
/// </summary>
public class Device
{
    const string IdKey = "DeviceId";

    readonly GameProcess process = GameProcess.Current;

    /// <summary>Made by chance on the first run and kept. It signs the player in: it must never be logged.</summary>
    public string Id
    {
        get
        {
            var preferences = process.The<Preferences>();
            if (!preferences.Has(IdKey)) preferences.Set(IdKey, Guid.NewGuid().ToString("N"));
            return preferences.Get(IdKey);
        }
    }

    public virtual string AppVersion { get; } = Assembly.GetEntryAssembly()?.GetName().Version?.ToString(3) ?? "";

    public string Name => Environment.MachineName;
    public string Model => RuntimeInformation.RuntimeIdentifier;
    public string SystemName => RuntimeInformation.OSDescription;
    public int MemoryInMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>In pixels.</summary>
    public virtual Vector2 ScreenSize => default;

    public virtual Battery Battery => new(-1, BatteryState.Unknown);

    /// <summary>Whether there is any network, which does not tell that a server can be reached.</summary>
    public virtual bool IsOnline => true;

    /// <summary>Whether the screen stays on while nobody touches it.</summary>
    public virtual bool StaysAwake { get; set; }

    /// <summary>Whether a mouse is free to go where it likes. If not, it isn't seen and stays in the window.</summary>
    public virtual bool PointerIsFree { get; set; } = true;

    public virtual bool HasPermission(string permission) => true;

    /// <summary>Asks the player for permissions. The answer shows later in <see cref="HasPermission"/>.</summary>
    public virtual void AskPermissions(params IReadOnlyList<string> permissions) { }

    /// <summary>Null where the system has no such thing, as on a desktop.</summary>
    public virtual IPushService? Push => null;

    public virtual void Vibrate(double seconds = 0.4) { }

    /// <summary>Opens an address in the browser or the mail program. Other kinds are refused: the address may come from a server.</summary>
    /// <param name="programs">The schemes of other programs that may be opened.</param>
    public bool OpenLink(string address, params IReadOnlyList<string> programs)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var link) && (link.Scheme is "http" or "https" or "mailto" || programs.Contains(link.Scheme))) return Open(link);
        process.Log.Warning("Device", $"A link that is none for a browser was not opened ({link?.Scheme ?? "no address"}).");
        return false;
    }

    /// <summary>Opens the page of the system's settings on which the player lets programs use the microphone, where there is one.</summary>
    public bool OpenPermissionSettings()
    {
        if (OperatingSystem.IsWindows()) return Open(new("ms-settings:privacy-microphone"));
        if (OperatingSystem.IsMacOS()) return Open(new("x-apple.systempreferences:com.apple.preference.security?Privacy_Microphone"));
        process.Log.Warning("Device", "This system has no settings page for permissions.");
        return false;
    }

    /// <summary>Lets the player choose one of his files; null when he chooses none. Where the device can't show them, it fails.</summary>
    public virtual Task<string?> ChooseFile() => Task.FromException<string?>(new IOException("This device shows no files."));

    protected virtual bool Open(Uri link) => false;
}
