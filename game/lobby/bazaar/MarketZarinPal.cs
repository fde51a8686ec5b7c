using System.Text.Json;

namespace Tarnwick.Lobby;

/// <summary>A web gateway: registers a payment, and has a page on which the player pays.</summary>
public sealed class MarketZarinPal(MarketTargetInfo info) : BaseMarketHandler(EnumMarketTarget.ZarinPal)
{
    public override string HelpTag => "iap_help_zarinpal";
    public override TimeSpan PageTime => TimeSpan.FromMinutes(10);

    public override async Task<string?> Request(bool isPackage, string sku, int amount, ReturnAddress returnTo)
    {
        if ((await VellApi.GetProfile())?.Display is not { } me) return null;
        var reply = await DataBaseManager.PostJson($"{info.Gateway}pg/rest/WebGate/PaymentRequest.json", JsonSerializer.Serialize(new
        {
            MerchantId = info.key, Amount = amount,
            CallbackUrl = $"{DataBaseManager.Urls.BaseUrl}landing/?{returnTo}",
            Mobile = me.PhoneNumber ?? "",
            Description = $"UniqId: {me.UniqId}, {(isPackage ? "PackageId" : "Sku")}: {sku}",
        }), "ZarinPal Rest Api v1");
        try
        {
            using var read = JsonDocument.Parse(reply);
            return read.RootElement.GetProperty("Authority").GetString() is { Length: > 0 } authority ? authority : null;
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException) { return null; }
    }

    public override async Task<string?> Visit(Payment payment, CancellationToken cancel) =>
        await GameProcess.Current.The<BrowserReturn>().Ask($"{info.Gateway}pg/StartPay/{payment.Token}", payment.ReturnTo, cancel) is not { } query ? null
            : Value(query, "Status")?.StartsWith("NO", StringComparison.Ordinal) == true ? ""
            : payment.Token;
}
