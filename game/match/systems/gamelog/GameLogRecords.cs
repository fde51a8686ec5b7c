namespace Tarnwick.Match.Systems;

/// <summary>The kinds of entries in the log.</summary>
public static class GameLogStaticData
{
    public const string LOG_TAG_PLAYER_CONNECTED = "PlayerConnected";
    public const string LOG_TAG_PLAYER_DISCONNECED = "PlayerDisconnected";
    public const string LOG_TAG_ACTION = "Action";
    public const string LOG_TAG_STATUSEFFECT = "StatusEffect";
    public const string LOG_TAG_VOTE = "Vote";
    public const string LOG_TAG_DEAD = "Dead";
    public const string LOG_TAG_TARGET = "Target";
    public const string LOG_TAG_COVER = "Cover";
    public const string LOG_TAG_ALIVE_PLAYERS = "AlivePlayers";
}

/// <summary>An entry of the log.</summary>
public sealed record BaseGameLog(string Tag, string Name, params CustomStringData[] Data)
{
    /// <summary>The value for a key; an empty text without one.</summary>
    public string GetValue(string key) => Data.GetData(key)?.value ?? "";
}

/// <summary>The log of one state of the scenario.</summary>
public sealed record BaseStateGameLog(string State)
{
    public List<BaseGameLog> Logs { get; } = [];
}

/// <summary>The log of one day and the night after it.</summary>
public sealed record BaseGroupGameLog(int Turn)
{
    public List<BaseStateGameLog> StateGameLogs { get; } = [];

    /// <summary>A state that is entered twice continues its first block.</summary>
    public BaseStateGameLog? FindState(string state) => StateGameLogs.Find(block => block.State == state);

    public BaseGameLog[] StateFindAllLogs(string state, string tag) => [.. FindState(state)?.Logs.Where(log => log.Tag == tag) ?? []];

    public BaseGameLog[] FindAllLogs(string tag) => [.. StateGameLogs.SelectMany(static block => block.Logs).Where(log => log.Tag == tag)];
}

/// <summary>Asks for the log of all days so far.</summary>
public readonly record struct MasterJobGetGroupGameLogs : IMasterJobArgs<MasterJobGetGroupGameLogsCallback>;
public readonly record struct MasterJobGetGroupGameLogsCallback(BaseGroupGameLog[] GroupGameLogs) : IMasterJobCallback;

/// <summary>A new day was added to the log.</summary>
/// <param name="Logs">All days, with the new one.</param>
/// <param name="CurrentTurn">The previous day.</param>
public sealed record CreateGroupGameLogEvent(IReadOnlyList<BaseGroupGameLog> Logs, int CurrentTurn, int NextTurn) : IOptionalEvent;
