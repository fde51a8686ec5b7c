namespace Tarnwick.Backend;

/// <summary>What the game asks of the backend. What nobody serves is answered with nothing.</summary>
public static partial class VellApi
{
    /// <summary>A value that is kept for the player, as it is known here; empty when there is none.</summary>
    public static async Task<string?> GetCustomData(string key) => (await MasterJobManager.DoJob(new VellGetCustomDataJob(key))).Value;

    public static Task<VellSetCustomDataJobCallback> SetCustomData(string key, string value) =>
        MasterJobManager.DoJob(new VellSetCustomDataJob(key, value));
}
