namespace Tarnwick.Match.Systems;

/// <summary>Asks which variant is played, how often the state of the game may be asked for, and the seconds before the deal.</summary>
public readonly record struct MasterJobSetupDetail : IMasterJobArgs<MasterJobSetupDetailCallback>;
public readonly record struct MasterJobSetupDetailCallback(string SetupId, int NumberOfStatuses, float StartTime) : IMasterJobCallback;

/// <summary>Asks for the match's deck; the roles are the asker's own copy.</summary>
public readonly record struct MasterJobGetCharactersFromCharacterSetup : IMasterJobArgs<MasterJobGetCharactersFromCharacterSetupCallback>;
/// <param name="Filler">The role of whoever finds none left in the deck.</param>
/// <param name="Fillers">How many roles at the end of the list only fill it up.</param>
public readonly record struct MasterJobGetCharactersFromCharacterSetupCallback(
    string DeckName, CharacterNames[] SpawnCharacterList, DeckInformationSettings Settings, DeckInformationAddon[] Addons, bool OffersCanBeRefused,
    CharacterNames Filler, int Fillers, bool ReportsAreVotedOn)
    : IMasterJobCallback;

/// <summary>Is answered as soon as the deck is known.</summary>
public readonly record struct MasterJobCharacterSetup : IMasterJobArgs;

public readonly record struct MasterJobGetCharacterInfoFromName(CharacterNames Name)
    : IMasterJobArgs<MasterJobGetCharacterInfoFromNameCallback>;
public readonly record struct MasterJobGetCharacterInfoFromNameCallback(CharacterInformationObject? InformationObject) : IMasterJobCallback;
