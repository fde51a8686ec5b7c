using System.Text.Json;

namespace Tarnwick.Lobby;

/// <summary>A payment that the player has begun.</summary>
/// <param name="Account">Whose invoice it is: on this phone others may play too.</param>
/// <param name="Token">Proves the payment: it must never be logged.</param>
/// <param name="IsOpen">The backend hasn't decided yet.</param>
public sealed record Payment(string Account, string ItemId, DateTime At, string Token, int InvoiceId, bool IsOpen = true, bool IsPaid = false);

/// <summary>
/// The payments that were begun on this phone, the newest first. Each is written down before the player leaves to pay, and stays open until the
/// backend has decided, whatever becomes of the program in the meantime.
/// </summary>
static class Payments
{
    const string Key = nameof(Payments);
    const int Most = 10;

    static Preferences Disk => GameProcess.Current.The<Preferences>();

    public static Payment[] All
    {
        get
        {
            try { return JsonSerializer.Deserialize<Payment[]>(Disk.Get(Key, "[]")) ?? []; }
            catch (JsonException) { return []; }
        }
        private set
        {
            Disk.Set(Key, JsonSerializer.Serialize(value));
            // In half a second, when they are saved by themselves, the program may be gone.
            Disk.Save();
        }
    }

    /// <summary>The player's own, the newest first.</summary>
    public static IEnumerable<Payment> Own => All.Where(static payment => payment.Account == VellApi.UniqueId);

    /// <summary>The oldest first.</summary>
    public static IEnumerable<Payment> Open => Own.Where(static payment => payment.IsOpen).Reverse();

    /// <summary>What is still open is never forgotten for something newer.</summary>
    public static void Add(Payment payment) => All = [payment, .. All.Where(static (known, at) => known.IsOpen || at < Most - 1)];

    public static void Change(Payment payment, Payment to) => All = [.. All.Select(known => known == payment ? to : known)];
}
