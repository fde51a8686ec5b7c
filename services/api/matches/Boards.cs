using System.Globalization;

namespace Tarnwick.Services.Api;

/// <summary>Leaderboards of the week, the season and all time. A season is a month of the players' calendar.</summary>
sealed class Boards(Desk desk)
{
    const int MostRows = 100;

    /// <summary>At the start of a week, the regulars get this fraction of their score, so that its board is never empty.</summary>
    const int RegularsShare = 8;

    static readonly PersianCalendar calendar = new();
    static readonly string[] places = ["نفر اول", "نفر دوم", "نفر سوم"];

    ApiStore Store => desk.Store;

    DateTime Week => desk.Now.Date.AddDays(-(((int)desk.Now.DayOfWeek + 1) % 7));
    DateTime Season => desk.Now.Date.AddDays(1 - calendar.GetDayOfMonth(desk.Now));
    DateTime NextSeason => calendar.AddMonths(Season, 1);

    /// <summary>Gives regulars accounts and a past score.</summary>
    public void SeatRegulars()
    {
        const int lowestScore = 20, highestScore = 1200;
        var (regulars, at) = (desk.Content.Regulars, 0);
        foreach (var (id, name) in regulars)
        {
            var score = lowestScore + (highestScore - lowestScore) * at++ / Math.Max(1, regulars.Count - 1);
            Store.Run($"""
                INSERT INTO account (unique_id, name, name_key, is_regular, gender, age, social_key, score, lifetime, random_play, visited_at,
                    created_at, last_login_at)
                VALUES ({"regular-" + id}, {name}, {DisplayNames.Key(name)}, 1, '', 40, '', {score}, {score}, {score / 10}, {desk.Now},
                    {desk.Now}, {desk.Now})
                ON CONFLICT DO NOTHING
                """);
        }
    }

    /// <summary>Ends the weeks and seasons that are over.</summary>
    public void Settle()
    {
        if (IsNew($"season/{Book.Day(Season)}")) BeginSeason();
        for (var week = Week.AddDays(-7); WasPlayedBefore(week.AddDays(7)) && IsNew($"week/{Book.Day(week)}"); week = week.AddDays(-7)) AwardWeek(week);
    }

    bool WasPlayedBefore(DateTime date) => Store.First<int>($"SELECT EXISTS (SELECT 1 FROM match WHERE ended_at < {date})") > 0;

    bool IsNew(string what) => Store.Run($"INSERT INTO settled (what) VALUES ({what}) ON CONFLICT DO NOTHING") > 0;

    /// <summary>Moves all players one medal down, except regulars and players with the lowest medal.</summary>
    void BeginSeason()
    {
        foreach (var (id, score) in Store.All<(long, int)>($"SELECT id, score FROM account WHERE NOT is_regular AND created_at < {Season}"))
        {
            var (medal, level, _) = desk.Content.LevelOf(score);
            var after = medal > 1 ? desk.Content.Levels.First(lower => lower.Medal == medal - 1 && lower.Level == level).Start : score;
            Store.Run($"INSERT INTO round (account, began_at, before, after) VALUES ({id}, {Season}, {score}, {after})");
            Store.Run($"UPDATE account SET score = {after} WHERE id = {id}");
        }
    }

    void AwardWeek(DateTime week)
    {
        foreach (var board in desk.Content.Boards.Where(static board => board.Kind == BoardKind.Week))
            foreach (var (row, gems) in OfWeek(week).Zip(board.Gems))
                if (!row.IsRegular) desk.Book.Present(row.Id, "Leaderboard", new("1", gems), $"board/{board.Id}/{Book.Day(week)}");
    }

    List<(long Id, string Name, bool IsRegular, int Score)> OfWeek(DateTime week) => Store.All<(long, string, bool, int)>($"""
        SELECT account.id, name, is_regular, is_regular * account.score / {RegularsShare} + coalesce(won, 0) AS total FROM account
        LEFT JOIN (SELECT account, sum(score) AS won FROM match_player JOIN match ON match.id = match
            WHERE ended_at >= {week} AND ended_at < {week.AddDays(7)} GROUP BY account) ON account = account.id
        WHERE total > 0 ORDER BY total DESC, account.id
        """);

    /// <summary>A player's points of this week; below 0 if he has lost more than he has won. The board lists only players with more than 0.</summary>
    int PointsOfWeek(Account me) =>
        Store.First<int>($"SELECT coalesce(sum(score), 0) FROM match_player JOIN match ON match.id = match WHERE account = {me.Id} AND ended_at >= {Week}");

    List<(long Id, string Name, bool IsRegular, int Score)> Rank(BoardKind kind) => kind switch
    {
        BoardKind.Week => OfWeek(Week),
        BoardKind.Season => Store.All<(long, string, bool, int)>($"SELECT id, name, is_regular, score FROM account ORDER BY score DESC, id"),
        _ => Store.All<(long, string, bool, int)>($"SELECT id, name, is_regular, lifetime FROM account ORDER BY lifetime DESC, id"),
    };

    public object List() => new
    {
        leaderboards = desk.Content.Boards.Select(board =>
        {
            var (type, end) = board.Kind switch
            {
                BoardKind.Week => ("Custom", Week.AddDays(7)),
                BoardKind.Season => ("RoundByRound", NextSeason),
                _ => ("Always", desk.Now),
            };
            return new
            {
                id = board.Id, name = board.Name, activation_type = type,
                activation_status = new { active = true, remaining_hours = (int)Math.Ceiling((end - desk.Now).TotalHours), first_activation = false },
                prizes = board.Gems.Select(static (gems, at) => new { rank = at + 1, label = places[at], prize_item_id = "1", prize_amount = gems }),
            };
        }),
    };

    public object Get(Account me, Request form)
    {
        var board = Array.Find(desk.Content.Boards, board => board.Id == form.Int("leaderboard_id")) ?? throw new Refusal(VellErrorCode.InvalidRequest);
        var rows = Rank(board.Kind);
        var faces = rows.Take(MostRows).Select(row => Store.First<(string Id, string Gender, string? Outfit)>($"""
            SELECT unique_id, gender, value FROM account LEFT JOIN custom_data ON account = id AND key = 'CharacterCustomJson' WHERE id = {row.Id}
            """));
        var own = rows.FindIndex(row => row.Id == me.Id);
        return new
        {
            leaderboard_info = new
            {
                leaderboard = rows.Zip(faces, static (row, face) => new
                {
                    display_name = row.Name, score = row.Score, unique_id = face.Id, gender = face.Gender, custom = face.Outfit ?? "",
                }),
                own = new { score = own < 0 ? PointsOfWeek(me) : rows[own].Score, rank = own < 0 ? rows.Count + 1 : own + 1 },
            },
        };
    }

    /// <summary>The player's result of the last season.</summary>
    public object LastRound(Account me)
    {
        var round = Store.First<(int Before, int After)?>($"SELECT before, after FROM round WHERE account = {me.Id} AND began_at = {Season}");
        var (before, after) = round ?? (me.Score, me.Score);
        var (from, to) = (desk.Content.LevelOf(before), desk.Content.LevelOf(after));
        return new
        {
            round_change_info = new
            {
                end_at = NextSeason, now = desk.Now, before_medal = from.Medal, before_medal_degree = from.Level, before_score = before, after_medal = to.Medal,
                after_medal_degree = to.Level, after_score = after, is_new_player = round is null,
            },
        };
    }
}
