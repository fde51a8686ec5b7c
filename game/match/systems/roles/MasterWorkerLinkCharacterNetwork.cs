namespace Tarnwick.Match.Systems;

/// <summary>Tells a player his role, and nobody else.</summary>
public sealed class MasterWorkerLinkCharacterNetwork : MasterWorkerLink<MasterWorkerNetworkManager>
{
    public void CharacterCreatedCallback(CharacterCreatedEvent created)
    {
        if (!Worker.IsServer) return;
        Worker.LinesHandler.SendToPlayer(created.Character.ControllerId, new MessageCharacterCreated
        {
            ControllerId = created.Character.ControllerId,
            EntityId = created.Character.EntityId,
            CharacterName = created.Character.Character.characterName,
            CustomData = created.CustomData,
        });
    }

    public void CharacterDestroyedCallback(CharacterDestroyedEvent destroyed)
    {
        if (!Worker.IsServer) return;
        Worker.LinesHandler.SendToPlayer(destroyed.ControllerId, new MessageCharacterDestroyed
        {
            EntityId = destroyed.EntityId,
            ControllerId = destroyed.ControllerId,
            CharacterName = destroyed.CharacterName,
        });
    }
}
