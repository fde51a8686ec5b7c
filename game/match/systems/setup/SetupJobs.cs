namespace Tarnwick.Match.Systems;

/// <summary>Asks for the variant played, the number of status requests, and the seconds until the deal.</summary>
public readonly record struct MasterJobSetupDetail : IMasterJobArgs<MasterJobSetupDetailCallback>;
public readonly record struct MasterJobSetupDetailCallback(string SetupId, int NumberOfStatuses, float StartTime) : IMasterJobCallback;

/// <summary>Asks for the match's deck. The answer is a copy of its own.</summary>
public readonly record struct MasterJobGetCharactersFromCharacterSetup : IMasterJobArgs<MasterJobGetCharactersFromCharacterSetupCallback>;
/// <param name="Filler">The role for players for whom the deck has none left.</param>
/// <param name="Fillers">Number of roles at the end of the list that only fill it up.</param>
public readonly record struct MasterJobGetCharactersFromCharacterSetupCallback(
    string DeckName, CharacterNames[] SpawnCharacterList, DeckInformationSettings Settings, DeckInformationAddon[] Addons, bool OffersCanBeRefused,
    CharacterNames Filler, int Fillers, bool ReportsAreVotedOn)
    : IMasterJobCallback;

/// <summary>Answered as soon as the deck is known.</summary>
public readonly record struct MasterJobCharacterSetup : IMasterJobArgs;

public readonly record struct MasterJobGetCharacterInfoFromName(CharacterNames Name)
    : IMasterJobArgs<MasterJobGetCharacterInfoFromNameCallback>;
public readonly record struct MasterJobGetCharacterInfoFromNameCallback(CharacterInformationObject? InformationObject) : IMasterJobCallback;
