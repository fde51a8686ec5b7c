namespace Tarnwick.Match.Systems;

/// <summary>Lets a phone make and remove the entities of which the match server tells.</summary>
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

    /// <summary>The dead stay at the table; a moderator who has left does not.</summary>
    public void OnPlayerRemovedCallback(PlayerRemovedEvent removed)
    {
        if (Worker.IsServer && removed.PlayerType == PlayerTypeEnum.WatchMan) Worker.DeSpawnEntity(removed.Player.EntityId);
    }
}
