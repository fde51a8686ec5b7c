namespace Tarnwick.Lobby;

/// <summary>Through which market this program sells.</summary>
/// <param name="key">By which the market knows the house.</param>
/// <param name="address">Where the market is. Without one it is the services' own, where no real money moves.</param>
public sealed record MarketTargetInfo(EnumMarketTarget market, string key = "", string address = "")
{
    public string Gateway => address.Length > 0 ? $"{address.TrimEnd('/')}/" : DataBaseManager.Urls.BaseUrl;
}
