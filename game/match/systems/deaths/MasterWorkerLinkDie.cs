namespace Tarnwick.Match.Systems;

/// <summary>Takes deaths from the seats, and on a phone from the match server.</summary>
public sealed class MasterWorkerLinkDie : MasterWorkerLink<MasterWorkerDie>
{
    protected override void OnSetup() => MessageManager.SubscribeReusable<MessageDie>(this, message => Worker.SyncDie(message.EntityId));

    public void OnPlayerDeadCallback(PlayerDeadEvent dead) => Worker.SetPlayerDead(dead.EntityID);
}
