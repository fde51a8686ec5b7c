namespace Tarnwick.Lobby;

/// <summary>Shows the player that he has to wait.</summary>
public static class Waiting
{
    public static async Task<T> For<T>(Func<Task<T>> work)
    {
        var isDone = false;
        await MasterJobManager.DoJob(new MasterJobShowWaiter("Waiters", "Please Wait", () => isDone));
        try { return await work(); }
        finally { isDone = true; }
    }

    /// <summary>For work that is usually quick: on a fast line nothing flashes.</summary>
    public static async Task<T> ForSlow<T>(Func<Task<T>> work)
    {
        var coming = work();
        await Task.WhenAny(coming, Wait.Seconds(LobbyWindow.WaitBeforeNote));
        return await (coming.IsCompleted ? coming : For(() => coming));
    }
}
