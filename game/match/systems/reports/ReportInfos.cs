namespace Tarnwick.Match.Systems;

/// <summary>A report on a player for one reason and one turn, with everybody who made it.</summary>
public sealed class ReportInfo(int reportId, int reasonId, string reporterId, string reportedId, PlayerLastSpeakingTurnData turn, CharacterNames role)
{
    public int ReportId { get; } = reportId;
    public int ReportReasonId { get; } = reasonId;
    public List<string> AccusersId { get; } = [reporterId];
    public string ReportedId { get; } = reportedId;

    /// <summary>The very turn. In scripted matches, others may have the same number and title.</summary>
    public PlayerLastSpeakingTurnData Turn { get; } = turn;

    public CharacterNames Role { get; } = role;
    public List<Appendix> Appendices { get; } = [];

    public void AddAccuser(string id)
    {
        if (!AccusersId.Contains(id)) AccusersId.Add(id);
    }
}

/// <summary>A report's file: its folder, its name without extension, and its type and format after encoding.</summary>
public sealed record Appendix(string DataPath, string DataName, string DataType, string DataFormat);

public enum EnumReportError { IsNight }
