namespace Tarnwick.Services.Api;

/// <summary>Players judge what others are accused of. Nobody judges his own case, nor one twice.</summary>
sealed class Reviews(Desk desk, Conduct conduct, Features features)
{
    const int Votes = 3, Guilty = 0, Innocent = 1, NoOpinion = 2;
    const string Reviewing = "Limit Access Review Report", Again = "ReviewAgain", Accept = "Accept", Reject = "Reject";

    Store Store => desk.Store;
    ReviewData Rules => desk.Content.Reviews;

    int Today(Account me) => Store.First<int>($"SELECT count(*) FROM verdict WHERE reviewer = {me.Id} AND at >= {desk.Now.Date}");

    sealed record Case(long Id, long Accused, int Reason, string Role, int Seat, int Turn, string State, string Protest, long Verdict);

    public object Pull(Account me, Request form)
    {
        if (!features.IsOpen(me, "ReviewCase") || conduct.IsBarred(me.Id, Reviewing)) throw new Refusal(VellErrorCode.DontAllowToReviewReportCases);
        // Whoever has taken a case gets that one until he has said something.
        var taken = Taken(me);
        if (taken is null)
        {
            if (Today(me) >= Rules.CasesADay) throw new Refusal(VellErrorCode.HaveNotMoreReviewLeft);
            var id = Store.First<long?>($"""
                SELECT id FROM report WHERE state = 'PendingReview' AND clip <> '' AND accused <> {me.Id}
                AND id NOT IN (SELECT report FROM accuser WHERE account = {me.Id}) AND id NOT IN (SELECT report FROM verdict WHERE reviewer = {me.Id})
                ORDER BY id LIMIT 1
                """) ?? throw new Refusal(VellErrorCode.ThereIsNoMoreReportReview);
            Store.Run($"INSERT INTO verdict (report, reviewer, at) VALUES ({id}, {me.Id}, {desk.Now})");
            taken = Taken(me)!;
        }
        return new
        {
            report_pool = new
            {
                report_id = taken.Id, status = taken.State, protest_status = taken.Protest, report_reason_id = taken.Reason,
                report_reason_title = desk.Content.TitleOf(taken.Reason), data_id = taken.Id, reviewer_id = taken.Verdict, accused_role = taken.Role,
                accused_place_number = taken.Seat, turn = taken.Turn, storage_url = form.Link(Backend.ClipPath),
            },
        };
    }

    Case? Taken(Account me) => Store.First<Case>($"""
        SELECT report.id, accused, reason, role, seat, turn, state, protest, verdict.id FROM verdict JOIN report ON report.id = report
        WHERE reviewer = {me.Id} AND choice IS NULL AND state = 'PendingReview'
        """);

    public object? Judge(Account me, Request form)
    {
        var choice = form.Int("option");
        if (choice is < Guilty or > NoOpinion) throw new Refusal(VellErrorCode.InvalidRequest);
        if (Taken(me) is not { } taken || taken.Id != form.Int("report_id") || taken.Verdict != form.Int("reviewer_id"))
            throw new Refusal(VellErrorCode.AccessDenied);
        Store.Run($"UPDATE verdict SET choice = {choice} WHERE id = {taken.Verdict}");
        if (Store.First<int>($"SELECT count(*) FROM verdict WHERE report = {taken.Id} AND choice IS NOT NULL AND NOT is_old") >= Votes) Close(taken.Id);
        return null;
    }

    /// <summary>A case doesn't wait for its third vote for longer than a day.</summary>
    public void Settle()
    {
        foreach (var id in Store.All<long>($"""
            SELECT id FROM report WHERE state = 'PendingReview' AND opened_at < {desk.Now.AddDays(-1)}
            AND id IN (SELECT report FROM verdict WHERE choice IS NOT NULL AND NOT is_old)
            """)) Close(id);
    }

    /// <summary>Who isn't found guilty by most is innocent.</summary>
    void Close(long id)
    {
        var choices = Store.All<int>($"SELECT choice FROM verdict WHERE report = {id} AND choice IS NOT NULL AND NOT is_old");
        var isGuilty = choices.Count(static choice => choice == Guilty) > choices.Count(static choice => choice == Innocent);
        var (accused, reason, protest) = Store.First<(long, int, string)>($"SELECT accused, reason, protest FROM report WHERE id = {id}");
        Store.Run($"UPDATE verdict SET is_right = choice = {(isGuilty ? Guilty : Innocent)} WHERE report = {id} AND choice IS NOT NULL AND NOT is_old");
        var outcome = protest != Again ? protest : isGuilty ? Reject : Accept;
        Store.Run($"UPDATE report SET state = {(isGuilty ? Accept : Reject)}, protest = {outcome}, closed_at = {desk.Now} WHERE id = {id}");
        if (protest == Again)
        {
            if (!isGuilty) conduct.Pardon(accused, id);
        }
        else if (isGuilty) conduct.Punish(accused, reason, id);
    }

