namespace Tarnwick.Lobby;

/// <summary>Opens the leaderboards.</summary>
/// <param name="TabIndex">1 opens the season's prizes.</param>
public readonly record struct MasterJobOpenLeaderBoard(int TabIndex) : IMasterJobArgs;

/// <summary>Shows the leaderboards. They are loaded each time they are opened.</summary>
public sealed class MasterWorkerLeaderBoardHud(BoardsWindow view) : MasterWorkerAsync
{
    TabController? boards;

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobOpenLeaderBoard job) =>
        {
            await OpenLeaderBoard();
            if (job.TabIndex != 1) return;
            if (Array.FindIndex(boards?.Tabs ?? [], static tab => tab is BoardTab { Board.ActivationType: "RoundByRound" }) is >= 0 and var season)
                boards!.ActiveTab(season);
            await ShowPrizes();
        });
        KeepTime().Detach(this);
        view.buttonPrizes.Pressed = () => ShowPrizes().Detach(this);
        view.ownerContent.Pressed = () => Open(VellApi.UniqueId);
        return Task.CompletedTask;
    }

    /// <summary>Counts the board's time down.</summary>
    async Task KeepTime()
    {
        while (!IsDestroyed)
        {
            await Wait.Seconds(60);
            if (view.IsVisible) Shown?.TellTime();
        }
    }

    BoardTab? Shown => boards?.Tabs.ElementAtOrDefault(boards.CurrentTab) as BoardTab;

    Task ShowPrizes() => Shown is { } tab ? view.Prizes.ShowPrizes(tab.Board) : Task.CompletedTask;

    public async Task OpenLeaderBoard()
    {
        EventTracerExtensions.AddEvent("Tap Leaderboard btn in Main Menu");
        view.Show();
        var age = ((await VellApi.GetProfile())?.Display.AgeGroup ?? "").ToInt();
        await view.Load(() => VellApi.SyncLeaderboardsInfo(age), answer =>
        {
            BoardPage[] pages = [.. answer.Infos.Select(board => new BoardPage(board, Open))];
            view.Pages = pages;
            boards = new(0, init: true, [.. pages.Select(page => new BoardTab(page, view))]);
        });
    }

    void Open(string uniqId) => OtherPlayer.ShowProfile(uniqId).Detach(this);

    /// <summary>A board's tab. After two quick choices, the bottom line belongs to the last one.</summary>
    sealed class BoardTab(BoardPage page, BoardsWindow view) : BaseTab(page)
    {
        const double Hour = 3600;

        readonly double end = GameProcess.Current.Time + page.Board.RemainingHours * Hour;

        public LeaderboardInfo Board => page.Board;

        public override void Active()
        {
            base.Active();
            view.ownerContent.Active = false;
            TellTime();
            view.Load(() => VellApi.SyncLeaderboard(Board.Id), answer =>
            {
                if (page.IsDestroyed || answer.LeaderBoardInfo is not { Ranks: { } ranks, Owner: { } own }) return;
                page.Show(ranks).Detach(view);
                if (page.IsVisible) TellOwn(ranks, own);
            }).Detach(view);
        }

        void TellOwn(LeaderBoardRank[] ranks, LeaderBoardRank own)
        {
            var above = ranks.LastOrDefault(rank => rank.Score > own.Score);
            var wayUp =
                !Board.IsActive ? ""
                : own.Rank == 1 ? "بالای دستت کسی نیست"
                : above is null ? ""
                : $"{above.Score - own.Score + 1} امتیاز تا رتبه‌ی {above.Rank}";
            view.ownerContent.Active = true;
            view.ownerContent.Show(
                own.Rank, new(VellApi.UniqueId, own.Gender, own.Custom), own.DisplayName, wayUp, own.Score, isOwn: true);
        }

        public void TellTime()
        {
            var hours = (int)((end - GameProcess.Current.Time) / Hour);
            var left = hours >= 24 ? $"{hours / 24} روز" : hours > 0 ? $"{hours} ساعت" : "کمتر از یک ساعت";
            view.textRemainingTime.Active = Board.ActivationType != "Always";
            view.textRemainingTime.Text = Board switch
            {
                { IsActive: true } => $"{left} تا پایان این دور",
                { FirstActivation: true } => $"{left} تا شروع",
                _ => $"این دور تمام شد؛ {left} تا دور بعد",
            };
        }
    }
}
