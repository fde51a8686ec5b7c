/*
 * Lets scripts drive the match's add-ons. Three instructions hand their work to
 * MasterWorkerAddons, two of them by add-on name. InstructionActiveAddons works on a list of scene
 * objects instead, and talks to them through a flag in their name variables.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Adds the add-ons of the match's deck.</summary>
public sealed class InstructionCollectAddons : WorkerInstruction<MasterWorkerAddons>
{
    protected override Task Run(MasterWorkerAddons addons, ScriptArgs args, ScriptRun run) => addons.CollectInitialAddons();
}

/// <summary>Runs add-ons one after the other. The next starts when the last has reset its "Active-StateMachine" or is gone.</summary>
public sealed class InstructionActiveAddons(Getter<ListVariables?> addons) : Instruction
{
    const string Active = "Active-StateMachine";

    protected override async Task Run(ScriptArgs args, ScriptRun run)
    {
        if (addons.Get(args) is not { } list) return;
        for (var i = 0; i < list.Count; i++)
        {
            if (list[i] is not SceneObject addon || addon.Names() is not { } names) continue;
            // Must be set before the wait, which would otherwise end at once on a flag that is
            // still false. Unless something resets it, the run stays here until the add-on is
            // destroyed.
            names[Active] = true;
            await run.Until(() => addon.IsDestroyed || !names.Get<bool>(Active));
        }
    }
}

public sealed class InstructionExecuteAddon : WorkerInstruction<MasterWorkerAddons>
{
    public required Getter<string> m_AddonName { get; init; }
    protected override void Run(MasterWorkerAddons addons, ScriptArgs args) => addons.ExecuteAddon(m_AddonName.Get(args));
}

public sealed class InstructionUnExecuteAddon : WorkerInstruction<MasterWorkerAddons>
{
    public required Getter<string> m_AddonName { get; init; }
    protected override void Run(MasterWorkerAddons addons, ScriptArgs args) => addons.UnExecuteAddon(m_AddonName.Get(args));
}
