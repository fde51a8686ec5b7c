namespace Tarnwick.Scenes;

/// <summary>The scene of a variant of the game, beside the match scene: its roles, decks and rules.</summary>
public static class SetupScene
{
    /// <summary>The variants for which there is content.</summary>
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
            // These must come last: the first opens the match to phones, the second starts it.
            new MasterWorkerSetupDetail { setupId = id, numberOfStatuses = setup.numberOfStatuses, startTime = setup.startTime },
            new MasterWorkerStateMachine { scenario = setup.scenario, script = ScriptedMatches.Find(id)?.Course },
        ]);
    }

    static T Read<T>(string name) where T : class
    {
        if (DataFile.Read<T>(name) is { } known) return known;
        // The players would wait at the table for ever.
        if (GameProcess.Current.Has<MatchData>(out _)) GameProcess.Current.Quit(code: 1);
        throw new InvalidDataException($"A match can't be set up without {name}.");
    }
}
