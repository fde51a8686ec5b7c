namespace Tarnwick.Lobby;

/// <summary>Runs one action of the player at a time, and ignores others meanwhile.</summary>
public sealed class OneAtATime
{
    bool isRunning;

    public async Task Do(Func<Task> work)
    {
        // A keyboard can still press buttons below the waiting popup.
        if (isRunning) return;
        isRunning = true;
        try { await work(); }
        finally { isRunning = false; }
    }

    /// <summary>Waits until the action under way has ended. For actions that the player can't repeat.</summary>
    public async Task DoNext(Routine me, Func<Task> work)
    {
        while (isRunning) await me.NextFrame();
        await Do(work);
    }
}
