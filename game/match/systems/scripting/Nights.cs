namespace Tarnwick.Match.Systems;

/// <summary>Starts a night without waiting for its end.</summary>
public sealed class InstructionBeginNight : Instruction
{
    public required Getter<double> m_Time { get; init; }
    public Getter<bool> m_ActiveActions { get; init; } = true;
    public override string Title => $"Go Night: {m_Time} Actions = {m_ActiveActions} ";

    protected override Task Run(ScriptArgs args, ScriptRun run) =>
        MasterJobManager.DoJob(new MasterJobGoNight((float)m_Time.Get(args), m_ActiveActions.Get(args)));
}

public sealed class InstructionBeginDay : Instruction
{
    public override string Title => "Go Day ";
    protected override Task Run(ScriptArgs args, ScriptRun run) => MasterJobManager.DoJob(new MasterJobGoDay());
}

/// <summary>Seconds left of the night.</summary>
public sealed class GetDecimalGetNightTimerTime : Getter<double>
{
    protected override double Read(ScriptArgs args) => MatchSystem.Find<MasterWorkerDayNight>()?.NightTimer ?? 0;
}

/// <summary>Puts all living players to sleep or wakes them, and tells the audience.</summary>
public sealed class InstructionSetAllPlayersSleep : Instruction
{
    public required Getter<bool> m_Sleep { get; init; }
    public required Getter<List<string>> m_Audience { get; init; }

    protected override void Run(ScriptArgs args)
    {
        var living = Roster.All(alive: true);
        GameProcess.Current.Log.Info(Title, $"players: {living.Length}");
        foreach (var player in living)
            player.Entity.FindWorker<WorkerSleep>()?.SetSleep(m_Sleep.Get(args), m_Audience.Ids(args));
    }
}

/// <summary>Puts one player to sleep or wakes him, unless he already is.</summary>
public sealed class InstructionSetPlayerSleep : EntityInstruction<WorkerSleep>
{
    public required Getter<bool> m_Sleep { get; init; }
    public required Getter<List<string>> m_Audience { get; init; }

    protected override void Run(WorkerSleep sleeper, ScriptArgs args)
    {
        if (sleeper.IsPlayerSleep != m_Sleep.Get(args)) sleeper.SetSleep(m_Sleep.Get(args), m_Audience.Ids(args));
    }
}

public sealed class PropertyGetBoolGetIsPlayerSleep(Getter<SceneObject?> player) : Getter<bool>
{
    protected override bool Read(ScriptArgs args) => player.Worker<WorkerSleep>(args)?.IsPlayerSleep == true;
    public override string ToString() => "Is Player Sleep";
}
