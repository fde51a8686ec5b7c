namespace Tarnwick.Services.Api;

/// <summary>
/// Cases in which players judge reported players by recordings. Nobody judges his own case or the same one twice, and nobody learns whose it is. Each case is
/// closed in time, even without judges.
/// </summary>
sealed class Reviews(Desk desk, Conduct conduct, Features features)
{
    const int VotesNeeded = 3, Guilty = 0, Innocent = 1, NoOpinion = 2;

    /// <summary>Days that a case waits for further votes, for its first vote, and for the host.</summary>
    const int DaysToVote = 1, DaysToBegin = 7, DaysForHost = 30;

    /// <summary>Days after the verdict in which the accused can hear the recording and protest.</summary>
    const int DaysToProtest = 30;

    /// <summary>Days after which a match's logs and its recordings without a case are deleted.</summary>
    const int DaysToFile = 40;

    DateTime lastTidied;

    /// <summary>States of a case.</summary>
    public const string Pending = "PendingReview", Accept = "Accept", Reject = "Reject";

    /// <summary>State of a protest while its case is judged again.</summary>
    const string Again = "ReviewAgain";

    ApiStore Store => desk.Store;
    ReviewData Rules => desk.Content.Reviews;

    int Today(Account me) => Store.First<int>($"SELECT count(*) FROM verdict WHERE reviewer = {me.Id} AND at >= {desk.Now.Date}");

    sealed record Case(long Id, long Accused, int Reason, string Role, int Seat, int Turn, string State, string Protest, long Verdict);

