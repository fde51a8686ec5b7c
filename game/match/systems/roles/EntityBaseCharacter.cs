namespace Tarnwick.Match.Systems;

/// <summary>A player's role in the scene, beside the player's own entity; both have his controller id.</summary>
public class EntityBaseCharacter : EntityObject
{
    public CharacterInformationObject Character { get; init; } = null!;

    protected override void SetupWorkers() => Workers =
    [
        new WorkerBaseCharacter(this, Character),
        new WorkerTeam(this, Character.team),
        new WorkerCharacterDead(this),
        new WorkerPlayerCharacterStatus(this),
    ];
}
