using System.Runtime.ExceptionServices;

namespace Tarnwick.Tests;

static class GameProcessExtensions
{
    /// <summary>Runs an action as the process, like <see cref="GameProcess.Run"/>, but its error reaches the test.</summary>
    public static void Do(this GameProcess process, Action action)
    {
        ExceptionDispatchInfo? fault = null;
        process.Run(() =>
        {
            try { action(); }
            catch (Exception e) { fault = ExceptionDispatchInfo.Capture(e); }
        });
        fault?.Throw();
    }

    /// <summary>Starts work in a process. The returned task shows the test whether it is done.</summary>
    public static Task Begin(this GameProcess process, Func<Task> work)
    {
        var begun = Task.CompletedTask;
        process.Do(() => begun = work());
        return begun;
    }

    public static Task Begin<T>(this GameProcess process, IMasterJobArgs<T> job) where T : IMasterJobCallback =>
        process.Begin(() => MasterJobManager.DoJob(job));

    public static Task Begin(this GameProcess process, IMasterJobArgs job) => process.Begin(() => MasterJobManager.DoJob(job));

    /// <summary>Whether a widget's centre lies within the visible part of the screen.</summary>
    public static bool Shows(this GameProcess process, Widget widget)
    {
        var isSeen = false;
        process.Do(() => isSeen = widget.OnCanvas.Centre is { X: > 0, Y: > 0 } middle && middle.X < widget.Canvas!.Room.X && middle.Y < widget.Canvas.Room.Y);
        return isSeen;
    }
}
