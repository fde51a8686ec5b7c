namespace Tarnwick.Lobby;

/// <summary>The store of another program, with its own names for our goods. The number of a payment is only known when the player returns from there.</summary>
public sealed class MarketSibApp(MarketTargetInfo info) : BaseMarketHandler(EnumMarketTarget.SibApp)
{
    public override async Task<string?> Request(bool isPackage, string sku, int amount, ReturnAddress returnTo)
    {
        var packages = await VellApi.GetStorePackages((int)MarketTarget);
        return Array.Find(packages.Packages ?? [], package => package.InternalId == sku) is { } known
            ? $"{info.Gateway}market/package_purchase?package={known.StorePackageId}&developer_payload={VellApi.UniqueId},{sku}" : null;
    }

    /// <summary>Returns null if nothing was bought. The proof of an earlier visit is returned unchanged.</summary>
    public override async Task<string?> Visit(Payment payment, CancellationToken cancel) =>
        payment.HasNumber ? payment.Token
            : await GameProcess.Current.The<BrowserReturn>().Ask(payment.Token, payment.ReturnTo, cancel) is { } query
                ? Value(query, "purchase_id") ?? payment.Token : null;
}
