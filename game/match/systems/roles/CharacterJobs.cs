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

/// <summary>Asks which roles were dealt, whatever has become of them since. Until the end of the deal, these are the deck's.</summary>
public readonly record struct MasterJobGetDealtCharacters : IMasterJobArgs<MasterJobGetDealtCharactersCallback>;
public readonly record struct MasterJobGetDealtCharactersCallback(CharacterNames[] Characters) : IMasterJobCallback;

/// <summary>Gives a player who joins after the deal one of the roles set aside.</summary>
public readonly record struct MasterJobDealLateCharacter(string ControllerId) : IMasterJobArgs;

/// <summary>Ends the deal: players who join later only watch.</summary>
public readonly record struct MasterJobEndDeal : IMasterJobArgs;

public readonly record struct MasterJobChangeCharacter(int EntityId, string ControllerId, CharacterNames NewCharacterName, CustomDynamicData[] Data)
    : IMasterJobArgs;

/// <summary>Tells players who wake together each other's roles, by controller id.</summary>
public readonly record struct MasterJobAnnouncePlayerRole(Dictionary<string, CharacterNames> Announced)
    : IMasterJobArgs;
