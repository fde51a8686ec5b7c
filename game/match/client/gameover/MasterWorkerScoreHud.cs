namespace Tarnwick.Match.Client;

/// <param name="actionName">The name of the line that it draws.</param>
/// <param name="title">What the line tells its player.</param>
public sealed record ActionScoreHud(string actionName, string icon, string title);

public readonly record struct MasterJobGetScoreHud(string ScoreName) : IMasterJobArgs<MasterJobGetScoreHudCallback>;
public readonly record struct MasterJobGetScoreHudCallback(ActionScoreHud? Hud) : IMasterJobCallback;

/// <summary>Knows how each line of a result is drawn.</summary>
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
