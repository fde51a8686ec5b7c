namespace Tarnwick.Match.Systems;

// For finding errors in scripts.

public sealed class InstructionLogError(Getter<string> text) : Instruction
{
    public override string Title => "Text Log Error";
    protected override void Run(ScriptArgs args) => GameProcess.Current.Log.Error("Script", text.Get(args));
}

/// <summary>Logs the match's state, whether it is connected, and the number of its users.</summary>
public sealed class InstructionLogState(Getter<string> state) : Instruction
{
    protected override async Task Run(ScriptArgs args, ScriptRun run)
    {
        var isListening = MatchSystem.Find<MasterWorkerNetworkManager>()?.transport.Peer is not null;
        var users = (await MasterJobManager.DoJob(new MasterJobGetSyncedUserGameData())).UsersData ?? [];
        GameProcess.Current.Log.Error("Log: ", $"Is Listening: {isListening}, State: {state.Get(args)}, UserDataCount: {users.Length}");
    }
}

public sealed class InstructionDebugBuffOfAllPlayers : Instruction
{
    protected override void Run(ScriptArgs args)
    {
        foreach (var player in Roster.All(alive: false))
            foreach (var buff in player.Entity.FindWorker<WorkerBuff>()?.GetAll() ?? [])
                GameProcess.Current.Log.Info("Buffs", $"Controller Id : {player.ConnectionId} Buff : {buff.Id}");
    }
}
