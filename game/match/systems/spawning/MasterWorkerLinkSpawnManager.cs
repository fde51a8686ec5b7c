namespace Tarnwick.Match.Systems;

/// <summary>Creates and removes entities on a phone as the match server says.</summary>
public sealed class MasterWorkerLinkSpawnManager : MasterWorkerLink<MasterWorkerSpawnManager>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageSpawnObject>(this, message => MasterJobManager.DoJob(new MasterJobSpawn(new()
        {
            ObjectPath = message.ObjectPath,
            Pool = message.Pool,
            Position = message.Position,
            Rotation = message.Rotation,
            IsEntity = message.IsEntity,
            ControllerId = message.ControllerId,
            EntityId = message.EntityId,
            Name = message.Name,
            Team = message.Team,
            CustomStringDatas = message.CustomData,
        })).Detach(this));
        MessageManager.SubscribeReusable<MessageDeSpawnObject>(this, message => Worker.DeSpawnEntity(message.EntityId, message.Pool));
    }

    /// <summary>The dead stay at the table. A moderator who has left is removed.</summary>
    public void OnPlayerRemovedCallback(PlayerRemovedEvent removed)
    {
        if (Worker.IsServer && removed.PlayerType == PlayerTypeEnum.WatchMan) Worker.DeSpawnEntity(removed.Player.EntityId);
    }
}
