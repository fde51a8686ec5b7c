using System.Reflection;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Tarnwick.Engine;

public enum BatteryState { Unknown, Charging, Discharging, NotCharging, Full }

/// <param name="Fraction">From 0 to 1; -1 if unknown.</param>
public readonly record struct Battery(float Fraction, BatteryState State);

/// <summary>
/// The machine that the game runs on. This class is for match servers and tests, which have no real one: it is online, without a battery or a screen. Phones
/// use a <see cref="NativeDevice"/>.
/// </summary>
public class Device
{
    /// <summary>Preference with the device's own id, once it has one.</summary>
    public const string IdKey = "DeviceId";

    readonly GameProcess process = GameProcess.Current;

    /// <summary>
    /// Random, created on the first run and kept. It signs the player in: never log it. Services on other machines are told another one, so that whoever runs
    /// them can't use it for the player's account at home.
    /// </summary>
    public string Id
    {
        get
        {
            var preferences = process.The<Preferences>();
            if (!preferences.Has(IdKey)) preferences.Set(IdKey, Guid.NewGuid().ToString("N"));
            return IsAway ? IdAway(preferences.Get(IdKey)) : preferences.Get(IdKey);
        }
    }

    /// <summary>The id for services on other machines, made from the one at home.</summary>
    public static string IdAway(string id) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"away {id}")))[..32];

    /// <summary>Whether the player is at services on another machine.</summary>
    public bool IsAway { get; set; }

    public virtual string AppVersion { get; } = Assembly.GetEntryAssembly()?.GetName().Version?.ToString(3) ?? "";

    public string Name => Environment.MachineName;
    public string Model => RuntimeInformation.RuntimeIdentifier;
    public string SystemName => RuntimeInformation.OSDescription;
    public int MemoryInMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    public virtual Battery Battery => new(-1, BatteryState.Unknown);

    /// <summary>Whether there is a network connection. The server may still be unreachable.</summary>
    public virtual bool IsOnline => true;

    /// <summary>Whether the screen stays on while nobody touches it.</summary>
    public virtual bool StaysAwake { get; set; }

    /// <summary>Whether the mouse pointer moves freely. Otherwise it is hidden and stays in the window.</summary>
    public virtual bool PointerIsFree { get; set; } = true;

    public virtual bool HasPermission(string permission) => true;

    /// <summary>Asks the player for permissions. Read the answer later from <see cref="HasPermission"/>.</summary>
    public virtual void AskPermissions(params IReadOnlyList<string> permissions) { }

    /// <summary>Null on systems without push messages, such as a desktop.</summary>
    public virtual IPushService? Push => null;

    /// <summary>Lets the game's button in the taskbar blink until the player comes back from another window.</summary>
    public virtual void CallPlayer() { }

    public virtual void Vibrate(double seconds = 0.4) { }

    /// <summary>Shows a short system message above all windows. Does nothing on a desktop.</summary>
    public virtual void ShowToast(string text) { }

    /// <summary>Whether an address is one for the browser or mail program. Others are refused, because it may come from a server.</summary>
    /// <param name="programs">Further schemes that are allowed.</param>
    public static bool MayOpen(string address, params IReadOnlyList<string> programs) => Allowed(address, programs, out _);

    static bool Allowed(string address, IReadOnlyList<string> programs, out Uri? link) =>
        Uri.TryCreate(address, UriKind.Absolute, out link) && (link.Scheme is "http" or "https" or "mailto" || programs.Contains(link.Scheme));

    /// <summary>Opens an address in its program, if <see cref="MayOpen"/> allows it.</summary>
    public bool OpenLink(string address, params IReadOnlyList<string> programs)
    {
        if (Allowed(address, programs, out var link)) return Open(link!);
        process.Log.Warning("Device", $"Only web and mail links are opened ({link?.Scheme ?? "no address"}).");
        return false;
    }

    /// <summary>Opens the system's settings for microphone permissions; false if there are none.</summary>
    public bool OpenPermissionSettings()
    {
        if (OperatingSystem.IsWindows()) return Open(new("ms-settings:privacy-microphone"));
        if (OperatingSystem.IsMacOS()) return Open(new("x-apple.systempreferences:com.apple.preference.security?Privacy_Microphone"));
        process.Log.Warning("Device", "This system has no settings page for permissions.");
        return false;
    }

    /// <summary>Lets the player choose a file; null if he chooses none. Fails on devices that can't show files.</summary>
    public virtual Task<string?> ChooseFile() => Task.FromException<string?>(new IOException("This device shows no files."));

    protected virtual bool Open(Uri link) => false;
}
