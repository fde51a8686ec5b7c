namespace Tarnwick.Framework;

/// <summary>The addresses of a web API: its root, and for each request's tag the path that is put behind it.</summary>
/// <param name="SupportKey">By which the support knows a program of ours.</param>
/// <param name="AnalyticsUrl">Where what players do is counted; empty where nobody counts.</param>
/// <param name="DownloadPage">Where the newest program is to be had, behind the root, unless the backend names another page.</param>
/// <param name="Programs">Besides pages and letters, what links may open: the schemes of other programs, such as "tg".</param>
/// <param name="Push">Who sends messages to players' phones; null where nobody does.</param>
public sealed record DataBaseUrls(
    string BaseUrl, IReadOnlyDictionary<string, string> Urls, string SupportKey = "", string AnalyticsUrl = "", PushSettings? Push = null,
    string DownloadPage = "", IReadOnlyList<string>? Programs = null)
{
    public string GetUrlWithTag(string tag) =>
        Urls.TryGetValue(tag, out var path) ? BaseUrl + path : throw new KeyNotFoundException($"No address is known for \"{tag}\".");
}
