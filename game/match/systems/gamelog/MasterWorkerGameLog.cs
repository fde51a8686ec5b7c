using System.Globalization;
using System.Text;

namespace Tarnwick.Match.Systems;

/// <summary>The match server's log of the match, by day and state. Scores are calculated from it.</summary>
public sealed class MasterWorkerGameLog : MasterWorkerNetworkAsync
{
    public readonly Signal<CreateGroupGameLogEvent> onGroupCreateEvent = new();

    readonly List<BaseGroupGameLog> groups = [];
    int currentTurn;
    string currentState = "";

    BaseGroupGameLog? Current => groups.Find(group => group.Turn == currentTurn);

    public override Task ServerActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGetGroupGameLogs _) => new MasterJobGetGroupGameLogsCallback([.. groups]));
        return Task.CompletedTask;
    }

    public void CreateGroup(int turn)
    {
        groups.Add(new(turn));
        var created = new CreateGroupGameLogEvent(groups, currentTurn, turn);
        onGroupCreateEvent.Raise(created);
        MasterBroadcast.Broadcast(created).Detach(this);
        currentTurn = turn;
    }

    public void CreateState(string state)
    {
        Current?.StateGameLogs.Add(new(state));
        currentState = state;
    }

    /// <summary>Entries before the first day are dropped.</summary>
    public void AddLog(BaseGameLog log) => Current?.FindState(currentState)?.Logs.Add(log);

    /// <summary>Removes entries of the present state that no longer hold.</summary>
    public void RemoveLogs(Predicate<BaseGameLog> which) => Current?.FindState(currentState)?.Logs.RemoveAll(which);

    public async Task AddAlivePlayersLog()
    {
        if (Current is null) return;
        var (citizens, others) = (0, 0);
        foreach (var player in (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players)
            switch (await player.Team())
            {
                case TeamNames.Unknown:
                    Process.Log.Warning("Match Log", $"{player.ConnectionId} is alive, but has no role.");
                    break;
                case TeamNames.Citizen:
                    citizens++;
                    break;
                default:
                    others++;
                    break;
            }
        AddLog(new(GameLogStaticData.LOG_TAG_ALIVE_PLAYERS, GameLogStaticData.LOG_TAG_ALIVE_PLAYERS,
            Number("NumberOfCitizen", citizens), Number("NumberOfMafia", others), Number("Total", citizens + others)));
    }

    static CustomStringData Number(string key, int number) => new(key, number.ToString(CultureInfo.InvariantCulture));

    /// <summary>Writes the log to a readable file.</summary>
    public async Task LogToFile()
    {
        if (!IsServer || groups.Count == 0 || (await MasterJobManager.DoJob(new GetMatchIdMasterJob())).MatchId is not { } match) return;
        // Without an id, all matches would use the same file.
        var name = match.Length > 0 ? match : $"MatchId_{Process.Random.Next(999999, 9999999)}";
        var date = Process.Date.ToString("yyyyMMdd", CultureInfo.InvariantCulture);
        var path = Process.The<DataFolder>().PathOf($"Log/Session/EventsLog/{date}/{ErrorLogger.FileName(name)}");
        File.AppendAllText(path, Write());
    }

    string Write()
    {
        var text = new StringBuilder();
        foreach (var group in groups)
        {
            text.Append(CultureInfo.InvariantCulture, $"*Turn {group.Turn}*\n");
            foreach (var block in group.StateGameLogs)
            {
                text.Append(CultureInfo.InvariantCulture, $"State:\n{block.State}\nLogs:\n");
                foreach (var log in block.Logs)
                    text.Append(CultureInfo.InvariantCulture, $"{{Name: {log.Name}, Tag: {log.Tag}, Log: {log.Data.Serialize()}}}\n");
                text.Append("\n\n");
            }
            text.Append(CultureInfo.InvariantCulture, $"\n*End Turn {group.Turn}*\n");
        }
        return text.ToString();
    }
}
