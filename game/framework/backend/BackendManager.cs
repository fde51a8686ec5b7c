namespace Tarnwick.Framework;

/// <summary>
/// The requests that are tried again when the net was away for a moment. Of each kind one runs at a time, and a newer one takes the place of
/// one that still tries: it knows better. Nothing may go this way that costs something, for an answer that is lost makes it happen twice.
/// </summary>
sealed class BackendManager
{
    /// <summary>Seconds before the second try; each later pause is twice as long.</summary>
    const double Pause = 1;

    /// <summary>Seconds without an answer after which a request isn't repeated.</summary>
    const double Silence = 10;

    sealed class RequestHandler(Task posting, bool disableDuplicate)
    {
        /// <summary>Whether further requests of this kind are dropped while it runs.</summary>
        public bool DisableDuplicate => disableDuplicate;

        /// <summary>The posting that runs now, of this request or the one before it.</summary>
        public Task Posting { get; set; } = posting;
        public RequestHandler? Successor { get; set; }
        public TaskCompletionSource<string> Reply { get; } = new();
    }

    readonly Dictionary<string, RequestHandler> running = [];

    /// <summary>Answers with the reply, be it to the request that took its place; the last failure when none came.</summary>
    /// <param name="disableDuplicate">Nothing takes its place: a newer one is dropped, and has no answer.</param>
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
            if (!PostResponseExt.PostFailed(reply) || retries == retryTimes || (process.Date - began).TotalSeconds > Silence) break;
            await Wait.Seconds(Pause * Math.Pow(2, retries));
        }
        if (mine.Successor is null) running.Remove(kind);
        else if (PostResponseExt.PostFailed(reply)) reply = await mine.Successor.Reply.Task;
        mine.Reply.SetResult(reply);
        return reply;
    }
}
