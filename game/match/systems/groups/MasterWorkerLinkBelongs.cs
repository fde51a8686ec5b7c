namespace Tarnwick.Match.Systems;

/// <summary>Takes circles and memberships from the match server on a phone.</summary>
public sealed class MasterWorkerLinkBelongs : MasterWorkerLink<MasterWorkerBelongs>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageBelongsCreate>(this, told => Worker.CreateBelongs(told.Infos));
        MessageManager.SubscribeReusable<MessageBelongsAdded>(this, told => Worker.ApplyNews(told.EntityId, circles =>
        {
            if (Worker.FindBelongs(told.Id, told.Name) is { } circle) circles.Add(circle, []);
        }));
        MessageManager.SubscribeReusable<MessageBelongsRemoved>(this, told =>
            Worker.ApplyNews(told.EntityId, circles => circles.Remove(told.Id, told.Name)));
    }
}
