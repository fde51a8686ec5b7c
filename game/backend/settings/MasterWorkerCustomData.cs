namespace Tarnwick.Backend;

/// <summary>Stores texts for the player under keys that other systems choose, such as decks, outfits, emojis and seen tutorials.</summary>
sealed class MasterWorkerCustomData : VellMasterWorker
{
    Dictionary<string, string> customData = [];

    /// <summary>Values that the player has set and the backend hasn't confirmed yet.</summary>
    readonly Dictionary<string, string> unconfirmed = [];

    public override void ActiveMasterWorker()
    {
        AtLogin<Dictionary<string, string>>("custom_data", told => customData = told);
        Serve((VellGetCustomDataJob job) => new VellGetCustomDataJobCallback(unconfirmed.GetValueOrDefault(job.Key) ?? customData.GetValueOrDefault(job.Key, "")));
        Serve(async (VellSetCustomDataJob job) =>
        {
            // Set at once, so that the player sees his choice. If it is refused, the last confirmed value returns, unless he has changed it again.
            unconfirmed[job.Key] = job.Value;
            var answer = await Tell("AddNewPlayerData", Player, job, $"{VellApi.UniqueId} {job.Key}", isAwaited: true);
            if (answer.Success && unconfirmed.ContainsKey(job.Key)) customData[job.Key] = job.Value;
            if (ReferenceEquals(unconfirmed.GetValueOrDefault(job.Key), job.Value)) unconfirmed.Remove(job.Key);
            return answer.Success ? answer with { Key = job.Key, Value = job.Value } : answer;
        });
    }
}
