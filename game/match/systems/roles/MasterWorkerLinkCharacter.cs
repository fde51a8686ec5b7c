namespace Tarnwick.Match.Systems;

/// <summary>Gives a phone's player the role that the server tells him; on the server, starts the deal and takes in whether role cards are open.</summary>
public sealed class MasterWorkerLinkCharacter : MasterWorkerLink<MasterWorkerCharacters>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageCharacterCreated>(this, message => Create(message).Detach(this));
        MessageManager.SubscribeReusable<MessageCharacterDestroyed>(this, message =>
            Worker.DestroyCharacter(message.ControllerId).Detach(this));
        MessageManager.SubscribeReusable<MessageSyncPlayerCharacterStatus>(this, message =>
            Worker.ChangePlayerCharacterStatus(message.EntityId, message.RoleCardStatus));
        if (Worker.IsServer) MasterBroadcast.SubscripBroadcast(this, (PlayerAddedEvent added) =>
            added.PlayerType == PlayerTypeEnum.WatchMan ? Worker.AppointWatchMan(added.Player) : Task.CompletedTask);
    }

    async Task Create(MessageCharacterCreated told)
    {
        // A returning phone may still hold a role that has been replaced since.
        if (Worker.GetCharacterByUniqueId(told.ControllerId) is { } known && known.EntityId != told.EntityId)
            await Worker.DestroyCharacter(told.ControllerId);
        await Worker.CreateDirectCharacter(told.ControllerId, told.EntityId, told.CharacterName, told.IsSyncOperation, told.CustomData);
    }

    public void TimerEndsCallback(TimerEndsEvent ended)
    {
        if (Worker.IsServer && ended.TimerTag == TimerTag.PreGame) Worker.DealCharacters().Detach(this);
    }

    /// <summary>Players can only report on their own card.</summary>
    public void ShowCard(Player player, CustomDynamicDataHandler data)
    {
        if (!data.GetValue("EntityId", out var entityId) || !data.GetValue("RoleCardStatus", out var status)) return;
        var card = (ShowStatus)status.intValue;
        if (Enum.IsDefined(card) && Worker.GetCharacterByUniqueId(player.ConnectionId)?.EntityId == entityId.intValue)
            Worker.ChangePlayerCharacterStatus(entityId.intValue, card);
    }
}
