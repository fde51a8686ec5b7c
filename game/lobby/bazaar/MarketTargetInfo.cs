namespace Tarnwick.Lobby;

/// <summary>The store in which this program is sold.</summary>
/// <param name="key">The host's id there.</param>
/// <param name="address">Its address. Without one, players pay on a page of the services, where no real money moves.</param>
public sealed record MarketTargetInfo(EnumMarketTarget market, string key = "", string address = "")
{
    public string Gateway => address.Length > 0 ? $"{address.TrimEnd('/')}/" : DataBaseManager.Urls.BaseUrl;
}
