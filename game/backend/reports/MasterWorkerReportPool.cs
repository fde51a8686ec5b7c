using System.Security.Cryptography;
using System.Text;

namespace Tarnwick.Backend;

/// <summary>Loads the reports that the player can judge, and sends his verdicts.</summary>
sealed class MasterWorkerReportPool : VellMasterWorker
{
    /// <summary>Recordings of others are deleted when the program ends; those about the player himself stay on his phone.</summary>
    readonly DataFolder voices = new(), own = GameProcess.Current.The<DataFolder>();

    public override void ActiveMasterWorker()
    {
        Serve((VellJobSyncReportPool job) => Post("SyncReportPoolInfo", Player, job));
        Serve((VellJobPullReport job) => Post("PullReport", Player, job));
        Serve((VellJobSendReportReview job) => Post("SendReportReview", Player, job));
        Serve((VellJobClaimReviewRewards job) => Post("ClaimReviewReward", Player, job));
        Serve((VellJobProtestToReportResult job) => Post("ProtestToReportResult", Player, job));
        Serve((VellJobGetAudioFromReportPath job) => Fetch(job));
    }

    async Task<VellJobGetAudioFromReportPathCallback> Fetch(VellJobGetAudioFromReportPath job)
    {
        // Each host numbers its cases from 1, so the number alone isn't enough.
        var name = $"{Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{VellApi.UniqueId}/{job.DataId}")))}.ogg";
        var path = job.IsOwn ? own.PathOf($"OwnCases/{name}") : voices.PathOf(name);
        var outcome = File.Exists(path) ? "Success" : await DataBaseManager.Download(job.Url, path, [.. VellApi.Facts(Player), new("data_id", job.DataId)]);
        return outcome switch
        {
            "PD" => new(false, VellErrorCode.AccessDenied, ""),
            "FNE" => new(false, VellErrorCode.FileNotExist, ""),
            "Err" => new(false, VellErrorCode.PostFailed, ""),
            _ => new(true, VellErrorCode.Ok, path),
        };
    }
}
