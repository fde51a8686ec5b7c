namespace Tarnwick.Framework;

/// <summary>Pictures from the web, such as those of the news. What can't be had is null.</summary>
public static class DownloadExt
{
    /// <summary>Tells the log when there is no picture.</summary>
    public static async Task<Picture?> GetRemoteTexture2d(string url)
    {
        var picture = await GetRemoteSprite(url);
        if (picture is null) GameProcess.Current.Log.Error("Download", $"No picture came from {url.Split('?')[0]}.");
        return picture;
    }

    public static async Task<Picture?> GetRemoteSprite(string url)
    {
        try { return Picture.Read(url, await GameProcess.Current.The<FormPoster>().Get(url)); }
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException or InvalidOperationException or NotSupportedException or FormatException)
        {
            return null;
        }
    }
}
