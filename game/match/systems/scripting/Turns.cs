using System.Runtime.CompilerServices;

namespace Tarnwick.Match.Systems;

/// <summary>Announces a round of speeches and its first speaker.</summary>
public sealed class InstructionStartSpeakingTurn : WorkerInstruction<MasterWorkerTurnManager>
{
    public required Getter<string> m_FirstId { get; init; }
    public required Getter<string> m_SecondId { get; init; }
    public required Getter<ListVariables?> m_Ids { get; init; }
    public override string Title => "Start Speaking Turns";

    protected override void Run(MasterWorkerTurnManager turns, ScriptArgs args)
    {
        if (m_FirstId.Get(args) is { Length: > 0 } first && m_SecondId.Get(args) is { Length: > 0 } second)
            turns.StartTurning(TurnTag.Speaking, TurnTitle.None, first, second, showDirection: true, [.. m_Ids.Texts(args).Reverse()]);
    }
}

public sealed class InstructionEndSpeakingTurn : WorkerInstruction<MasterWorkerTurnManager>
{
    public override string Title => "End Speaking Turns";
    protected override void Run(MasterWorkerTurnManager turns, ScriptArgs args) => turns.EndTurning(TurnTag.Speaking, TurnTitle.None);
}

/// <summary>Shows on every phone in which direction the turns go.</summary>
public sealed class InstructionDrawPlayersDirection : WorkerInstruction<MasterWorkerTurnManager>
{
    public required Getter<ListVariables?> m_QueuePlayer { get; init; }

    protected override void Run(MasterWorkerTurnManager turns, ScriptArgs args)
    {
        if (m_QueuePlayer.Texts(args) is { Length: > 0 } queue) turns.DrawPlayersDirection(queue);
    }
}

/// <summary>Acts on one player's turn; does nothing without the player.</summary>
public abstract class PlayerTurnInstruction : WorkerInstruction<MasterWorkerTurnManager>
{
    public required Getter<string> m_ControllerId { get; init; }

    protected sealed override Task Run(MasterWorkerTurnManager turns, ScriptArgs args, ScriptRun run) =>
        Roster.Find(m_ControllerId.Get(args)) is { } player ? Run(turns, player, args) : Task.CompletedTask;

    protected abstract Task Run(MasterWorkerTurnManager turns, Player player, ScriptArgs args);
}

/// <summary>Lets a player speak until his time is over or his turn is cut short.</summary>
public sealed class InstructionGivePlayerTurnToSpeak : PlayerTurnInstruction
{
    public required Getter<double> m_Time { get; init; }
    public Getter<double> m_NightCount { get; init; } = 0;

    /// <summary>Shown after the player's name.</summary>
    public Getter<string> m_Text { get; init; } = "";
    public Getter<bool> m_ChallengePermission { get; init; } = false;
    public Getter<bool> m_CommiunicationActive { get; init; } = true;
    public override string Title => $"Turn Speak To {m_ControllerId}";

    protected override Task Run(MasterWorkerTurnManager turns, Player player, ScriptArgs args)
    {
        // A challenger's own turn is still to come.
        if (m_ChallengePermission.Get(args)) turns.NoteSpeaker(player);
        return turns.TurnToSpeak(
            player, (float)m_Time.Get(args), m_NightCount.GetInt(args), m_Text.Get(args), m_ChallengePermission.Get(args), m_CommiunicationActive.Get(args),
            endAfterTimesUp: false);
    }
}

/// <summary>Tells everybody that a player has finished speaking.</summary>
public sealed class InstructionEndPlayerTurnSpeak : PlayerTurnInstruction
{
    public Getter<bool> m_ChallengePermission { get; init; } = false;
    public override string Title => $"End Of Turn Speak To {m_ControllerId}";

    protected override Task Run(MasterWorkerTurnManager turns, Player player, ScriptArgs args)
    {
        turns.PlayerTurnEnd(player, m_ChallengePermission.Get(args));
        return Task.CompletedTask;
    }
}

/// <summary>Has the others vote on a player.</summary>
public sealed class InstructionGivePlayerTurnToVote : PlayerTurnInstruction
{
    public required Getter<double> m_Time { get; init; }
    public Getter<double> m_NightCount { get; init; } = 0;
    public Getter<bool> m_WaitToEnd { get; init; } = true;
    public override string Title => $"Turn Vote To {m_ControllerId}";

    protected override Task Run(MasterWorkerTurnManager turns, Player player, ScriptArgs args)
    {
        var vote = turns.TurnToVote(player, (float)m_Time.Get(args), m_NightCount.GetInt(args));
        if (m_WaitToEnd.Get(args)) return vote;
        vote.Detach(turns);
        return Task.CompletedTask;
    }
}

/// <summary>Sorts players into the order in which they speak, and stores the last one.</summary>
public sealed class InstructionSortPlayersByNumber : WorkerInstruction<MasterWorkerTalkingHead>
{
    public required Getter<ListVariables?> m_PlayersList { get; init; }
    public Getter<double> m_TalkingHeadAlgorithm { get; init; } = 0;
    public Getter<double> m_NightCount { get; init; } = 0;
    public Getter<string> m_LastTalkingHead { get; init; } = "";
    public Getter<string> m_SpeakTag { get; init; } = "";
    public Setter<string>? m_SetLastTalkingHead { get; init; }
    public override string Title => $"Sort Players By Number = {m_PlayersList}, Algorithm = {m_TalkingHeadAlgorithm}";

