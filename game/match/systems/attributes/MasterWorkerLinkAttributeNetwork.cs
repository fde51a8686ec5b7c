namespace Tarnwick.Match.Systems;

/// <summary>Tells a player the attributes of his own entities only: they would show others what happened at night.</summary>
public sealed class MasterWorkerLinkAttributeNetwork : MatchNews
{
    public void AttributeChangedCallback(AttributeChangedEvent changed) => TellOwner(changed.Entity.ControllerId, new MessageAttributeChanged
    {
        EntityId = changed.Entity.EntityId,
        AttributeName = changed.AttributeName,
        Current = changed.Current,
        Max = changed.Max,
    }, changed.AttributeName).Detach(this);

    public void OnWorkerAttributeListChangedCallback(WorkerAttributesListChangedEvent changed)
    {
        string[] names = [.. changed.Attributes.Select(static attribute => attribute.AttributeName)];
        TellOwner(changed.ControllerId, new MessageWorkerAttributeListChanged
        {
            ControllerId = changed.ControllerId,
            EntityId = changed.EntityId,
            Attributes = changed.Attributes,
        }, names).Detach(this);
    }

    async Task TellOwner(string controllerId, Message message, params string[] attributes)
    {
        if (IsServer && (!attributes.Contains(AttributesData.ATTRIBUTE_HEALTH) || await FeelsAHit(controllerId))) Tell(controllerId, message);
    }

    /// <summary>Only a commando learns that he was hit, as he can strike back. A doctor who knew it would heal himself.</summary>
    static async Task<bool> FeelsAHit(string controllerId) => (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(controllerId))).Entity
        is { Character.characterName: CharacterNames.Commando } role && role.FindWorker<WorkerCharacterDead>() is { IsDead: false };

    /// <summary>Sends the attributes of his role, and a commando's health.</summary>
    public override async Task BringUpToDate(Player player)
    {
        var role = (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(player.ConnectionId))).Entity;
        role?.FindWorker<WorkerAttribute>()?.SyncAttributes();
        player.Entity.FindWorker<WorkerAttribute>()?.SyncAttributes();
    }
}
