namespace Tarnwick.Scenes;

// The player's results, and the leaderboards.
public sealed partial class LobbyScene
{
    void BindRecords()
    {
        var boards = new BoardsWindow();
        var leaders = new MasterWorkerLeaderBoardHud(boards);
        Open(boards, () => leaders.OpenLeaderBoard().Detach(leaders), homeButtons, "رندها", "icons/trophy");
        var matches = new HistoryWindow();
        var history = new MasterWorkerMatchHistoryHyBirdHud(matches);
        Open(matches, history.ShowMatchHistory, meButtons, "بازی‌های من", "icons/clock");
        var friends = new ReferralWindow();
        var referrals = new MasterWorkerReferralManagerHud(friends);
        Open(friends, referrals.Show, meButtons, "مهمان بیاور", "icons/gift");
        var season = new RoundStartView();
        windows.Add(season);
        huds.AddRange([new Match.Client.MasterWorkerScoreHud(), leaders, history, referrals, new MasterWorkerRoundManager(season)]);
    }

    void BindAchievements()
    {
        var window = new AchievementsWindow();
        var achievements = new MasterWorkerAchievementsHud(window);
        Open(window, achievements.ShowView, meButtons, "افتخارها", "icons/star");
        var button = meButtons[^1];
        achievements.hint = count => SetWaiting(button, count);
        huds.Add(achievements);
    }

    void BindRenames(MasterWorkerPlayerProfileHud profile, Button buttonRename)
    {
        var sheet = new RenameSheet();
        windows.Add(sheet);
        var renames = new MasterWorkerRenames(profile, sheet);
        buttonRename.Pressed = renames.Ask;
        huds.Add(renames);
    }
}
