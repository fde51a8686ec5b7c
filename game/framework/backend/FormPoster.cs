namespace Tarnwick.Framework;

/// <summary>Posts forms over HTTP. A clock controlled by hand stands still until the reply has arrived.</summary>
sealed class FormPoster
{
    /// <summary>Longest wait for a reply to begin.</summary>
    static readonly TimeSpan longestAnswer = TimeSpan.FromSeconds(15);

    /// <summary>Bytes that even a slow line sends in a second.</summary>
    const int SlowestUpload = 4096;

    /// <summary>
    /// Age up to which a connection is used for further requests. When the player changes to another network, the old ones lead nowhere, and a request on each
    /// would wait in vain.
    /// </summary>
    static readonly TimeSpan longestUse = TimeSpan.FromSeconds(5);

    readonly HttpClient http = new(new SocketsHttpHandler { PooledConnectionLifetime = longestUse, ConnectCallback = HostCall.Connect })
    {
        Timeout = longestAnswer,
    };

    /// <summary>For posts with files, which get time by their size.</summary>
    readonly HttpClient uploads = new(new SocketsHttpHandler { ConnectCallback = HostCall.Connect }) { Timeout = Timeout.InfiniteTimeSpan };

    public Task<T> Post<T>(string url, FieldInfo[] fields, BinaryFieldInfo[] files, Func<HttpResponseMessage, Task<T>> read) =>
        GameProcess.Current.Outside(() =>
        {
            KeyValuePair<string, string>[] present = [.. WithoutNulls(fields)];
            // On another thread, because the first request loads the whole HTTP client and would delay the first frame.
            return Task.Run(async () =>
            {
                using var form = Form(present, files);
                if (files.Length == 0)
                {
                    using var answer = await http.PostAsync(url, form);
                    return await read(answer);
                }
                using var time = new CancellationTokenSource(longestAnswer + TimeSpan.FromSeconds(files.Sum(static file => file.Contents.Length) / SlowestUpload));
                using var reply = await uploads.PostAsync(url, form, time.Token);
                return await read(reply);
            });
        });

    /// <summary>Posts a form whose reply may be long. It goes on as long as data keep arriving.</summary>
    public Task<(bool Success, byte[] Body)> Fetch(string url, FieldInfo[] fields, TimeSpan longestSilence) =>
        GameProcess.Current.Outside(async () =>
        {
            using var request = new HttpRequestMessage(HttpMethod.Post, url) { Content = Form([.. WithoutNulls(fields)], []) };
            using var reply = await http.SendAsync(request, HttpCompletionOption.ResponseHeadersRead);
            await using var body = await reply.Content.ReadAsStreamAsync();
            using var silence = new CancellationTokenSource();
            var (whole, piece) = (new MemoryStream(), new byte[1 << 14]);
            while (true)
            {
                silence.CancelAfter(longestSilence);
                var got = await body.ReadAsync(piece, silence.Token);
                if (got == 0) return (reply.IsSuccessStatusCode, whole.ToArray());
                whole.Write(piece, 0, got);
            }
        });

    public Task<string> PostJson(string url, string json, string program) =>
        GameProcess.Current.Outside(async () =>
        {
            using var content = new StringContent(json, System.Text.Encoding.UTF8, "application/json");
            using var request = new HttpRequestMessage(HttpMethod.Post, url) { Content = content };
            request.Headers.Accept.ParseAdd("application/json");
            request.Headers.UserAgent.ParseAdd(program);
            using var reply = await http.SendAsync(request);
            return await reply.EnsureSuccessStatusCode().Content.ReadAsStringAsync();
        });

    /// <summary>Opens a reply of any length, which the caller then reads.</summary>
    public Task<HttpResponseMessage> Open(string url, CancellationToken cancel) => http.GetAsync(url, HttpCompletionOption.ResponseHeadersRead, cancel);

    static IEnumerable<KeyValuePair<string, string>> WithoutNulls(FieldInfo[] fields)
    {
        foreach (var field in fields)
            if (field.Value is { } value) yield return new(field.FiledName, value);
            else GameProcess.Current.Log.Warning("Post", $"The field {field.FiledName} has no value and is left out.");
    }

    static HttpContent Form(KeyValuePair<string, string>[] fields, BinaryFieldInfo[] files)
    {
        if (files.Length == 0) return new FormUrlEncodedContent(fields);
        var form = new MultipartFormDataContent();
        foreach (var (name, value) in fields) form.Add(new StringContent(value), name);
        foreach (var file in files) form.Add(new ByteArrayContent(file.Contents), file.FieldName, file.FileName);
        return form;
    }
}
