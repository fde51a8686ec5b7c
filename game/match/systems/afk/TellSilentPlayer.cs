namespace Tarnwick.Match.Systems;

/// <summary>Tells a player once that nobody heard him in his turn, in case he doesn't know.</summary>
public sealed class TellSilentPlayer : Instruction
{
    readonly HashSet<string> told = [];

    protected override Task Run(ScriptArgs args, ScriptRun run) =>
        args.Target?.Get<EntityPlayer>()?.ControllerId is { } player && told.Add(player)
            ? MasterJobManager.DoJob(new MasterJobCreateCustomPopupForSpecificPlayer(
                player, "در نوبتت هیچ صدایی از تو نرسید. شاید میکروفونت خاموش است، یا اجازه‌اش را نداده‌ای.", "صدایت نیامد"))
            : Task.CompletedTask;
}
