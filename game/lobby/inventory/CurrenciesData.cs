namespace Tarnwick.Lobby;

/// <summary>The codes of everything that can be counted or paid.</summary>
public static class CurrenciesData
{
    /// <summary>Currencies that players own.</summary>
    public const string CURRENCY_GEM = "GE", CURRENCY_GOLD = "GO", CURRENCY_ENERGY = "EG";

    /// <summary>Currencies that only prices use.</summary>
    public const string CURRENCY_REAL_MONEY = "RM", CURRENCY_OFFER = "OF";

    public static uint GetGold(StoreItem item) => Price(item, CURRENCY_GOLD);
    public static uint GetGem(StoreItem item) => Price(item, CURRENCY_GEM);
    public static uint GetRealMoney(StoreItem item) => Price(item, CURRENCY_REAL_MONEY);
    public static uint GetOffer(StoreItem item) => Price(item, CURRENCY_OFFER);

    static uint Price(StoreItem item, string currency) => (uint)Math.Max(0, item.Prices.GetValueOrDefault(currency));
}
