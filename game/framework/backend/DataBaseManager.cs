namespace Tarnwick.Framework;

/// <summary>Sends forms to the game's web API. The answer is the text of the reply, or "Err" whatever went wrong on the way.</summary>
public static class DataBaseManager
{
    const string Failed = "Err";

    public static DataBaseUrls Urls => GameProcess.Current.Has<DataBaseUrls>(out var urls)
        ? urls
        : throw new InvalidOperationException("Nobody has told yet where the web API is.");
    static Device Device => GameProcess.Current.The<Device>();
    static FormPoster Forms => GameProcess.Current.The<FormPoster>();

    /// <summary>Tells where the requests go.</summary>
    public static void Setup(DataBaseUrls urls) => GameProcess.Current.Use(urls);

    public static void SetUrl(string baseUrl) => Setup(Urls with { BaseUrl = baseUrl });

    /// <summary>
    /// Posts to the address of a tag. A request without fields says who sends it. A tag without an address is the caller's fault,
    /// and fails.
    /// </summary>
    public static async Task<string> AsyncPost(string tag, FieldInfo[] fields, params BinaryFieldInfo[] files) =>
        await Post(tag, Urls.GetUrlWithTag(tag),
            fields.Length > 0 ? fields : [new("device_id", Device.Id), new("version", Device.AppVersion)], files);

    /// <summary>Posts something whose answer doesn't matter, and tries again without one.</summary>
    /// <param name="about">Tells apart what goes to one address but doesn't replace each other.</param>
    public static Task<string> AsyncTell(string tag, string about, int retryTimes, FieldInfo[] fields) =>
        GameProcess.Current.The<BackendManager>().AddRequest($"{tag} {about}", retryTimes, () => AsyncPost(tag, fields));

    /// <summary>Speaks to a service that isn't ours, in JSON. The answer is "Err" whatever went wrong.</summary>
    public static async Task<string> PostJson(string url, string json, string program)
    {
        try { return await Forms.PostJson(url, json, program); }
        catch (Exception e)
        {
            GameProcess.Current.Log.Error("Post", $"{WithoutQuery(url)}: {e.Message}");
            return Failed;
        }
    }

    /// <summary>Posts to an address outside of the table.</summary>
    public static Task<string> Upload(string url, FieldInfo[] fields, params BinaryFieldInfo[] files) =>
        Post(WithoutQuery(url), url, fields, files);

    /// <summary>
    /// Posts a form and keeps the reply as a file. Answers "Success", "PD" when access is denied, "FNE" when there is no such
    /// file, or "Err"; only success leaves a file behind.
    /// </summary>
    /// <param name="patience">After how many seconds without a byte it is given up. A long file on a slow line takes its time.</param>
    public static async Task<string> Download(string url, string path, FieldInfo[] fields, double patience = 20)
    {
        var process = GameProcess.Current;
        var unfinished = $"{path}.{Guid.NewGuid():n}";
        try
        {
            var (success, body) = await Forms.Fetch(url, fields, TimeSpan.FromSeconds(patience));
            // The server has no other way to refuse than a body of one or two bytes; whatever else is short is no file either.
            if (body.Length == 1) return "PD";
            if (body.Length == 2) return "FNE";
            if (!success || body.Length < 1000) throw new HttpRequestException($"{body.Length} bytes came, and they are no file.");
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

    // A query may hold a key.
    static string WithoutQuery(string url) => url.Split('?')[0];
}
