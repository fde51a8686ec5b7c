using System.Text.Json;

namespace Tarnwick.Lobby;

/// <summary>A payment that the player has begun.</summary>
/// <param name="Account">The account with the invoice; others may also play on this phone.</param>
/// <param name="Token">Proves the payment, so it must never be logged.</param>
/// <param name="IsOpen">Whether the backend hasn't decided yet.</param>
/// <param name="IsPackage">Whether it is a package, whose items arrive as gifts.</param>
/// <param name="ReturnTo">Where the payment page sends the browser. Some know it only from the first visit.</param>
public sealed record Payment(
    string Account, string ItemId, DateTime At, string Token, int InvoiceId, bool IsOpen = true, bool IsPaid = false, bool IsPackage = false,
    ReturnAddress? ReturnTo = null)
{
    /// <summary>Some stores give a payment's number only when the player returns. Until then, the token is the page's address.</summary>
    public bool HasNumber => !Token.StartsWith("http", StringComparison.Ordinal);
}

/// <summary>
/// Payments begun on this phone, the newest first. Each is saved before the player leaves to pay, and stays open until the backend has decided, whatever
/// happens to the program meanwhile.
/// </summary>
static class Payments
{
    const string Key = nameof(Payments);
    const int MostKept = 10;

    static Preferences Storage => GameProcess.Current.The<Preferences>();

    public static Payment[] All => Read(Storage.Get(Key));

    static Payment[] Read(string? kept)
    {
        try { return JsonSerializer.Deserialize<Payment[]>(kept is { Length: > 0 } ? kept : "[]") ?? []; }
        catch (JsonException) { return []; }
    }

    static void Edit(Func<Payment[], IEnumerable<Payment>> to)
    {
        Storage.Change(Key, kept => JsonSerializer.Serialize(to(Read(kept))));
        MasterBroadcast.Broadcast(new PaymentsChangedEvent()).Detach(Key);
        Save();
    }

    /// <summary>Saves the payments at once; false if the disk fails. The automatic saving could come too late.</summary>
    public static bool Save() => Storage.Save();

    /// <summary>Payments of the present account, the newest first.</summary>
    public static IEnumerable<Payment> Own => All.Where(static payment => payment.Account == VellApi.UniqueId);

    /// <summary>Undecided payments, the oldest first.</summary>
    public static IEnumerable<Payment> Open => Own.Where(static payment => payment.IsOpen).Reverse();

    /// <summary>Saves a payment. Newer payments never displace undecided ones.</summary>
    public static void Add(Payment payment) => Edit(all => [payment, .. all.Where(static (known, at) => known.IsOpen || at < MostKept - 1)]);

    public static void Change(Payment payment, Payment to) => Edit(all => all.Select(known => known == payment ? to : known));
}
