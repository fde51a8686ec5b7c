namespace Tarnwick.Match.Systems;

/// <summary>Takes stats from the match server on a phone.</summary>
public sealed class MasterWorkerLinkStat : MasterWorkerLink<MasterWorkerStat>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageStatAdded>(this, told => Worker.ApplyNews(told.EntityId, stats =>
        {
            if (stats.FindByInstanceId(told.InstanceId) is null && Worker.FindStat(told.Id) is { } stat) stats.AddStat(stat, told.InstanceId, []);
        }));
        MessageManager.SubscribeReusable<MessageStatChangedValue>(this, told =>
            Worker.ApplyNews(told.EntityId, stats => stats.Take(told.InstanceId, told.Value)));
        MessageManager.SubscribeReusable<MessageStatRemoved>(this, told =>
            Worker.ApplyNews(told.EntityId, stats => stats.RemoveByInstanceId(told.InstanceId)));
    }
}
