namespace Tarnwick.Characters;

/// <summary>A character shown outside of a match. It is empty until its figure is set.</summary>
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
