namespace Tarnwick.Framework;

/// <summary>The addresses of a web API: its root, and for each request's tag the path that is put behind it.</summary>
/// <param name="SupportKey">By which the support knows a program of ours.</param>
/// <param name="AnalyticsUrl">Where what players do is counted; empty where nobody counts.</param>
/// <param name="SupportUrl">The root of the support's own addresses; empty where it lies under the same root as the others.</param>
/// <param name="DownloadPage">Where the newest program is to be had, behind the root, unless the backend names another page.</param>
/// <param name="Programs">Besides pages and letters, what links may open: the schemes of other programs, such as "tg".</param>
/// <param name="Push">Who sends messages to players' phones; null where nobody does.</param>
public sealed record DataBaseUrls(
    string BaseUrl, IReadOnlyDictionary<string, string> Urls, string SupportKey = "", string AnalyticsUrl = "", PushSettings? Push = null,
    string DownloadPage = "", IReadOnlyList<string>? Programs = null, string SupportUrl = "")
{
    const string Support = "v1/conv/";

    public string GetUrlWithTag(string tag) =>
        !Urls.TryGetValue(tag, out var path) ? throw new KeyNotFoundException($"No address is known for \"{tag}\".")
        : SupportUrl.Length > 0 && path.StartsWith(Support, StringComparison.Ordinal) ? SupportUrl + path[Support.Length..]
        : BaseUrl + path;
}
