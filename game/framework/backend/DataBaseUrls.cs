namespace Tarnwick.Framework;

/// <summary>Addresses of a web API: its root, and the path for each request's tag.</summary>
/// <param name="SupportKey">Identifies our programs at the support.</param>
/// <param name="AnalyticsUrl">Address of the analytics service; empty without one.</param>
/// <param name="SupportUrl">Root of the support's addresses; empty if it is the same as for the others.</param>
/// <param name="DownloadPage">Path of the page with the newest program, unless the backend names another one.</param>
/// <param name="Programs">Schemes of other programs that links may open, such as "tg". Web pages and mails are always allowed.</param>
/// <param name="Push">The service for push messages; null without one.</param>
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
