namespace Tarnwick.Framework;

/// <summary>The addresses of a web API: its root, and for each request's tag the path that is put behind it.</summary>
public sealed record DataBaseUrls(string BaseUrl, IReadOnlyDictionary<string, string> Urls)
{
    public string GetUrlWithTag(string tag) =>
        Urls.TryGetValue(tag, out var path) ? BaseUrl + path : throw new KeyNotFoundException($"No address is known for \"{tag}\".");
}
