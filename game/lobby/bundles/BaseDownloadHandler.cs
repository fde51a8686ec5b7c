namespace Tarnwick.Lobby;

/// <summary>Downloads files, with several attempts for each.</summary>
public sealed class BaseDownloadHandler(Action<long, long> progress)
{
    const int Attempts = 4;
    const double FirstPause = 1;

    readonly CancellationTokenSource stop = new();

    /// <summary>False if the file can't be downloaded now.</summary>
    public async Task<bool> Download(DownloadStatusInfo info, string path)
    {
        var process = GameProcess.Current;
        for (var (attempt, pause) = (1, FirstPause); ; attempt++, pause *= 2)
        {
            try
            {
                await DownloadExt.Download(info.DownloadURL, path, progress, stop.Token);
                return true;
            }
            catch (Exception e) when (!stop.IsCancellationRequested)
            {
                process.Log.Warning("Download", $"{info.FileName}, attempt {attempt}: {e.Message}");
                if (attempt == Attempts) return false;
            }
            await process.Seconds(pause, stop.Token);
        }
    }

    public void Cancel() => stop.Cancel();
}
