namespace Tarnwick.Match.Server;

/// <summary>A player's role in the scene, beside the player himself; both have his controller id.</summary>
public class EntityBaseCharacter : EntityObject
{
    public CharacterInformationObject Character { get; protected set; } = null!;
}
