namespace Tarnwick.Lobby;

/// <summary>A store or gateway for real money.</summary>
public abstract class BaseMarketHandler(EnumMarketTarget market)
{
    public EnumMarketTarget MarketTarget => market;

    /// <summary>Tag of the link to a help page about purchases.</summary>
    public virtual string HelpTag => "";

    /// <summary>How long a payment page can be opened again. Afterwards the next try gets a new one.</summary>
    public virtual TimeSpan PageTime => TimeSpan.MaxValue;

    /// <summary>Begins a payment; null if that isn't possible, and then nothing has happened.</summary>
    /// <param name="sku">The store's name for the goods.</param>
    /// <param name="returnTo">Where the browser must return after the payment.</param>
    public abstract Task<string?> Request(bool isPackage, string sku, int amount, ReturnAddress returnTo);

    /// <summary>
    /// Opens the payment page. Returns the proof with which the player came back, if he did; only the backend knows whether he has paid. An empty proof means
    /// that he has refused, and needs a new page for the next try.
    /// </summary>
    public abstract Task<string?> Visit(Payment payment, CancellationToken cancel);

    protected static string? Value(string query, string name) => query.Split('&')
        .FirstOrDefault(part => part.StartsWith($"{name}=", StringComparison.Ordinal)) is { } found ? Uri.UnescapeDataString(found[(name.Length + 1)..]) : null;
}
