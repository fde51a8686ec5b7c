using System.Security.Cryptography;
using System.Text;

namespace Tarnwick.Framework;

/// <summary>
/// Pictures from the web by their addresses, kept in memory and on the disk. Each run of the program asks for them again, because another picture may have been
/// put at an address.
/// </summary>
sealed class WebPictures
{
    const int MostBytes = 4 << 20, InMemory = 60, OnDisk = 200;

    /// <summary>Longest wait for a newer picture than the one on the disk. One that comes later is shown in the next run.</summary>
    static readonly TimeSpan longestWait = TimeSpan.FromSeconds(2);

    readonly GameProcess process = GameProcess.Current;
    readonly HttpClient http = new(new SocketsHttpHandler { ConnectCallback = HostCall.Connect }) { MaxResponseContentBufferSize = MostBytes };
    readonly Dictionary<(string Address, int Longest), Task<Picture?>> known = [];

    public async Task<Picture?> Get(string address, int longest)
    {
        if (longest == 0 && process.Has<Screen>(out var screen)) longest = (int)Math.Max(screen.Size.X, screen.Size.Y);
        var key = (address, longest > 0 ? longest : int.MaxValue);
        if (!known.TryGetValue(key, out var coming))
        {
            if (known.Count >= InMemory)
                foreach (var (old, picture) in known.ToArray())
                    if (picture.IsCompleted) known.Remove(old);
            known[key] = coming = Fetch(address, key.Item2);
        }
        var found = await coming;
        // Failures are forgotten, because the next attempt may succeed.
        if (found is null) known.Remove(key);
        return found;
    }

    async Task<Picture?> Fetch(string address, int longest)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var link) || link.Scheme is not ("http" or "https")) return null;
        try
        {
            var file = process.The<DataFolder>().PathOf($"pictures/{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(address)))}");
            return await process.Outside(async () =>
            {
                var kept = File.Exists(file) ? await Read(await File.ReadAllBytesAsync(file)) : null;
                var coming = Download(file);
                if (kept is not null && await Task.WhenAny(coming, Clock.Pause(longestWait, CancellationToken.None)) != coming) return kept;
                return await coming ?? kept;
            });
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return null; }

        async Task<Picture?> Download(string file)
        {
            try
            {
                var bytes = await http.GetByteArrayAsync(link);
                var picture = await Read(bytes);
                if (picture is not null) await Keep(file, bytes);
                return picture;
            }
            catch (Exception e) when (e is HttpRequestException or TaskCanceledException or IOException or UnauthorizedAccessException) { return null; }
        }

        // On another thread, because large pictures take longer than a frame.
        Task<Picture?> Read(byte[] bytes) => Task.Run(() => Picture.Read(address, bytes, longest));
    }

    static async Task Keep(string file, byte[] bytes)
    {
        var unfinished = $"{file}.{Guid.NewGuid():n}";
        await File.WriteAllBytesAsync(unfinished, bytes);
        File.Move(unfinished, file, overwrite: true);
        foreach (var old in new FileInfo(file).Directory!.GetFiles().OrderByDescending(static known => known.LastWriteTimeUtc).Skip(OnDisk)) old.Delete();
    }
}
