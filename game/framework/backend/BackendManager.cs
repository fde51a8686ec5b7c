namespace Tarnwick.Framework;

/// <summary>
/// Repeats requests if the network fails for a moment. For each kind only one runs at a time, and a newer one replaces one that is still being tried. Don't use
/// it for requests that cost something, because after a lost answer they would happen twice.
/// </summary>
sealed class BackendManager
{
    /// <summary>Seconds before the second attempt; each later pause is twice as long.</summary>
    const double Pause = 1;

    /// <summary>Seconds without an answer after which a request isn't repeated.</summary>
    const double LongestWait = 10;

    sealed class RequestHandler(Task posting, bool disableDuplicate)
    {
        /// <summary>Whether further requests of this kind are dropped while it runs.</summary>
        public bool DisableDuplicate => disableDuplicate;

        /// <summary>The attempt that is running now, for this request or the one it replaced.</summary>
        public Task Posting { get; set; } = posting;
        public RequestHandler? Successor { get; set; }
        public TaskCompletionSource<string> Reply { get; } = new();
    }

    readonly Dictionary<string, RequestHandler> running = [];

    /// <summary>Returns the reply, even if it answers the request that replaced this one; after all attempts the last failure.</summary>
    /// <param name="disableDuplicate">Whether a newer request is dropped, without an answer, instead of replacing this one.</param>
    public async Task<string> AddRequest(string kind, int retryTimes, Func<Task<string>> post, bool disableDuplicate = false)
    {
        var (process, before, reply) = (GameProcess.Current, running.GetValueOrDefault(kind), "");
        if (before is { DisableDuplicate: true }) return reply;
        var mine = running[kind] = new(before?.Posting ?? Task.CompletedTask, disableDuplicate);
        before?.Successor = mine;
        await mine.Posting;
        for (var retries = 0; mine.Successor is null; retries++)
        {
            var (began, posting) = (process.Date, post());
            mine.Posting = posting;
            reply = await posting;
            if (!PostResponseExt.PostFailed(reply) || retries == retryTimes || (process.Date - began).TotalSeconds > LongestWait) break;
            await Wait.Seconds(Pause * Math.Pow(2, retries));
        }
        if (mine.Successor is null) running.Remove(kind);
        else if (PostResponseExt.PostFailed(reply)) reply = await mine.Successor.Reply.Task;
        mine.Reply.SetResult(reply);
        return reply;
    }
}
