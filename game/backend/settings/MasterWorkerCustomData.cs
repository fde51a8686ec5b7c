namespace Tarnwick.Backend;

/// <summary>Keeps texts for the player under keys that other systems choose: decks, outfits, emojis, what he has learned.</summary>
sealed class MasterWorkerCustomData : VellMasterWorker
{
    Dictionary<string, string> customData = [];

    /// <summary>Values that the player chose and the backend hasn't confirmed yet.</summary>
    readonly Dictionary<string, string> hoped = [];

    public override void ActiveMasterWorker()
    {
        AtLogin<Dictionary<string, string>>("custom_data", told => customData = told);
        Serve((VellGetCustomDataJob job) => new VellGetCustomDataJobCallback(hoped.GetValueOrDefault(job.Key) ?? customData.GetValueOrDefault(job.Key, "")));
        Serve(async (VellSetCustomDataJob job) =>
        {
            // At once: the player sees his choice while it is told. What is refused gives way to what was kept last, unless he has chosen anew.
            hoped[job.Key] = job.Value;
            var answer = await Tell("AddNewPlayerData", Player, job, $"{VellApi.UniqueId} {job.Key}", isAwaited: true);
            if (answer.Success && hoped.ContainsKey(job.Key)) customData[job.Key] = job.Value;
            if (ReferenceEquals(hoped.GetValueOrDefault(job.Key), job.Value)) hoped.Remove(job.Key);
            return answer.Success ? answer with { Key = job.Key, Value = job.Value } : answer;
        });
    }
}
