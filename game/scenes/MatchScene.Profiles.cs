namespace Tarnwick.Scenes;

public sealed partial class MatchScene
{
    /// <summary>When the match is over its players can look each other up.</summary>
    UiContentProfileHistory Profile()
    {
        var page = new UiContentProfileHistory();
        // Only the lobby has a way to the window of the medals, but they are known here too.
        huds.AddRange([new MedalsWindow(LobbyScene.Medals).Hud, new MasterWorkerProfileHistoryHud(page)]);
        return page;
    }
}
