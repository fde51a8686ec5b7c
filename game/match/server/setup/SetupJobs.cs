namespace Tarnwick.Match.Server;

/// <summary>Asks which variant is played, and how often its players may ask for the state of the game.</summary>
public readonly record struct MasterJobSetupDetail : IMasterJobArgs<MasterJobSetupDetailCallback>;
public readonly record struct MasterJobSetupDetailCallback(string SetupId, int NumberOfStatuses) : IMasterJobCallback;

/// <summary>Asks for the match's deck; the roles are the asker's own copy.</summary>
public readonly record struct MasterJobGetCharactersFromCharacterSetup : IMasterJobArgs<MasterJobGetCharactersFromCharacterSetupCallback>;
public readonly record struct MasterJobGetCharactersFromCharacterSetupCallback(
    string DeckName, CharacterNames[] SpawnCharacterList, DeckInformationSettings Settings, DeckInformationAddon[] Addons)
    : IMasterJobCallback;

public readonly record struct MasterJobGetCharacterInfoFromName(CharacterNames Name)
    : IMasterJobArgs<MasterJobGetCharacterInfoFromNameCallback>;
public readonly record struct MasterJobGetCharacterInfoFromNameCallback(CharacterInformationObject? InformationObject) : IMasterJobCallback;
