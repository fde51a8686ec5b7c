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
}
