namespace Tarnwick.Match.Systems;

/// <summary>How a role is shown to players.</summary>
public sealed record CharacterHudInfo(CharacterNames characterNames, string icon, string information);

/// <summary>Asks for all roles. The answer is shared: only read it.</summary>
public readonly record struct MasterJobGetAllCharacterInfos : IMasterJobArgs<MasterJobGetAllCharacterInfosCallback>;
public readonly record struct MasterJobGetAllCharacterInfosCallback(
    CharacterInformationObject[] CharacterObjectInfos, CharacterHudInfo[] CharacterHudInfos) : IMasterJobCallback;

public readonly record struct MasterJobGetCharacterHudInfo(CharacterNames CharacterName) : IMasterJobArgs<MasterJobGetCharacterHudInfoCallback>;
public readonly record struct MasterJobGetCharacterHudInfoCallback(CharacterHudInfo? Info) : IMasterJobCallback;
