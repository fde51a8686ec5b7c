namespace Tarnwick.Scenes;

// What the match remembers of its nights, and what follows from them for the whole table.
public sealed partial class MatchScene
{
    readonly MasterWorkerInGameData gameData = new() { Links = [new MasterWorkerLinkInGameData()] };
    readonly MasterWorkerLinkInGameDataNetwork gameDataNetwork = new();
    readonly MasterWorkerGameEventsHandler gameEvents = new();

    void BindNight() => gameData.dataChangedEvent.Add(gameDataNetwork.InGameDataChangedCallback);
}
