namespace Tarnwick.Lobby;

/// <summary>A market for real money.</summary>
public abstract class BaseMarketHandler(EnumMarketTarget market)
{
    public EnumMarketTarget MarketTarget => market;

    /// <summary>The tag of the link to the page that helps with purchases.</summary>
    public virtual string HelpTag => "";

    /// <summary>Asks for a payment; null when there can be none, and then nothing has happened.</summary>
    /// <param name="sku">What is bought, by the name that the store has for it.</param>
    public abstract Task<string?> Request(bool isPackage, string sku, int amount);

    /// <summary>Leads the player to the payment. Answers the market's proof if he came back; only the backend knows whether he paid.</summary>
    public abstract Task<string?> Visit(string reference, CancellationToken cancel);

    protected static string? Value(string query, string name) => query.Split('&')
        .FirstOrDefault(part => part.StartsWith($"{name}=", StringComparison.Ordinal)) is { } found ? Uri.UnescapeDataString(found[(name.Length + 1)..]) : null;
}
