namespace Tarnwick.Scenes;

public sealed partial class MatchScene
{
    /// <summary>When the match is over its players can look each other up.</summary>
    UiContentProfileHistory Profile()
    {
        var page = new UiContentProfileHistory();
        huds.AddRange([new MasterWorkerMedalsHud(LobbyScene.Medals), new MasterWorkerProfileHistoryHud(page)]);
        return page;
    }
}
