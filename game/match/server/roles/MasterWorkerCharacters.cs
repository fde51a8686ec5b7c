namespace Tarnwick.Match.Server;

/// <summary>Deals the roles and knows who has which.</summary>
public sealed class MasterWorkerCharacters : MasterWorkerNetworked, IEntityHandlerMasterWorker
{
    public readonly MasterWorkerEvent<CharacterCreatedEvent> onCharacterCreatedEvent = new();
    public readonly MasterWorkerEvent<CharacterDestroyedEvent> onCharacterDestroyedEvent = new();
    public readonly MasterWorkerEvent<PlayerCharacterStatusChangedEvent> onPlayerCharacterStatusChangedEvent = new();

    // The first two players who are dealt a role may be given certain ones.

    public bool forceFirstPlayerCharacter { get; set; }
    public CharacterNames forceCharacterName { get; init; }
    public bool forceSecondPlayerCharacter { get; set; }
    public CharacterNames forceSecondCharacterName { get; init; }

    public void AddEntity(IEntity entity) { }
    public void RemoveEntity(IEntity entity) { }

    /// <summary>Fills the pool from the match's deck, shuffled.</summary>
    public Task SetSpawnCharacters() => throw new NotImplementedException();

    /// <summary>Deals one role of the pool to a player.</summary>
    public Task CreateRandomCharacter(string controllerId, int entityId, bool isSyncOperation, CustomDynamicData[] customData) =>
        throw new NotImplementedException();

    /// <summary>Gives a player a certain role; the pool stays as it is.</summary>
    public Task CreateDirectCharacter(string controllerId, int entityId, CharacterNames role, bool isSyncOperation, CustomDynamicData[] customData) =>
        throw new NotImplementedException();

    public EntityBaseCharacter[] GetCharacterEntities() => throw new NotImplementedException();

    public EntityBaseCharacter? GetCharacterByRole(CharacterNames role) => throw new NotImplementedException();

    public EntityBaseCharacter? GetCharacterByUniqueId(string controllerId) => throw new NotImplementedException();
}
