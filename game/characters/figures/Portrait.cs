namespace Tarnwick.Characters;

/// <summary>Somebody outside of a match: nobody yet, until his figure becomes somebody.</summary>
public sealed class Portrait : Widget
{
    readonly EntityLobbyCharacter character;

    public Portrait()
    {
        var made = CharacterTemplates.Portrait().Make();
        character = made.Get<EntityLobbyCharacter>()!;
        character.Setup("-1", -1, "", "custom", []);
        Add(made);
    }

    public WorkerCustomization Figure => character.FindWorker<WorkerCustomization>()!;
}
