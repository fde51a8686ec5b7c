namespace Tarnwick.Match.Systems;

/// <summary>Takes buffs from the match server on a phone.</summary>
public sealed class MasterWorkerLinkBuff : MasterWorkerLink<MasterWorkerBuff>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageBuffAdded>(this, told => Worker.ApplyNews(told.EntityId, buffs =>
        {
            if (buffs.FindByInstanceId(told.InstanceId) is null && Worker.FindBuff(told.Id) is { } buff)
                buffs.AddBuff(buff, [], told.InstanceId, told.SourceId);
        }));
        MessageManager.SubscribeReusable<MessageBuffRemoved>(this, told =>
            Worker.ApplyNews(told.EntityId, buffs => buffs.RemoveByInstanceId(told.InstanceId)));
    }
}
