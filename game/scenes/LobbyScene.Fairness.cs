using Tarnwick.Lobby;

namespace Tarnwick.Scenes;

// Reports, judging and help.
public sealed partial class LobbyScene
{
    readonly SupportWindow help = new();

    void BindFairness()
    {
        var judging = new JudgeWindow();
        var pool = new MasterWorkerReportPoolHud(judging);
        Open(judging, pool.Show, fromMe, "داوری", "icons/scales");
        var toCases = fromMe[^1];
        var letters = new MasterWorkerTicketingConversation(help);
        var links = new MasterWorkerContactUs(help.Links);
        var tabs = new TabController(-1, init: true, new HelpTab(help.Letters, letters.Show), new HelpTab(help.Links, () => links.Show().Detach(links)));
        Open(help, () =>
        {
            help.Show();
            tabs.ActiveTab(0);
        }, fromMe, "حرفی داری؟", "icons/chat");
        var toLetters = fromMe[^1];
        pool.onUpheldEvent.Add(count => TellFromMe(toCases, count));
        letters.onAnsweredEvent.Add(count => TellFromMe(toLetters, count));
        huds.AddRange([pool, letters, links]);
    }

    /// <summary>A page that is filled each time it is opened.</summary>
    sealed class HelpTab(LobbyPage page, Action fill) : BaseTab(page)
    {
        public override void Active()
        {
            base.Active();
            fill();
        }
    }
}
