using Tarnwick.Lobby.Judging;

namespace Tarnwick.Scenes;

// Who judges whom, and where the player finds help.
public sealed partial class LobbyScene
{
    void BindJudging()
    {
        var window = new JudgeWindow();
        var pool = new MasterWorkerReportPoolHud(window);
        Open(window, pool.Show, fromMe, "داوری", "icons/scales");
        var way = fromMe[^1];
        pool.onUpheldEvent.Add(count => way.Waiting = bar.Ways[Me].Waiting = count);
        huds.Add(pool);
    }
}
