namespace Tarnwick.Match.Systems;

/// <summary>Starts recording who is idle.</summary>
public sealed class InstructionInitAfkPlayers : WorkerInstruction<MasterWorkerAFKManager>
{
    public override string Title => "Init AFK Players";
    protected override void Run(MasterWorkerAFKManager idleness, ScriptArgs args) => idleness.Init().Detach(idleness);
}

/// <summary>Starts counting how long players are away.</summary>
public sealed class InstructionInitDisconnectionPlayers : WorkerInstruction<MasterWorkerPlayerLeaveController>
{
    public override string Title => "Init Disconnection Players";
    protected override void Run(MasterWorkerPlayerLeaveController leaving, ScriptArgs args) => leaving.UpdateConnections(Roster.All(alive: false));
}

/// <summary>Takes everybody who has left for good out of the game and out of a list of ids, and tells all players who they were.</summary>
public sealed class InstructionKickLongDisconnectedPlayers : Instruction
{
    public required Getter<ListVariables?> m_QueueList { get; init; }
    public override string Title => "Filter Kicks And Disconnected Players";

    protected override async Task Run(ScriptArgs args, ScriptRun run)
    {
        var gone = (await CheckingPlayersWhoLeftTheGame.RemoveLeavers(always: false)).Leavers.Select(static leaver => leaver.UniqId).ToHashSet();
        if (m_QueueList.Get(args) is { } queue) queue.Fill([.. queue.Where(item => !(item is string id && gone.Contains(id)))]);
    }
}
