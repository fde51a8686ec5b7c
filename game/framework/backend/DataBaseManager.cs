namespace Tarnwick.Framework;

/// <summary>Sends forms to the game's web API. Returns the reply's text, or "Err" after any failure.</summary>
public static class DataBaseManager
{
    const string Failed = "Err";

    public static DataBaseUrls Urls => GameProcess.Current.Has<DataBaseUrls>(out var urls)
        ? urls
        : throw new InvalidOperationException("The web API's address isn't set yet.");
    static Device Device => GameProcess.Current.The<Device>();
    static FormPoster Forms => GameProcess.Current.The<FormPoster>();

    /// <summary>Sets the addresses for all requests.</summary>
    public static void Setup(DataBaseUrls urls) => GameProcess.Current.Use(urls);

    public static void SetUrl(string baseUrl) => Setup(Urls with { BaseUrl = baseUrl });

    /// <summary>
    /// Posts to the address for a tag. A request without fields gets those that identify the sender. A tag without an address is an error of the caller, and
    /// throws.
    /// </summary>
    public static async Task<string> AsyncPost(string tag, FieldInfo[] fields, params BinaryFieldInfo[] files) =>
        await Post(tag, Urls.GetUrlWithTag(tag),
            fields.Length > 0 ? fields : [new("device_id", Device.Id), new("version", Device.AppVersion)], files);

    /// <summary>Posts something whose reply isn't needed, with further attempts after a failure.</summary>
    /// <param name="about">Distinguishes requests to the same address that must not replace each other.</param>
    /// <param name="disableDuplicate">Whether newer requests are dropped while this one runs, instead of replacing it.</param>
    public static Task<string> AsyncTell(string tag, string about, int retryTimes, FieldInfo[] fields, bool disableDuplicate = false) =>
        GameProcess.Current.The<BackendManager>().AddRequest($"{tag} {about}", retryTimes, () => AsyncPost(tag, fields), disableDuplicate);

    /// <summary>Posts JSON to another service. Returns "Err" after any failure.</summary>
    public static async Task<string> PostJson(string url, string json, string program)
    {
        try { return await Forms.PostJson(url, json, program); }
        catch (Exception e)
        {
            GameProcess.Current.Log.Error("Post", $"{WithoutQuery(url)}: {e.Message}");
            return Failed;
        }
    }

    /// <summary>Posts to an address that isn't in the table.</summary>
    public static Task<string> Upload(string url, FieldInfo[] fields, params BinaryFieldInfo[] files) =>
        Post(WithoutQuery(url), url, fields, files);

    /// <summary>
    /// Posts a form and saves the reply as a file. Returns "Success", "PD" if access is denied, "FNE" if there is no such file, or "Err"; a file exists only
    /// after success.
    /// </summary>
    /// <param name="timeout">Seconds without any data after which it gives up. A long file may take longer.</param>
    public static async Task<string> Download(string url, string path, FieldInfo[] fields, double timeout = 20)
    {
        var process = GameProcess.Current;
        var unfinished = $"{path}.{Guid.NewGuid():n}";
        try
        {
            var (success, body) = await Forms.Fetch(url, fields, TimeSpan.FromSeconds(timeout));
            // The server refuses by a body of one or two bytes; no real file is that short.
            if (body.Length == 1) return "PD";
            if (body.Length == 2) return "FNE";
            if (!success || body.Length < 1000) throw new HttpRequestException($"The reply of {body.Length} bytes is too short for a file.");
            await process.Outside(() => File.WriteAllBytesAsync(unfinished, body));
            File.Move(unfinished, path, overwrite: true);
            return "Success";
        }
        catch (Exception e)
        {
            process.Log.Error("Download", $"{WithoutQuery(url)}: {e.Message}");
            return Failed;
        }
        finally
        {
            if (File.Exists(unfinished)) File.Delete(unfinished);
        }
    }

    static async Task<string> Post(string what, string url, FieldInfo[] fields, BinaryFieldInfo[] files)
    {
        try
        {
            return await Forms.Post(url, fields, files, static reply => reply.EnsureSuccessStatusCode().Content.ReadAsStringAsync());
        }
        catch (Exception e)
        {
            GameProcess.Current.Log.Error("Post", $"{what}: {e.Message}");
            return Failed;
        }
    }

    // Without the query, which may contain a key.
    static string WithoutQuery(string url) => url.Split('?')[0];
}