    public object Claim(Account me)
    {
        var right = Store.Run($"UPDATE verdict SET is_rewarded = 1 WHERE reviewer = {me.Id} AND is_right AND NOT is_rewarded");
        if (right > 0) desk.Book.Present(me.Id, "Review", new("0", right * Rules.Gold), $"review/{Guid.NewGuid():n}");
        return new { result = right > 0 };
    }

    int ProtestsLeft(Account me) => Math.Max(0, Rules.Protests - Store.First<int>($"""
        SELECT count(*) FROM claim WHERE account = {me.Id} AND what LIKE 'protest/%' AND at > {desk.Now.AddDays(-30)}
        """));

    public object Protest(Account me, Request form)
    {
        var id = form.Int("report_id");
        var isOpen = Store.First<int>($"SELECT count(*) FROM report WHERE id = {id} AND accused = {me.Id} AND state = {Accept} AND protest = 'None'") > 0;
        var result = !isOpen ? "Access Denied" : ProtestsLeft(me) == 0 ? "Havent Anymore" : "Registered";
        if (result == "Registered")
        {
            desk.Book.Claim(me.Id, $"protest/{id}");
            // Others are to judge it this time.
            Store.Run($"UPDATE verdict SET is_old = 1 WHERE report = {id}");
            Store.Run($"UPDATE report SET state = 'PendingReview', protest = {Again}, opened_at = {desk.Now} WHERE id = {id}");
        }
        return new { request_response = new { result } };
    }

    /// <summary>What was said, for whoever judges it or is accused of it. Phones know a refusal by its length.</summary>
    public Reply Clip(Account me, Request form)
    {
        var id = form.Int("data_id");
        var clip = Store.First<string>($"""
            SELECT clip FROM report WHERE id = {id} AND (accused = {me.Id} OR id IN (SELECT report FROM verdict WHERE reviewer = {me.Id} AND choice IS NULL))
            """);
        return clip is null ? new([0]) : File.Exists(clip) ? new(File.ReadAllBytes(clip), clip.EndsWith(".wav", StringComparison.Ordinal) ? "audio/wav" : "audio/ogg") : new([0, 0]);
    }

    public object Sync(Account me, Request form)
    {
        var filed = Store.All<(long Id, int Reason, string UniqueId, string Name, string Role, string State)>($"""
            SELECT report.id, reason, unique_id, name, role, state FROM report JOIN accuser ON report = report.id JOIN account ON account.id = accused
            WHERE accuser.account = {me.Id} ORDER BY report.id DESC LIMIT 100
            """);
        var judged = Store.All<(int? Right, int Rewarded)>($"SELECT is_right, is_rewarded FROM verdict WHERE reviewer = {me.Id} AND choice IS NOT NULL");
        var received = Store.All<(long Id, int Reason, string Role, string State, string Protest, DateTime OpenedAt, DateTime? ClosedAt)>($"""
            SELECT id, reason, role, state, protest, opened_at, closed_at FROM report
            WHERE accused = {me.Id} AND (state = {Accept} OR protest <> 'None') ORDER BY id DESC LIMIT 100
            """);
        return new
        {
            report_pool = new
            {
                public_data = new
                {
                    in_progress_report = filed.Count(static report => report.State == "PendingReview"),
                    accepts_report = filed.Count(static report => report.State == Accept), rejects_report = filed.Count(static report => report.State == Reject),
                    in_progress_case = judged.Count(static verdict => verdict.Right is null), accepts_case = judged.Count(static verdict => verdict.Right == 1),
                    rejects_case = judged.Count(static verdict => verdict.Right == 0),
                    gold_reward_claimed = judged.Count(static verdict => verdict.Rewarded == 1) * Rules.Gold, gem_reward_claimed = 0, energy_reward_claimed = 0,
                    current_reward = judged.Count(static verdict => verdict is { Right: 1, Rewarded: 0 }), current_review_count = Today(me),
                    max_review_count = Rules.CasesADay, review_reward_amount = Rules.Gold, review_reward_type = "Gold", protest_count = ProtestsLeft(me),
                    storage_url = form.Link(Backend.ClipPath),
                },
                private_data = filed.Select(static report => new
                {
                    id = report.Id, reason_id = report.Reason, unique_id = report.UniqueId, name = report.Name, role = report.Role, status = report.State,
                }),
                received_reports = received.Select((report, at) => new
                {
                    id = report.Id, reason_id = report.Reason, data_id = report.Id, role = report.Role, status = report.State, protest_status = report.Protest,
                    red_alert_number = received.Count - at, open_at = report.OpenedAt, close_at = report.ClosedAt ?? desk.Now,
                }),
            },
        };
    }
}
