namespace Tarnwick.Lobby;

/// <summary>Asks the player for patience while something is under way.</summary>
public static class Waiting
{
    public static async Task<T> For<T>(Func<Task<T>> work)
    {
        var isDone = false;
        await MasterJobManager.DoJob(new MasterJobShowWaiter("Waiters", "Please Wait", () => isDone));
        try { return await work(); }
        finally { isDone = true; }
    }
}
