namespace Tarnwick.Framework;

/// <summary>Downloads files and pictures from the web.</summary>
public static class DownloadExt
{
    /// <summary>Downloads a file of any length. It gets its name only when complete; any error is thrown, and leaves no file behind.</summary>
    /// <param name="progress">Called at most once a frame with the number of bytes received and the total, which is 0 if unknown.</param>
    /// <param name="timeout">Seconds without any data after which it gives up.</param>
    public static async Task Download(
        string address, string file, Action<long, long>? progress = null, CancellationToken cancel = default, double timeout = 20)
    {
        var process = GameProcess.Current;
        using var stop = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        var transfer = new Transfer(address, $"{file}.part");
        var coming = process.Outside(() => transfer.Run(stop.Token));
        var (seen, since) = (0L, process.Time);
        while (!coming.IsCompleted)
        {
            await Task.WhenAny(coming, process.NextFrame());
            if (transfer.Received is var received && received != seen)
            {
                (seen, since) = (received, process.Time);
                progress?.Invoke(received, transfer.Length);
            }
            else if (process.Time - since > timeout) await stop.CancelAsync();
        }
        try { await coming; }
        catch (OperationCanceledException) when (!cancel.IsCancellationRequested) { throw new TimeoutException($"No data arrived for {timeout:0} s."); }
        File.Move($"{file}.part", file, overwrite: true);
    }

    /// <summary>A picture, such as one for the news; null if it can't be loaded, which is logged.</summary>
    public static async Task<Picture?> GetRemoteTexture2d(string url)
    {
        var picture = await GetRemoteSprite(url);
        if (picture is null) GameProcess.Current.Log.Error("Download", $"No picture was received from {url.Split('?')[0]}.");
        return picture;
    }

    /// <param name="longest">Largest width and height in pixels at which it is shown; 0 for the screen's size.</param>
    public static Task<Picture?> GetRemoteSprite(string url, int longest = 0) => GameProcess.Current.The<WebPictures>().Get(url, longest);

    sealed class Transfer(string address, string part)
    {
        FileStream? output;
        long all;

        public long Length { get; private set; }
        public long Received => output is { CanWrite: true } ? output.Position : all;

        public async Task Run(CancellationToken cancel)
        {
            using var reply = await GameProcess.Current.The<FormPoster>().Open(address, cancel);
            Length = reply.EnsureSuccessStatusCode().Content.Headers.ContentLength ?? 0;
            try
            {
                // Unbuffered, so that the stream's position is the number of bytes written.
                await using (output = new(part, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0, useAsync: true))
                {
                    await reply.Content.CopyToAsync(output, cancel);
                    all = output.Position;
                }
            }
            catch
            {
                // Some systems delete no file that is still open.
                File.Delete(part);
                throw;
            }
        }
    }
}
