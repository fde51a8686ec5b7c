namespace Tarnwick.Backend;

/// <summary>
/// Serves one subject of the web API: answers its jobs, and remembers what it was told. It belongs to the process and not to a scene.
/// </summary>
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

    /// <summary>Who asks, as the names of facts that <see cref="VellApi.Facts"/> knows.</summary>
    protected static readonly string[] Phone = ["device_id"], Player = ["device_id", "unique_id"], Client = [.. Player, "version"];

    /// <summary>Registers the jobs that it serves, and what it takes from a login.</summary>
    public abstract void ActiveMasterWorker();

    // A generic method is compiled ahead for the types of its own assembly only: the bus's would be compiled for each of some hundred jobs at the start.
    protected void Serve<T, TCallback>(Func<T, Task<TCallback>> answer) where T : IMasterJobArgs<TCallback> where TCallback : IMasterJobCallback =>
        MasterJobManager.Add(this, typeof(T), job => answer((T)job));

    protected void Serve<T, TCallback>(Func<T, TCallback> answer) where T : IMasterJobArgs<TCallback> where TCallback : IMasterJobCallback =>
        MasterJobManager.Add(this, typeof(T), job => Task.FromResult(answer((T)job)));

    /// <summary>Takes its part of what comes with every login. What can't be read is logged, and the old is kept.</summary>
    protected void AtLogin<T>(string key, Action<T> keep) =>
        MasterBroadcast.SubscripBroadcast(this, (VellLoggedInEvent login) => { keep(login.ResponseData.Read<T>(key)); });

    /// <summary>Posts who asks and then the job's own members, and answers with what the reply brought.</summary>
    /// <param name="good">Keeps what a good reply brought.</param>
    protected static Task<TCallback> Post<TCallback>(string tag, string[] who, IMasterJobArgs<TCallback> job, Action<TCallback>? good = null)
        where TCallback : IMasterJobCallback => Post<TCallback>(tag, who, job, (answer, _) =>
        {
            good?.Invoke(answer);
            return Task.CompletedTask;
        });

    /// <summary>For replies that hold more than the answer does, or of which others take a part too.</summary>
    protected static Task<TCallback> Post<TCallback>(string tag, string[] who, object job, Func<TCallback, Payload, Task> good)
        where TCallback : IMasterJobCallback =>
        Take(tag, () => DataBaseManager.AsyncPost(tag, [.. VellApi.Facts(who), .. Records.Form(job)], Records.Files(job)), good);

    /// <summary>
    /// Posts what is told in passing, and tries again when the net is away for a moment. What is told about the same thing later replaces it.
    /// </summary>
    /// <param name="isAwaited">The player waits until it is told, so that it isn't tried for long.</param>
    protected static Task<TCallback> Tell<TCallback>(string tag, string[] who, IMasterJobArgs<TCallback> job, string about, bool isAwaited = false)
        where TCallback : IMasterJobCallback =>
        Take<TCallback>(
            tag, () => DataBaseManager.AsyncTell(tag, about, isAwaited ? 2 : 5, [.. VellApi.Facts(who), .. Records.Form(job)]),
            static (_, _) => Task.CompletedTask);

    static Task<TCallback> Take<TCallback>(string tag, Func<Task<string>> post, Func<TCallback, Payload, Task> good) where TCallback : IMasterJobCallback =>
        Take(tag, post, typeof(TCallback), (answer, payload) => good((TCallback)answer, payload)).ContinueWith(
            static taken => (TCallback)taken.GetAwaiter().GetResult(), CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously,
            TaskScheduler.Default);

    /// <summary>Knows the answer's type only by value: an async method is compiled anew for each type argument, and the menu waits for it.</summary>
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
            // The reply itself stays out of the log: it may hold keys and numbers of telephones.
            GameProcess.Current.Log.Error(tag, $"The reply is of no use: {e.Message}");
            return Records.Answer(kind, VellErrorCode.PostFailed, response);
        }
    }
}
