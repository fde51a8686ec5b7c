namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>Asks for the match that the player left before its end; <see cref="VellErrorCode.DontHaveLastMatch"/> if there is none.</summary>
    public static Task<VellSyncLastMatchJobCallback> SyncLastMatch() => Ask(new VellSyncLastMatchJob());
    public static async Task<LastMatchInfo?> GetLastMatch() => (await Ask(new VellGetLastMatchJob())).LastMatchInfo;

    /// <summary>Gives up a match for good.</summary>
    public static Task<VellLeaveMatchJobCallback> LeaveMatch(string matchId) => Ask(new VellLeaveMatchJob(matchId));
}

/// <summary>A match to which the player can return, and its address.</summary>
/// <param name="BrokenOff">Whether the last match has ended without a result, so that there is none to return to.</param>
public sealed record LastMatchInfo(string MatchId, string Ip, int ServerPort, int PlayerPort, int GamePort, int VoicePort, bool BrokenOff = false);

public readonly record struct VellSyncLastMatchJob : IMasterJobArgs<VellSyncLastMatchJobCallback>;
public readonly record struct VellSyncLastMatchJobCallback(bool Success, VellErrorCode ErrorCode, [Key("last_match_data")] LastMatchInfo? Info)
    : IVellAnswer;

public readonly record struct VellGetLastMatchJob : IMasterJobArgs<VellGetLastMatchJobCallback>;
public readonly record struct VellGetLastMatchJobCallback(LastMatchInfo? LastMatchInfo) : IMasterJobCallback;

public readonly record struct VellLeaveMatchJob(string MatchId) : IMasterJobArgs<VellLeaveMatchJobCallback>;
public readonly record struct VellLeaveMatchJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