    protected override void Run(MasterWorkerTalkingHead order, ScriptArgs args)
    {
        if (m_PlayersList.Get(args) is not { } list) return;
        var players = order.CalculateAlgorithm(
            m_TalkingHeadAlgorithm.GetInt(args), [.. m_PlayersList.Texts(args).Select(static id => Roster.Find(id)?.Entity).OfType<EntityPlayer>()],
            m_LastTalkingHead.Get(args), m_NightCount.GetInt(args), m_SpeakTag.Get(args));
        if (players is [.., var last]) m_SetLastTalkingHead?.Set(last.ControllerId, args);
        list.Fill([.. players.Select(static player => player.ControllerId)]);
    }
}

/// <summary>Stores who has the turn with this number, counted from 1; an empty text for nobody.</summary>
public sealed class InstructionSetNextPlayer : Instruction
{
    public required Getter<ListVariables?> m_QueuedPlayer { get; init; }
    public required Getter<double> m_Turn { get; init; }
    public required Setter<string> m_SetNextPlayer { get; init; }
    public override string Title => $"Set Next Player: {m_SetNextPlayer}";

    protected override void Run(ScriptArgs args) =>
        m_SetNextPlayer.Set(m_QueuedPlayer.Get(args)?.ElementAtOrDefault(m_Turn.GetInt(args) - 1) as string ?? "", args);
}

/// <summary>Gives one challenge to each of these players, and none to the others.</summary>
public sealed class InstructionAddChallengeForPlayers : WorkerInstruction<MasterWorkerTurnManager>
{
    public required Getter<ListVariables?> m_PlayerIds { get; init; }
    protected override void Run(MasterWorkerTurnManager turns, ScriptArgs args) => turns.SetLegalChallengeNumber(m_PlayerIds.Texts(args));
}

public sealed class InstructionDecreaseChallengePermissionNumber : WorkerInstruction<MasterWorkerTurnManager>
{
    public required Getter<string> m_ControllerId { get; init; }
    protected override void Run(MasterWorkerTurnManager turns, ScriptArgs args) => turns.DecreaseChallengeForPlayer(m_ControllerId.Get(args));
}

/// <summary>Cancels all speeches that were granted after the current one.</summary>
public sealed class InstructionRemoveSpeakChallenger : WorkerInstruction<MasterWorkerChallengeSpeaking>
{
    protected override void Run(MasterWorkerChallengeSpeaking challenge, ScriptArgs args) => challenge.ResetChallenger();
}

// Time.

/// <summary>Waits before the next turn. A moderator's pause starts here.</summary>
public sealed class InstructionTakeABreath : Instruction
{
    public required Getter<double> m_Time { get; init; }
    public override string Title => $"Take A Breath {m_Time}";

    protected override Task Run(ScriptArgs args, ScriptRun run) =>
        MasterJobManager.DoJob(new MasterJobTakeABreath((float)m_Time.Get(args), TimerTag.Turn, TextColorIndex: 1));
}

/// <summary>Starts the countdown that everybody sees, without waiting for it.</summary>
public sealed class InstructionSetTimer : Instruction
{
    public required Getter<double> m_Time { get; init; }
    public Getter<string> m_State { get; init; } = "";
    public TimerTag m_Tag { get; init; }
    public override string Title => $"Set Timer {m_Time}";

    /// <summary>The last countdown started by this instruction. Stored in the process, because matches share their scripts.</summary>
    public StartedCountdown Last => GameProcess.Current.The<ConditionalWeakTable<InstructionSetTimer, StartedCountdown>>().GetOrCreateValue(this);

    protected override async Task Run(ScriptArgs args, ScriptRun run)
    {
        Last.done = false;
        Last.Follow((await MasterJobManager.DoJob(
            new MasterJobStartTimer((float)m_Time.Get(args), m_Tag, $"\n :{m_State.Get(args)}", ShowProgress: true))).TimerEndEvent);
    }
}

public sealed class StartedCountdown
{
    /// <summary>Raised at the end of every countdown.</summary>
    public MasterWorkerEvent<TimerEndsEvent>? timerEndEvent { get; private set; }
    public bool done { get; internal set; }

    internal void Follow(MasterWorkerEvent<TimerEndsEvent>? ends)
    {
        timerEndEvent?.Remove(End);
        timerEndEvent = ends;
        ends?.Add(End);
    }

    void End(TimerEndsEvent _)
    {
        done = true;
        timerEndEvent?.Remove(End);
    }
}

/// <summary>Sets the time left of the running turn.</summary>
public sealed class InstructionSetTurnTimer : WorkerInstruction<MasterWorkerTurnManager>
{
    public required Getter<double> m_Time { get; init; }
    protected override void Run(MasterWorkerTurnManager turns, ScriptArgs args) => turns.SetTimer((float)m_Time.Get(args));
}

public sealed class GetDecimalGetTimerTime : Getter<double>
{
    protected override double Read(ScriptArgs args) => MatchSystem.Find<MasterWorkerTimer>()?.Timer ?? 0;
}

public sealed class GetDecimalGetTurnTimerTime : Getter<double>
{
    protected override double Read(ScriptArgs args) => MatchSystem.Find<MasterWorkerTurnManager>()?.TurnTimer ?? 0;
}
