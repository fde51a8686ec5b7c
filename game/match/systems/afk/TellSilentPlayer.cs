namespace Tarnwick.Match.Systems;

/// <summary>Tells a player once that nobody heard him in his turn, in case he doesn't know. Those who accuse or defend somebody by button do.</summary>
public sealed class TellSilentPlayer : Instruction
{
    readonly HashSet<string> told = [];
    string? answeredByButton;

    public void TurnStarted(TurnSpeakPlayerStartEvent _) => answeredByButton = null;

    public void GestureAdded(StatusEffectDurableAddedEvent gesture)
    {
        if (gesture.Status.StatusName is StatusEffectsData.TARGET or StatusEffectsData.COVER) answeredByButton = gesture.Status.ApplierId;
    }

    protected override Task Run(ScriptArgs args, ScriptRun run) =>
        args.Target?.Get<EntityPlayer>()?.ControllerId is { } player && player != answeredByButton && told.Add(player)
            ? MasterJobManager.DoJob(new MasterJobCreateCustomPopupForSpecificPlayer(
                player, "شاید میکروفونت خاموش است، یا اجازه‌اش را نداده‌ای. بی‌میکروفون هم می‌توانی با دکمه‌ها حرفت را بزنی.", "صدایت نیامد"))
            : Task.CompletedTask;
}
