namespace Tarnwick.Backend;

/// <summary>Serves one subject of the web API: answers its jobs, and keeps the replies. It belongs to the process, not to a scene.</summary>
abstract class VellMasterWorker : IOwner
{
    public bool IsDestroyed { get; private set; }

    /// <summary>Ends its registrations.</summary>
    public void End()
    {
        IsDestroyed = true;
        MasterJobManager.RemoveSubscriptJobs(this);
        MasterBroadcast.RemoveListeners(this);
    }

    /// <summary>Facts that identify the sender, by the names that <see cref="VellApi.Facts"/> knows.</summary>
    protected static readonly string[] Phone = ["device_id"], Player = ["device_id", "unique_id"], Client = [.. Player, "version"];

    /// <summary>Registers its jobs, and the data that it reads after a sign-in.</summary>
    public abstract void ActiveMasterWorker();

    // Generic methods are compiled in advance only for types of their own assembly. The bus's method would be compiled for each of some hundred jobs at the
    // start.
    protected void Serve<T, TCallback>(Func<T, Task<TCallback>> answer) where T : IMasterJobArgs<TCallback> where TCallback : IMasterJobCallback =>
        MasterJobManager.Add(this, typeof(T), job => answer((T)job));

    protected void Serve<T, TCallback>(Func<T, TCallback> answer) where T : IMasterJobArgs<TCallback> where TCallback : IMasterJobCallback =>
        MasterJobManager.Add(this, typeof(T), job => Task.FromResult(answer((T)job)));

    /// <summary>Reads its part of the reply to each sign-in. If that is unreadable, this is logged, and the old data stay.</summary>
    protected void AtLogin<T>(string key, Action<T> keep) =>
        MasterBroadcast.SubscripBroadcast(this, (VellLoggedInEvent login) => { keep(login.ResponseData.Read<T>(key)); });

    /// <summary>Posts the sender's facts and the job's members, and answers with the reply's data.</summary>
    /// <param name="good">Called with a successful reply, to keep its data.</param>
    protected static Task<TCallback> Post<TCallback>(string tag, string[] who, IMasterJobArgs<TCallback> job, Action<TCallback>? good = null)
        where TCallback : IMasterJobCallback => Post<TCallback>(tag, who, job, (answer, _) =>
        {
            good?.Invoke(answer);
            return Task.CompletedTask;
        });

    /// <summary>For replies with more data than the answer needs, or which other workers read, too.</summary>
    protected static Task<TCallback> Post<TCallback>(string tag, string[] who, object job, Func<TCallback, Payload, Task> good)
        where TCallback : IMasterJobCallback =>
        Take(tag, () => DataBaseManager.AsyncPost(tag, [.. VellApi.Facts(who), .. Records.Form(job)], Records.Files(job)), good);

    /// <summary>
    /// Posts something that nobody waits for, with further attempts if the network fails. A later message about the same subject replaces it.
    /// </summary>
    /// <param name="isAwaited">Whether the player waits for the answer, so that there are fewer attempts.</param>
    protected static Task<TCallback> Tell<TCallback>(string tag, string[] who, IMasterJobArgs<TCallback> job, string about, bool isAwaited = false)
        where TCallback : IMasterJobCallback =>
        Take<TCallback>(
            tag, () => DataBaseManager.AsyncTell(tag, about, isAwaited ? 2 : 5, [.. VellApi.Facts(who), .. Records.Form(job)]),
            static (_, _) => Task.CompletedTask);

    static Task<TCallback> Take<TCallback>(string tag, Func<Task<string>> post, Func<TCallback, Payload, Task> good) where TCallback : IMasterJobCallback =>
        Take(tag, post, typeof(TCallback), (answer, payload) => good((TCallback)answer, payload)).ContinueWith(
            static taken => (TCallback)taken.GetAwaiter().GetResult(), CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously,
            TaskScheduler.Default);

    /// <summary>Gets the answer's type as a value, because an async generic method is compiled again for each type, which would delay the menu.</summary>
    static async Task<object> Take(string tag, Func<Task<string>> post, Type kind, Func<object, Payload, Task> good)
    {
        object? response = null;
        try
        {
            var text = await post();
            if (PostResponseExt.PostFailed(text)) return Records.Answer(kind, VellErrorCode.PostFailed, null);
            var reply = PostResponseExt.GetResponse(text);
            response = VellSimpleJson.TryDeserializeObject(reply.Response, out var read) ? read : reply.Response;
            var answer = Records.Answer(kind, reply.Error, response);
            if (reply.Error == VellErrorCode.Ok) await good(answer, new(response));
            return answer;
        }
        catch (Exception e)
        {
            // The reply itself isn't logged, because it may contain keys and phone numbers.
            GameProcess.Current.Log.Error(tag, $"The reply can't be read: {e.Message}");
            return Records.Answer(kind, VellErrorCode.PostFailed, response);
        }
    }
}
