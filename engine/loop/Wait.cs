namespace Tarnwick.Engine;

/// <summary>Waits of the current process. Work that must end with a component waits through its <see cref="Routine"/>.</summary>
public static class Wait
{
    public static Task NextFrame() => GameProcess.Current.NextFrame();
    public static Task EndOfFrame() => GameProcess.Current.EndOfFrame();
    public static Task Seconds(double seconds) => GameProcess.Current.Seconds(seconds);
    public static Task Milliseconds(double milliseconds) => GameProcess.Current.Seconds(milliseconds / 1000);
    public static Task Until(Func<bool> test) => GameProcess.Current.Until(test);
}

public static class DetachedWork
{
    /// <summary>Lets work run without awaiting it. Errors are logged with the owner's name.</summary>
    public static void Detach(this Task work, object owner)
    {
        if (!work.IsCompletedSuccessfully) Watch(GameProcess.Current, work, owner);
    }

    [System.Diagnostics.CodeAnalysis.SuppressMessage("Usage", "VSTHRD100", Justification = "The one place where work is let go; it cannot throw.")]
    static async void Watch(GameProcess process, Task work, object owner)
    {
        try { await work; }
        catch (OperationCanceledException) { }
        catch (Exception e) { process.Log.Error(owner as string ?? owner.ToString() ?? owner.GetType().Name, e); }
    }
}
