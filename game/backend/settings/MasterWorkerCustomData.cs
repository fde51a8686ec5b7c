namespace Tarnwick.Backend;

/// <summary>Keeps texts for the player under keys that other systems choose: decks, outfits, emojis, what he has learned.</summary>
sealed class MasterWorkerCustomData : VellMasterWorker
{
    Dictionary<string, string> customData = [];

    public override void ActiveMasterWorker()
    {
        AtLogin<Dictionary<string, string>>("custom_data", told => customData = told);
        Serve((VellGetCustomDataJob job) => new VellGetCustomDataJobCallback(customData.GetValueOrDefault(job.Key, "")));
        Serve(async (VellSetCustomDataJob job) =>
        {
            // At once: the player sees his choice also while the backend can't be reached.
            customData[job.Key] = job.Value;
            var answer = await Tell("AddNewPlayerData", Player, job, $"{VellApi.UniqueId} {job.Key}", isAwaited: true);
            return answer.Success ? answer with { Key = job.Key, Value = job.Value } : answer;
        });
    }
}