    public object Pull(Account me, Request form)
    {
        if (!features.IsOpen(me, FeatureName.REVIEW_CASE) || conduct.IsBarred(me.Id, ReportJobName.LIMIT_ACCESS_REVIEW_REPORT))
            throw new Refusal(VellErrorCode.DontAllowToReviewReportCases);
        // A judge keeps his case until he has voted.
        var taken = CurrentCase(me);
        if (taken is null)
        {
            if (Today(me) >= Rules.CasesADay) throw new Refusal(VellErrorCode.HaveNotMoreReviewLeft);
            var id = Store.First<long?>($"""
                SELECT id FROM report WHERE state = {Pending} AND NOT for_host AND accused <> {me.Id}
                AND id NOT IN (SELECT report FROM accuser WHERE account = {me.Id}) AND id NOT IN (SELECT report FROM verdict WHERE reviewer = {me.Id})
                ORDER BY id LIMIT 1
                """) ?? throw new Refusal(VellErrorCode.ThereIsNoMoreReportReview);
            Store.Run($"INSERT INTO verdict (report, reviewer, at) VALUES ({id}, {me.Id}, {desk.Now})");
            taken = CurrentCase(me)!;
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

    Case? CurrentCase(Account me) => Store.First<Case>($"""
        SELECT report.id, accused, reason, role, seat, turn, state, protest, verdict.id AS verdict FROM verdict JOIN report ON report.id = report
        WHERE reviewer = {me.Id} AND choice IS NULL AND NOT is_old AND state = {Pending} AND NOT for_host
        """);

    public object? Judge(Account me, Request form)
    {
        var choice = form.Int("option");
        if (choice is < Guilty or > NoOpinion) throw new Refusal(VellErrorCode.InvalidRequest);
        if (CurrentCase(me) is not { } taken || taken.Id != form.Int("report_id") || taken.Verdict != form.Int("reviewer_id"))
            throw new Refusal(VellErrorCode.AccessDenied);
        Store.Run($"UPDATE verdict SET choice = {choice} WHERE id = {taken.Verdict}");
        if (OpinionsOn(taken.Id).Count >= VotesNeeded) Close(taken.Id);
        return null;
    }

    /// <summary>Votes on a case, without those of "no opinion".</summary>
    List<int> OpinionsOn(long id) => Store.All<int>($"SELECT choice FROM verdict WHERE report = {id} AND choice < {NoOpinion} AND NOT is_old");

    /// <summary>Closes cases that have waited long enough, and deletes recordings that nobody may hear any more.</summary>
    public void Settle()
    {
        // If its recording is lost, a case goes from the judges to the host.
        foreach (var (id, clip) in Store.All<(long, string)>($"SELECT id, clip FROM report WHERE state = {Pending} AND clip <> ''"))
            if (!File.Exists(clip)) Store.Run($"UPDATE report SET for_host = 1, clip = '' WHERE id = {id}");
        foreach (var id in Store.All<long>($"""
            SELECT id FROM report WHERE state = {Pending} AND (NOT for_host AND opened_at < {desk.Now.AddDays(-DaysToBegin)}
            OR opened_at < {desk.Now.AddDays(-DaysForHost)}
            OR opened_at < {desk.Now.AddDays(-DaysToVote)} AND id IN (SELECT report FROM verdict WHERE choice < {NoOpinion} AND NOT is_old))
            """)) Close(id);
        foreach (var (id, clip) in Store.All<(long, string)>($"""
            SELECT id, clip FROM report WHERE clip <> '' AND (state = {Reject} OR state = {Accept} AND closed_at < {desk.Now.AddDays(-DaysToProtest)})
            """))
        {
            // Another case may be about the same speech. The whole folder may be missing.
            if (Store.First<int>($"SELECT count(*) FROM report WHERE clip = {clip} AND id <> {id}") == 0 && File.Exists(clip)) File.Delete(clip);
            Store.Run($"UPDATE report SET clip = '' WHERE id = {id}");
        }
        Tidy();
    }

    /// <summary>Folders in which matches leave recordings and logs.</summary>
    public string[] MatchFolders { private get; set; } = [];

    /// <summary>Finds recordings again after the host has moved his data to another folder or machine.</summary>
    public void FindMoved()
    {
        foreach (var (id, clip) in Store.All<(long, string)>($"SELECT id, clip FROM report WHERE clip <> ''"))
            if (!File.Exists(clip) && clip.Split('/', '\\') is [.., var match, var name]
                && MatchFolders.Select(folder => Path.Combine(folder, match, name)).FirstOrDefault(File.Exists) is { } moved)
                Store.Run($"UPDATE report SET clip = {moved} WHERE id = {id}");
    }

    /// <summary>Once a day, deletes old files of matches, except recordings that a case needs.</summary>
    public void Tidy()
    {
        if (desk.Now - lastTidied < TimeSpan.FromDays(1)) return;
        lastTidied = desk.Now;
        // A match server may have separated the folders by other signs.
        var needed = Store.All<string>($"SELECT clip FROM report WHERE clip <> ''").Select(Path.GetFullPath).ToHashSet();
        foreach (var folder in MatchFolders.Where(Directory.Exists))
            foreach (var entry in new DirectoryInfo(folder).GetFileSystemInfos("*", SearchOption.AllDirectories))
            {
                if (needed.Contains(entry.FullName) || entry.LastWriteTime > Clock.Date.AddDays(entry is FileInfo ? -DaysToFile : -1)) continue;
                // Fails for folders that aren't empty, and for files that are in use. They are tried again the next day.
                try { entry.Delete(); }
                catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
            }
    }

    /// <summary>Closes a case. The verdict is guilty only with a majority.</summary>
    void Close(long id)
    {
        var choices = OpinionsOn(id);
        // Judges who hadn't voted are free for another case.
        Store.Run($"DELETE FROM verdict WHERE report = {id} AND choice IS NULL");
        if (choices.Count == 0 && Store.First<string>($"SELECT protest FROM report WHERE id = {id}") == Again) Return(id);
        else Decide(id, choices.Count(static choice => choice == Guilty) > choices.Count(static choice => choice == Innocent));
    }

    /// <summary>Ends a protest on which nobody voted: the first verdict stands, and the accused may protest again.</summary>
    void Return(long id)
    {
        Store.Run($"DELETE FROM claim WHERE what = {$"protest/{id}"}");
        Store.Run($"UPDATE report SET state = {Accept}, protest = 'None' WHERE id = {id}");
    }

    void Decide(long id, bool isGuilty)
    {
        var (accused, reason, protest) = Store.First<(long, int, string)>($"SELECT accused, reason, protest FROM report WHERE id = {id}");
        Store.Run($"""
            UPDATE verdict SET is_right = choice = {(isGuilty ? Guilty : Innocent)} WHERE report = {id} AND choice < {NoOpinion} AND NOT is_old
            """);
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

    /// <summary>Whether the player's protest is being judged.</summary>
    bool IsProtested(Account me, long id) => Store.First<int>($"""
        SELECT count(*) FROM report WHERE id = {id} AND accused = {me.Id} AND state = {Pending} AND protest = {Again}
        """) > 0;

    public object Protest(Account me, Request form)
    {
        var id = form.Int("report_id");
        var isOpen = Store.First<int>($"""
            SELECT count(*) FROM report WHERE id = {id} AND accused = {me.Id} AND state = {Accept} AND protest = 'None' AND clip <> ''
            """) > 0;
        var result =
            IsProtested(me, id) ? "Registered"
            : !isOpen ? "Access Denied"
            : ProtestsLeft(me) == 0 ? "Havent Anymore"
            : "Registered";
        if (isOpen && result == "Registered")
        {
            desk.Book.Claim(me.Id, $"protest/{id}");
            // A protest is judged by other players.
            Store.Run($"UPDATE verdict SET is_old = 1 WHERE report = {id}");
            Store.Run($"UPDATE report SET state = {Pending}, protest = {Again}, opened_at = {desk.Now} WHERE id = {id}");
        }
        return new { request_response = new { result } };
    }

    /// <summary>
    /// The recording, for the case's judge, and for the accused once he was found guilty; before, he doesn't know of the report. Phones recognise a refusal by
    /// the reply's length.
    /// </summary>
    public Reply Clip(Account me, Request form)
    {
        var id = form.Int("data_id");
        var clip = Store.First<string>($"""
            SELECT clip FROM report WHERE id = {id} AND (accused = {me.Id} AND (state = {Accept} OR protest <> 'None')
            OR state = {Pending} AND id IN (SELECT report FROM verdict WHERE reviewer = {me.Id} AND choice IS NULL AND NOT is_old))
            """);
        return clip is null ? new([0])
            : File.Exists(clip) ? new(File.ReadAllBytes(clip), clip.EndsWith(".wav", StringComparison.Ordinal) ? "audio/wav" : "audio/ogg") : new([0, 0]);
    }

    sealed record Upheld(long Id, int Reason, string Clip, string Role, string State, string Protest, DateTime OpenedAt, DateTime? ClosedAt);

    public object Sync(Account me, Request form)
    {
        var filed = Store.All<(long Id, int Reason, string UniqueId, string Name, string Role, string State)>($"""
            SELECT report.id, reason, unique_id, name, role, state FROM report JOIN accuser ON report = report.id JOIN account ON account.id = accused
            WHERE accuser.account = {me.Id} ORDER BY report.id DESC LIMIT 100
            """);
        var judged = Store.All<(int? Right, int Rewarded)>($"SELECT is_right, is_rewarded FROM verdict WHERE reviewer = {me.Id} AND choice < {NoOpinion}");
        var received = Store.All<Upheld>($"""
            SELECT id, reason, clip, role, state, protest, opened_at, closed_at FROM report
            WHERE accused = {me.Id} AND (state = {Accept} OR protest <> 'None') ORDER BY id DESC LIMIT 100
            """);
        return new
        {
            report_pool = new
            {
                public_data = new
                {
                    in_progress_report = filed.Count(static report => report.State == Pending),
                    accepts_report = filed.Count(static report => report.State == Accept),
                    rejects_report = filed.Count(static report => report.State == Reject),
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
                    id = report.Id, reason_id = report.Reason, data_id = report.Clip.Length > 0 ? $"{report.Id}" : "", role = report.Role,
                    status = report.State, protest_status = report.Protest,
                    red_alert_number = received.Count - at, open_at = report.OpenedAt, close_at = report.ClosedAt ?? desk.Now,
                }),
            },
        };
    }

    // A report without a recording, which the host decides.

    /// <param name="Place">Where it happened, as phones call it.</param>
    /// <param name="Said">What the accused player wrote there, line by line, or his table's name.</param>
    /// <param name="Punished">1 if he was punished for it, 0 if he was only warned, null if neither.</param>
    public sealed record Complaint(
        long Id, string Accused, string Code, string Accusers, int Reason, string Place, string Said, DateTime At, string State, long Account, int? Punished);

    /// <summary>The newest reports, those that wait first.</summary>
    public List<Complaint> Complaints(int most) => Store.All<Complaint>($"""
        SELECT report.id, name, unique_id, (SELECT group_concat(name, '، ') FROM accuser JOIN account ON account.id = account WHERE report = report.id),
        reason, place, said, opened_at, state, accused AS account, (SELECT max(until > at) FROM penalty WHERE report = report.id) AS punished
        FROM report JOIN account ON account.id = accused WHERE for_host
        ORDER BY state = {Pending} DESC, report.id DESC LIMIT {most}
        """);

    /// <summary>The penalty that a complaint would lead to, and its minutes; null without one.</summary>
    public (Penalty Penalty, int Minutes)? PenaltyFor(Complaint complaint) => conduct.PenaltyFor(complaint.Account, complaint.Reason);

    /// <summary>Decides a report. A player found guilty can still be pardoned later.</summary>
    public void Rule(long id, bool isGuilty)
    {
        var state = Store.First<string>($"SELECT state FROM report WHERE id = {id} AND for_host");
        if (state == Pending) Decide(id, isGuilty);
        else if (state == Accept && !isGuilty)
        {
            conduct.Pardon(Store.First<long>($"SELECT accused FROM report WHERE id = {id}"), id);
            Store.Run($"UPDATE report SET state = {Reject} WHERE id = {id}");
        }
    }
}
