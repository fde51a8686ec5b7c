namespace Tarnwick.Scenes;

/// <summary>A variant of the game, which stands beside the match scene: its roles, its decks, its rules.</summary>
public static class SetupScene
{
    /// <summary>The variants that content tells of.</summary>
    public static IEnumerable<string> Ids => Content.Names("setups", ".json");

    public static string NameOf(string id) => $"Setup {id}";

    public static IEnumerable<SceneObject> Compose(string id)
    {
        var setup = Read<SetupInformation>($"setups/{id}");
        return WorkerScene.Networked(
        [
            new MasterWorkerCharacterSetup
            {
                Links = [new MasterWorkerLinkCharacterSetup()],
                allRolesInSetup = [.. setup.roles.Select(static role => Read<CharacterInformationObject>($"roles/{role}"))],
                m_DefaultDecks = Read<DeckInformation[]>($"decks/{id}"),
            },
            new MasterWorkerSetupDeckInformation(),
            // The last two: one opens the match, and phones come to it; the other begins it.
            new MasterWorkerSetupDetail { setupId = id, numberOfStatuses = setup.numberOfStatuses, startTime = setup.startTime },
            new MasterWorkerStateMachine { scenario = setup.scenario, script = ScriptedMatches.Find(id)?.Course },
        ]);
    }

    static T Read<T>(string name) where T : class =>
        DataFile.Read<T>(name) ?? throw new InvalidDataException($"A match can't be set up without {name}.");
}
