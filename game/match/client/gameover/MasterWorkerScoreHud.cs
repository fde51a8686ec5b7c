namespace Tarnwick.Match.Client;

/// <param name="actionName">Name of the score line.</param>
/// <param name="title">The line's text for the player.</param>
public sealed record ActionScoreHud(string actionName, string icon, string title);

public readonly record struct MasterJobGetScoreHud(string ScoreName) : IMasterJobArgs<MasterJobGetScoreHudCallback>;
public readonly record struct MasterJobGetScoreHudCallback(ActionScoreHud? Hud) : IMasterJobCallback;

/// <summary>Knows the icon and text for each score line.</summary>
public sealed class MasterWorkerScoreHud : MasterWorkerAsync
{
    ActionScoreHud[] infos = [];

    public override Task ActiveMasterWorker()
    {
        infos = DataFile.Read<ActionScoreHud[]>("scores/Lines") ?? [];
        MasterJobManager.SubscriptJob(this, (MasterJobGetScoreHud job) =>
            new MasterJobGetScoreHudCallback(Array.Find(infos, info => info.actionName == job.ScoreName)));
        return Task.CompletedTask;
    }
}
