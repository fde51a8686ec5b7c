using System.Globalization;

namespace Tarnwick.Backend;

/// <summary>The player's score; 0 if it can't be loaded.</summary>
public readonly record struct MasterJobGetTotalScore(string UniqId) : IMasterJobArgs<MasterJobGetTotalScoreCallback>;
public readonly record struct MasterJobGetTotalScoreCallback(int TotalScore) : IMasterJobCallback;

/// <summary>A leaderboard as the backend's text.</summary>
public readonly record struct MasterJobGetLeaderBoard(string UniqId) : IMasterJobArgs<MasterJobGetLeaderBoardCallback>;
public readonly record struct MasterJobGetLeaderBoardCallback(string Result, bool Success) : IMasterJobCallback;

/// <summary>Changes the backend's address.</summary>
public readonly record struct MasterJobSetInitialData(string Version, string DBAddress) : IMasterJobArgs<MasterJobSetInitialDataCallback>;
public readonly record struct MasterJobSetInitialDataCallback : IMasterJobCallback;

/// <summary>Renames a player by his id alone. The lobby has another job of this name.</summary>
public readonly record struct MasterJobUpdateDisplayName(string UniqId, string DisplayName) : IMasterJobArgs<MasterJobUpdateDisplayNameCallback>;
public readonly record struct MasterJobUpdateDisplayNameCallback(string Result, bool Success) : IMasterJobCallback;

/// <summary>Makes requests whose replies lack the usual envelope.</summary>
sealed class MasterWorkerDataBasePost : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve(static async (MasterJobGetTotalScore job) =>
        {
            var reply = await DataBaseManager.AsyncPost("GetPlayerTotalScore", [new("referral_id", job.UniqId)]);
            return new MasterJobGetTotalScoreCallback(int.TryParse(reply, NumberStyles.Integer, CultureInfo.InvariantCulture, out var score) ? score : 0);
        });
        Serve(static async (MasterJobGetLeaderBoard job) =>
        {
            var reply = await DataBaseManager.AsyncPost("GetLeaderBoard", [new("unique_id", job.UniqId)]);
            return new MasterJobGetLeaderBoardCallback(reply, !PostResponseExt.PostFailed(reply));
        });
        Serve(static async (MasterJobUpdateDisplayName job) =>
        {
            var reply = await DataBaseManager.AsyncPost("UpdateDisplayName", [new("referral_id", job.UniqId), new("display_name", job.DisplayName)]);
            return new MasterJobUpdateDisplayNameCallback(reply, !PostResponseExt.PostFailed(reply));
        });
        Serve(static (MasterJobSetInitialData job) =>
        {
            DataBaseManager.SetUrl(job.DBAddress);
            return new MasterJobSetInitialDataCallback();
        });
    }
}
