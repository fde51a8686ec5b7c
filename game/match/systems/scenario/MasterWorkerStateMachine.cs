namespace Tarnwick.Match.Systems;

/// <summary>Runs the scenario on the match server. Must be the last of all systems, because its first state starts at once.</summary>
public sealed class MasterWorkerStateMachine : MasterWorkerNetworkAsync
{
    /// <summary>The match ends when a state fails this often in a row.</summary>
    const int MostFailures = 3;

    /// <summary>Seconds that phones have to show the result and disconnect, before the server ends.</summary>
    const double ClosingTime = 30;

    public readonly MasterWorkerEvent<StateMachineStateChangedEvent> onStateChangedEvent = new();

    readonly Dictionary<BaseState, int> failures = [];
    BaseDynamicStateMachine stateMachine = null!;
    BaseState? current;
    ControllType controlling = ControllType.Auto;
    bool isOver, isPaused, hasFailed, mayGo;

    /// <summary>Name of the scenario's file.</summary>
    public required string scenario { get; init; }

    /// <summary>Creates the scenario if it is scripted.</summary>
    public Func<BaseDynamicStateMachine>? script { get; init; }

    public override Task ServerActiveMasterWorker()
    {
        // A process can be given another scenario in place of the variant's own.
        var found = Process.Has<BaseDynamicStateMachine>(out var given)
            ? given
            : script?.Invoke() ?? DataFile.Read<ScenarioFile>($"scenarios/{scenario}");
        if (found is null)
        {
            Process.Log.Error("Scenario", $"A match can't be played without \"{scenario}\".");
            Process.Quit(code: 1);
            return Task.CompletedTask;
        }
        stateMachine = found;
        MasterJobManager.SubscriptJob(this, async (MasterJobInitStateMachine _) =>
        {
            current = stateMachine.Beginning;
            await current.Init();
            return new MasterJobInitStateMachineCallback(true);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobGetCurrentState _) => new MasterJobGetCurrentStateCallback(current));
        MasterJobManager.SubscriptJob(this, (MasterJobEndGame _) =>
        {
            isOver = true;
        });
        MasterJobManager.SubscriptJob(this, (MasterJobControlStates job) =>
        {
            controlling = job.Controlling;
        });
        MasterJobManager.SubscriptJob(this, (MasterJobGoToNextState _) =>
        {
            mayGo = true;
        });
        MasterJobManager.SubscriptJob(this, (MasterJobTogglePause _) => Pause());
        Run(async me =>
        {
            await Play(me);
            current = null;
            await WaitForPhones(me);
            Process.Quit();
        });
        return Task.CompletedTask;
    }

    /// <summary>Pauses the match after the current state.</summary>
    public void PauseRequest() => isPaused = true;
    public void UnPauseRequest() => isPaused = false;

    void Pause()
    {
        isPaused = !isPaused;
        Process.Log.Warning("Input", isPaused ? "Pause" : "unpause");
    }

    async Task Play(Routine me)
    {
        var state = stateMachine.Beginning;
        while (me.IsRunning)
        {
            Process.Log.Info("Scenario", state.Name);
            current = state;
            hasFailed = false;
            await Try(state, () => Begin(state));
            // The machine can have been set back to its first state in the meantime.
            state = current;
            await Try(state, state.End);
            if (isOver || state is NotFoundNextState) return;

            await WaitForPause(me);
            await WaitForModerator(state, me);
            var next = await GetNextState(state);
            failures[state] = hasFailed ? failures.GetValueOrDefault(state) + 1 : 0;
            if (failures[state] == MostFailures) next = Stop($"State {state.Name} has failed {MostFailures} times in a row.");
            Announce(new(state, next)).Detach(this);
            state = next;
        }
    }

    /// <summary>On its own, so that a listener's error doesn't affect the scenario.</summary>
    async Task Announce(StateMachineStateChangedEvent change) => await onStateChangedEvent.RaiseAndBroadcast(change);

    static async Task Begin(BaseState state)
    {
        await state.Init();
        if (state.breathTime > 0)
            await MasterJobManager.DoJob(new MasterJobTakeABreath(Pace.Of(state.breathTime), TimerTag.Turn, TextColorIndex: 2));
        await state.Start();
        state.stateDoneEvent.Raise();
    }

    /// <summary>An error ends only the phase in which it occurs, not the match.</summary>
    async Task Try(BaseState state, Func<Task> phase)
    {
        try { await phase(); }
        catch (Exception e) { Fail($"State {state.Name}", e); }
    }

    void Fail(string what, Exception e)
    {
        hasFailed = true;
        Process.Log.Error(what, e);
    }

    async Task<BaseState> GetNextState(BaseState state)
    {
        StateData? open = null;
        foreach (var way in state.NextStates)
        {
            if (!await IsOpen(state, way)) continue;
            if (open is not null) return Stop($"SM is a NFA!\nWe Have More Than One Decision In State {state.Name}!");
            open = way;
        }
        return open is null ? Stop($"In State {state.Name} We Haven't Any Choice!") : stateMachine.Find(open.State)!;
    }

    async Task<bool> IsOpen(BaseState state, StateData way)
    {
        foreach (var condition in way.Conditions)
            if (!await Holds(state, condition)) return false;
        return true;
    }

    async Task<bool> Holds(BaseState state, ScenarioCondition condition)
    {
        try { return await condition.CheckCondition(null, new()); }
        catch (Exception e)
        {
            Fail($"{condition} after state {state.Name}", e);
            // Counts as a "no" for this condition and for its opposite, so that one transition stays open.
            return !condition.Answer;
        }
    }

    static NotFoundNextState Stop(string message) => new() { Name = nameof(NotFoundNextState), message = message };

    async Task WaitForPause(Routine me)
    {
        if (!isPaused) return;
        Process.Log.Info("Scenario", "Game is Paused!");
        for (var left = stateMachine.unPausingDuration; isPaused || left > 0; left--)
        {
            // Another pause restarts the countdown.
            if (isPaused) left = stateMachine.unPausingDuration + 1;
            await me.Seconds(1);
        }
        Process.Log.Info("Scenario", "Game UnPaused!");
    }

    async Task WaitForModerator(BaseState state, Routine me)
    {
        // Only counts if the match was stopped before.
        mayGo = false;
        if (controlling == ControllType.Auto) return;
        Process.Log.Info("Scenario", $"Held after {state.Name}");
        await me.Until(() => mayGo || controlling == ControllType.Auto);
    }

    /// <summary>
    /// Waits until all phones have disconnected, or they would miss the last messages. Phones that lost their connection get the result when they return.
    /// </summary>
    async Task WaitForPhones(Routine me)
    {
        for (var left = ClosingTime; ; left--)
        {
            await me.Seconds(1);
            var (_, connected, awaited) = await MasterJobManager.DoJob(new MasterJobGetConnectedPeers());
            if (awaited > 0) left = ClosingTime;
            else if (connected == 0 || left <= 0) return;
        }
    }
}
