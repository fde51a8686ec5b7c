namespace Tarnwick.Framework;

/// <summary>Files and pictures from the web.</summary>
public static class DownloadExt
{
    /// <summary>
    /// Brings a file of any length. It gets its name only when it is complete; whatever prevents that is thrown, and leaves nothing behind.
    /// </summary>
    /// <param name="progress">Told at most once a frame how many bytes came, and how many there are; 0 if nobody knows.</param>
    /// <param name="patience">After how many seconds without a byte it is given up.</param>
    public static async Task Download(
        string address, string file, Action<long, long>? progress = null, CancellationToken cancel = default, double patience = 20)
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
            else if (process.Time - since > patience) await stop.CancelAsync();
        }
        try { await coming; }
        catch (OperationCanceledException) when (!cancel.IsCancellationRequested) { throw new TimeoutException($"Nothing came for {patience:0} s."); }
        File.Move($"{file}.part", file, overwrite: true);
    }

    /// <summary>A picture, such as one of the news; null when it can't be had, which the log is told.</summary>
    public static async Task<Picture?> GetRemoteTexture2d(string url)
    {
        var picture = await GetRemoteSprite(url);
        if (picture is null) GameProcess.Current.Log.Error("Download", $"No picture came from {url.Split('?')[0]}.");
        return picture;
    }

    /// <param name="longest">The most pixels in either direction in which it is shown; 0 for as many as the screen has.</param>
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
            // Unbuffered, so that the stream's position tells how much was written.
            await using (output = new(part, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0, useAsync: true))
                try
                {
                    await reply.Content.CopyToAsync(output, cancel);
                    all = output.Position;
                }
                catch
                {
                    File.Delete(part);
                    throw;
                }
        }
    }
}
