namespace Tarnwick.Match.Systems;

/// <summary>All roles of the match were dealt.</summary>
public sealed record CharactersDealtEvent : IMasterWorkerArgs;

/// <summary>A player has got a role. A sync operation restores or replaces his earlier one.</summary>
public sealed record CharacterCreatedEvent(
    EntityBaseCharacter Character, CharacterNames CharacterInformationObject, bool IsSyncOperation, CustomDynamicData[] CustomData)
    : IMasterWorkerArgs;

public sealed record CharacterDestroyedEvent(int EntityId, string ControllerId, CharacterNames CharacterName) : IMasterWorkerArgs;
public sealed record PlayerCharacterStatusChangedEvent(int EntityId, ShowStatus RoleCardStatus) : IMasterWorkerArgs;
public sealed record AnnouncedPlayerRoleEvent(Dictionary<string, CharacterNames> Roles) : IMasterWorkerArgs;
