using System.Text.Json;

namespace Tarnwick.Lobby;

/// <summary>A payment that the player has begun.</summary>
/// <param name="Account">Whose invoice it is: on this phone others may play too.</param>
/// <param name="Token">Proves the payment: it must never be logged.</param>
/// <param name="IsOpen">The backend hasn't decided yet.</param>
/// <param name="IsPackage">Of several things, which come as gifts.</param>
public sealed record Payment(
    string Account, string ItemId, DateTime At, string Token, int InvoiceId, bool IsOpen = true, bool IsPaid = false, bool IsPackage = false);

/// <summary>
/// The payments that were begun on this phone, the newest first. Each is written down before the player leaves to pay, and stays open until the
/// backend has decided, whatever becomes of the program in the meantime.
/// </summary>
static class Payments
{
    const string Key = nameof(Payments);
    const int Most = 10;

    static Preferences Disk => GameProcess.Current.The<Preferences>();

    public static Payment[] All => Read(Disk.Get(Key));

    static Payment[] Read(string? kept)
    {
        try { return JsonSerializer.Deserialize<Payment[]>(kept is { Length: > 0 } ? kept : "[]") ?? []; }
        catch (JsonException) { return []; }
    }

    static void Edit(Func<Payment[], IEnumerable<Payment>> to)
    {
        Disk.Change(Key, kept => JsonSerializer.Serialize(to(Read(kept))));
        MasterBroadcast.Broadcast(new PaymentsChangedEvent()).Detach(Key);
        Save();
    }

    /// <summary>False when the disk doesn't take them: by the time they are saved by themselves, the program may be gone.</summary>
    public static bool Save() => Disk.Save();

    /// <summary>The player's own, the newest first.</summary>
    public static IEnumerable<Payment> Own => All.Where(static payment => payment.Account == VellApi.UniqueId);

    /// <summary>The oldest first.</summary>
    public static IEnumerable<Payment> Open => Own.Where(static payment => payment.IsOpen).Reverse();

    /// <summary>Keeps a payment. Open ones are never dropped for newer ones.</summary>
    public static void Add(Payment payment) => Edit(all => [payment, .. all.Where(static (known, at) => known.IsOpen || at < Most - 1)]);

    public static void Change(Payment payment, Payment to) => Edit(all => all.Select(known => known == payment ? to : known));
}
