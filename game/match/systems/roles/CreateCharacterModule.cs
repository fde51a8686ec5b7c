namespace Tarnwick.Match.Systems;

public readonly record struct CreateCharacterModuleArgs(
    bool IsServer, string ControllerId, int EntityId, CharacterInformationObject CharacterInfo, CustomDynamicData[] CustomData)
    : IModuleArgs<CreateCharacterModuleCallback>;
public readonly record struct CreateCharacterModuleCallback(bool Success, EntityBaseCharacter Character) : IModuleCallback;

/// <summary>Creates the role's entity in the scene.</summary>
public sealed class CreateCharacterModule : BaseModule<CreateCharacterModuleArgs, CreateCharacterModuleCallback>
{
    public override async Task<CreateCharacterModuleCallback> Execute(CreateCharacterModuleArgs iArgs)
    {
        var character = iArgs.CharacterInfo;
        var name = $"Character - {character.characterName}";
        // Asked for beforehand: an entity can't wait while it is set up.
        var attributes = await EntityClassicCharacter.StartingAttributes(character.characterName);
        var entity = attributes is null
            ? new EntityBaseCharacter { Character = character }
            : new EntityClassicCharacter(attributes) { Character = character };
        var spawned = await MasterJobManager.DoJob(new MasterJobSpawn(new()
        {
            SceneObject = new Template(name, () => new(name) { Components = [entity] }),
            IsEntity = true,
            ControllerId = iArgs.ControllerId,
            EntityId = iArgs.EntityId,
            Name = name,
            Team = character.team.ToString(),
            CustomStringDatas =
            [
                .. iArgs.CustomData.Where(static entry => entry.key is not ("CharacterName" or "IsServer")),
                new("CharacterName", (int)character.characterName),
                new("IsServer", iArgs.IsServer),
            ],
        }));
        return new(true, spawned.Entity as EntityBaseCharacter ?? throw new InvalidOperationException($"{name} wasn't spawned."));
    }
}
