namespace Tarnwick.Scenes;

// Reports, judging and help.
public sealed partial class LobbyScene
{
    readonly SupportWindow help = new();

    void BindFairness()
    {
        var judging = new JudgeWindow();
        var pool = new MasterWorkerReportPoolHud(judging);
        Open(judging, pool.Show, meButtons, "داوری", "icons/scales");
        var toCases = meButtons[^1];
        var letters = new MasterWorkerTicketingConversation(help);
        var links = new MasterWorkerContactUs(help.Links);
        var tabs = new TabController(-1, init: true, new HelpTab(help.Letters, letters.Show), new HelpTab(help.Links, () => links.Show().Detach(links)));
        Open(help, () =>
        {
            help.Show();
            tabs.ActiveTab(0);
        }, meButtons, "حرفی داری؟", "icons/chat");
        var toLetters = meButtons[^1];
        pool.onUpheldEvent.Add(count => SetWaiting(toCases, count));
        letters.onAnsweredEvent.Add(count => SetWaiting(toLetters, count));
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
