namespace Tarnwick.Match.Systems;

/// <summary>Sets the roles that are still to be dealt.</summary>
public readonly record struct MasterJobSetCharacters(IReadOnlyList<CharacterNames> CharacterInformationObjects)
    : IMasterJobArgs;

public readonly record struct MasterJobFindEntityCharacter(string ControllerId) : IMasterJobArgs<MasterJobFindEntityCharacterCallback>;
public readonly record struct MasterJobFindEntityCharacterCallback(EntityBaseCharacter? Entity) : IMasterJobCallback;

/// <summary>Asks for the role entities of a team, with the dead; for an unknown team, for all.</summary>
public readonly record struct MasterJobGetAllCharacterEntities(TeamNames TeamNames)
    : IMasterJobArgs<MasterJobGetAllCharacterEntitiesCallback>;
public readonly record struct MasterJobGetAllCharacterEntitiesCallback(EntityBaseCharacter[] Characters) : IMasterJobCallback;

public readonly record struct MasterJobCreateCharacter(string ControllerId, int EntityId, CharacterInformationObject? InformationObject = null)
    : IMasterJobArgs;

/// <summary>Gives a player who joins after the deal one of the roles set aside.</summary>
public readonly record struct MasterJobDealLateCharacter(string ControllerId) : IMasterJobArgs;

public readonly record struct MasterJobChangeCharacter(int EntityId, string ControllerId, CharacterNames NewCharacterName, CustomDynamicData[] Data)
    : IMasterJobArgs;

/// <summary>Tells players who wake together each other's roles, by controller id.</summary>
public readonly record struct MasterJobAnnouncePlayerRole(Dictionary<string, CharacterNames> Announced)
    : IMasterJobArgs;
