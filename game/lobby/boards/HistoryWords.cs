namespace Tarnwick.Lobby;

/// <summary>Opens one of the player's earlier matches, counted from the newest.</summary>
public sealed class InstructionInvokeDetailMatchHistoryWithParamNumber(Getter<double> m_Index) : WorkerInstruction<MasterWorkerMatchHistoryHyBirdHud>
{
    protected override Task Run(MasterWorkerMatchHistoryHyBirdHud hud, ScriptArgs args, ScriptRun run) => hud.SetMatchIndex((int)Math.Round(m_Index.Get(args)));
}

/// <summary>Opens the score details of a player in that match.</summary>
public sealed class InstructionInvokeSetupPlayerDetailMatchHistoryWithParamString(Getter<string> m_String)
    : WorkerInstruction<MasterWorkerMatchHistoryHyBirdHud>
{
    protected override void Run(MasterWorkerMatchHistoryHyBirdHud hud, ScriptArgs args) => hud.ShowPlayerDetail(m_String.Get(args));
}

/// <summary>Shows the options for the player of a card.</summary>
public sealed class InstructionInvokeDetailMatchHistoryShowPlayerOptionTab : WorkerInstruction<MasterWorkerMatchHistoryHyBirdHud>
{
    /// <summary>The card, which knows its player.</summary>
    public required Getter<SceneObject?> m_LocalName { get; init; }
    public required Getter<SceneObject?> m_RectTransform { get; init; }

    protected override void Run(MasterWorkerMatchHistoryHyBirdHud hud, ScriptArgs args)
    {
        if (m_LocalName.Get(args).Names() is { } names && m_RectTransform.Get<Widget>(args) is { } place)
            hud.ShowPlayerOptionTab(names.Get<string>("Controller-Id"), names.Get<string>("Display-Name"), place);
    }
}
