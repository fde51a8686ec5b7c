namespace Tarnwick.Tests;

static class HandClockExtensions
{
    /// <summary>Runs work in a process and moves the clock until it is done; returns its result or throws its error.</summary>
    public static T Await<T>(this HandClock clock, GameProcess process, Func<Task<T>> work, double seconds = 60)
    {
        Task<T>? running = null;
        process.Run(() => running = work());
        Assert.True(clock.Until(() => running is { IsCompleted: true }, seconds), "The work did not end in time.");
#pragma warning disable VSTHRD002 // The task is complete.
        return running!.GetAwaiter().GetResult();
#pragma warning restore VSTHRD002
    }

    public static void Await(this HandClock clock, GameProcess process, Func<Task> work, double seconds = 60) =>
        clock.Await(process, async () =>
        {
            await work();
            return true;
        }, seconds);

    /// <summary>Runs a job in a process, and moves the clock until it is answered.</summary>
    public static T Ask<T>(this HandClock clock, GameProcess process, IMasterJobArgs<T> job, double seconds = 60) where T : IMasterJobCallback =>
        clock.Await(process, () => MasterJobManager.DoJob(job), seconds);

    public static void Ask(this HandClock clock, GameProcess process, IMasterJobArgs job, double seconds = 60) =>
        clock.Await(process, () => MasterJobManager.DoJob(job), seconds);
}
