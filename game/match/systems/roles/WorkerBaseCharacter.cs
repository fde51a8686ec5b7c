namespace Tarnwick.Match.Systems;

public sealed class WorkerBaseCharacter(IEntity entity, CharacterInformationObject character) : BaseEntityWorker(entity)
{
    public CharacterInformationObject GetCharacterType() => character;
}
