namespace Tarnwick.Match.Systems;

/// <summary>What kind of happening an entry of the log records.</summary>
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

/// <summary>One happening.</summary>
public sealed record BaseGameLog(string Tag, string Name, params CustomStringData[] Data)
{
    /// <summary>The value of a key; empty text when there is none.</summary>
    public string GetValue(string key) => Data.GetData(key)?.value ?? "";
}

/// <summary>What happened in one state of the scenario.</summary>
public sealed record BaseStateGameLog(string State)
{
    public List<BaseGameLog> Logs { get; } = [];
}

/// <summary>What happened on one day and in the night after it.</summary>
public sealed record BaseGroupGameLog(int Turn)
{
    public List<BaseStateGameLog> StateGameLogs { get; } = [];

    /// <summary>A state entered twice goes on in its first block.</summary>
    public BaseStateGameLog? FindState(string state) => StateGameLogs.Find(block => block.State == state);

    public BaseGameLog[] StateFindAllLogs(string state, string tag) => [.. FindState(state)?.Logs.Where(log => log.Tag == tag) ?? []];

    public BaseGameLog[] FindAllLogs(string tag) => [.. StateGameLogs.SelectMany(static block => block.Logs).Where(log => log.Tag == tag)];
}

/// <summary>Asks for the match's days so far.</summary>
public readonly record struct MasterJobGetGroupGameLogs : IMasterJobArgs<MasterJobGetGroupGameLogsCallback>;
public readonly record struct MasterJobGetGroupGameLogsCallback(BaseGroupGameLog[] GroupGameLogs) : IMasterJobCallback;
