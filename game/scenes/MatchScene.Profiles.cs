namespace Tarnwick.Scenes;

public sealed partial class MatchScene
{
    /// <summary>After the match, players can look at each other's profiles.</summary>
    UiContentProfileHistory Profile()
    {
        var page = new UiContentProfileHistory();
        huds.AddRange([new MasterWorkerMedalsHud(LobbyScene.Medals), new MasterWorkerProfileHistoryHud(page)]);
        return page;
    }
}
