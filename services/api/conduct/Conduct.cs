namespace Tarnwick.Services.Api;

/// <summary>Reports of players, and the penalties of those who are found guilty.</summary>
sealed class Conduct(Desk desk)
{
    const string Commitment = "commitment";
    const int Permanent = 0, MostLights = 3, MessagesKept = 5, MostLines = 2000;

    /// <summary>Lines of a report from the queue or a table. It doesn't say which one it is about, and their writer may have written on meanwhile.</summary>
    const int LinesKept = 30;

    /// <summary>Time in which players mean the same match, if they report somebody who has written nothing.</summary>
    static readonly TimeSpan sameMatch = TimeSpan.FromMinutes(10);

    /// <summary>The places outside of matches where players can be reported, as phones name them.</summary>
    static readonly string[] Places = ["Match_Result", "Lobby", "Social"];

    /// <summary>The last lines from the queue and from friends' tables, and who could read them. Only reported ones are stored.</summary>
    readonly Queue<(string Writer, string Text, IReadOnlyCollection<string> Readers)> lines = [];

    ApiStore Store => desk.Store;
    ConductData Rules => desk.Content.Conduct;

    public bool IsBarred(long account, string limit) =>
        Store.First<int>($"SELECT count(*) FROM penalty WHERE account = {account} AND job_name = {limit} AND until > {desk.Now}") > 0;

    public void Refuse(Account me, string limit)
    {
        if (IsBarred(me.Id, limit)) throw new Refusal(VellErrorCode.AccessLimited);
    }

    /// <summary>Older punishments neither light a lamp nor make the next one longer.</summary>
    DateTime Remembered => desk.Now.AddDays(-30);

    /// <summary>The player's warning lights: one for each punishment that is remembered.</summary>
    public int Lights(Account me) =>
        Math.Min(MostLights, Store.First<int>($"SELECT count(DISTINCT at) FROM penalty WHERE account = {me.Id} AND at > {Remembered}"));

    /// <summary>The penalty that a player would get, and its minutes: each time it is longer, until his warning lights are out. Null if the reason has none.</summary>
    public (Penalty Penalty, int Minutes)? PenaltyFor(long account, int reason)
    {
        if (Array.Find(Rules.Penalties, penalty => penalty.Reasons.Contains(reason)) is not { } penalty) return null;
        var before = Store.First<int>($"""
            SELECT count(DISTINCT at) FROM penalty WHERE account = {account} AND job_name = {penalty.Limits[0]} AND at > {Remembered}
            """);
        return (penalty, penalty.Minutes[Math.Min(before, penalty.Minutes.Length - 1)]);
    }

    /// <param name="report">Lets the punishment be taken back; null without one.</param>
    public void Punish(long account, int reason, long? report)
    {
        if (PenaltyFor(account, reason) is not var (penalty, minutes)) return;
        foreach (var limit in penalty.Limits)
        {
            // A penalty begins when the running one of the same name ends.
            var running = Running(account).Where(other => minutes > 0 && other.Name == limit);
            var begin = running.Select(static other => other.Until).Append(desk.Now).Max();
            Store.Run($"""
                INSERT INTO penalty (account, job_name, reason, report, at, until)
                VALUES ({account}, {limit}, {reason}, {report}, {desk.Now}, {begin.AddMinutes(minutes)})
                """);
        }
        Store.Run($"UPDATE account SET bp = max(0, bp - {Rules.PointsLost}) WHERE id = {account}");
    }

    /// <summary>Takes back the punishment for a report.</summary>
    public void Pardon(long account, long report)
    {
        foreach (var (limit, left) in RunningPenalties(account).Where(one => one.Limit.Report == report))
            foreach (var later in Running(account).Where(later => later.Name == limit.Name && later.Until > limit.Until))
                Store.Run($"UPDATE penalty SET until = {later.Until - left} WHERE id = {later.Id}");
        if (Store.Run($"DELETE FROM penalty WHERE account = {account} AND report = {report}") > 0)
            Store.Run($"UPDATE account SET bp = min(100, bp + {Rules.PointsLost}) WHERE id = {account}");
    }

    /// <summary>Opens a case for a report from a match. Judges get it, or the host if there is no recording.</summary>
    /// <param name="seats">Accounts by the ids that players had at the table.</param>
    public void Open(MatchReport report, IReadOnlyDictionary<string, long> seats, int place)
    {
        long[] accusers = [.. report.AccuserIds.Distinct().Where(seats.ContainsKey).Select(id => seats[id]).Where(id => ReportsLeft(id) > 0)];
        if (accusers.Length == 0 || !seats.TryGetValue(report.ReportedId, out var accused) || accusers.Contains(accused)) return;
        // A regular's recording holds no words that could be judged.
        var clip = desk.Find(accused).IsRegular ? "" : report.Clips.FirstOrDefault("");
        File(accused, report.ReasonId, clip, report.Role, place, report.Turn, "Match", "", accusers);
    }

    void File(long accused, int reason, string clip, CharacterNames role, int seat, int turn, string place, string said, params long[] accusers)
    {
        var id = Store.Add($"""
            INSERT INTO report (accused, reason, clip, role, seat, turn, state, opened_at, place, said, for_host)
            VALUES ({accused}, {reason}, {clip}, {role.ToString()}, {seat}, {turn}, {Reviews.Pending}, {desk.Now}, {place}, {said}, {clip.Length == 0})
            """);
        foreach (var accuser in accusers) Accuse(id, accuser);
    }

    void Accuse(long report, long accuser) => Store.Run($"INSERT INTO accuser (report, account, at) VALUES ({report}, {accuser}, {desk.Now})");

    int ReportsLeft(long account) =>
        Math.Max(0, Rules.ReportsADay - Store.First<int>($"SELECT count(*) FROM accuser WHERE account = {account} AND at >= {desk.Now.Date}"));

    public object Remaining(Account me) =>
        new { remaining_reports = new { solo_remaining_report = ReportsLeft(me.Id), ingame_remaining_report = ReportsLeft(me.Id) } };

    /// <summary>Reports a player outside of a match. Without a recording, the host decides, not the judges.</summary>
    /// <param name="tables">The open friends' tables.</param>
    public object? Report(Account me, Request form, IReadOnlyList<OpenLobby> tables)
    {
        var accused = desk.AccountAtTable(form["target_entity_public_id"]);
        var reason = form.Int("report_id");
        if (accused.Id == me.Id || form["target_entity_type"] != "Player" || desk.Content.TitleOf(reason).Length == 0)
            throw new Refusal(VellErrorCode.InvalidRequest);
        // A report about a message names it, as in "Social/12".
        var (place, message) = form["location"].Split('/') is [var chat, var number] ? (chat, number.ToInt()) : (form["location"], int.MaxValue);
        var said = place switch
        {
            "Match_Result" => "",
            "Social" => MessagesTo(me, accused.Id, message),
            _ when reason == (int)ReportId.اسم_نامناسب_ميز =>
                string.Join('\n', tables.Where(table => table.OwnerId == accused.UniqueId).Select(static table => table.Name)),
            _ => string.Join('\n', LinesTo(me, accused).TakeLast(LinesKept)),
        };
        // A repeated request means that the phone missed the first answer.
        if (Store.All<string>($"""
            SELECT said FROM accuser JOIN report ON report.id = report
            WHERE account = {me.Id} AND accused = {accused.Id} AND reason = {reason} AND at > {desk.Now.AddMinutes(-1)}
            """).Exists(told => message == int.MaxValue || Newest(told) == Newest(said))) return null;
        if (ReportsLeft(me.Id) == 0) throw new Refusal(VellErrorCode.AccessLimited);
        if (!Places.Contains(place)) place = "Unknown";
        // The host decides once about what several players report: each further penalty is longer. Words that he can't read there are another report.
        var (waiting, _) = Store.All<(long, string Said)>($"""
            SELECT id, said FROM report WHERE for_host AND state = {Reviews.Pending} AND accused = {accused.Id} AND reason = {reason} AND place = {place}
            AND (said <> '' OR opened_at > {desk.Now - sameMatch}) AND id NOT IN (SELECT report FROM accuser WHERE account = {me.Id})
            """).Find(report => message < int.MaxValue ? Newest(report.Said) == Newest(said) : report.Said == said);
        if (waiting > 0) Accuse(waiting, me.Id);
        else File(accused.Id, reason, "", CharacterNames.Unknown, 0, 0, place, said, me.Id);
        return null;
    }

    /// <summary>The last of the lines that a report contains: the reported message, if there is one.</summary>
    static string Newest(string said) => said[(said.LastIndexOf('\n') + 1)..];

    IEnumerable<string> LinesTo(Account me, Account accused) =>
        lines.Where(line => line.Writer == accused.UniqueId && line.Readers.Contains(me.UniqueId)).Select(static line => line.Text);

    /// <summary>Remembers a line from the queue or a friends' table.</summary>
    public void Remember(string writer, string text, IReadOnlyCollection<string> readers)
    {
        if (lines.Count == MostLines) lines.Dequeue();
        lines.Enqueue((writer, text, readers));
    }

    /// <summary>
    /// The reported message, after the accused player's last ones before it that the reporter could read. They are copied, because he may delete them.
    /// </summary>
    string MessagesTo(Account me, long accused, int reported) => string.Join('\n', Store.All<string>($"""
        SELECT text FROM message WHERE sender = {accused} AND model = {ChannelMessage.Plain} AND id <= {reported}
            AND (channel = {Chats.Between(me.UniqueId, desk.Find(accused).UniqueId)} OR channel IN (
                SELECT kind || social_group FROM membership, (SELECT '1.' AS kind UNION SELECT '3.')
                WHERE account = {me.Id} AND state <= {EnumGroupStat.Member}))
        ORDER BY id DESC LIMIT {MessagesKept}
        """).AsEnumerable().Reverse());

    sealed record Limit(long Id, string Name, int Reason, long? Report, DateTime At, DateTime Until);

    List<Limit> Running(long account) => Store.All<Limit>($"""
        SELECT id, job_name, reason, report, at, until FROM penalty WHERE account = {account} AND until > {desk.Now} ORDER BY until, id
        """);

    /// <summary>Running penalties with the time left. Those of the same name are served one after another.</summary>
    IEnumerable<(Limit Limit, TimeSpan Left)> RunningPenalties(long account)
    {
        var ends = new Dictionary<string, DateTime>();
        foreach (var limit in Running(account))
        {
            yield return (limit, limit.Until - ends.GetValueOrDefault(limit.Name, desk.Now));
            ends[limit.Name] = limit.Until;
        }
    }

    public object Limits(Account me)
    {
        var served = RunningPenalties(me.Id).ToArray();
        // After his first offence the player must promise to follow the rules.
        var first = Store.First<Limit>($"SELECT id, job_name, reason, report, at, until FROM penalty WHERE account = {me.Id} ORDER BY id LIMIT 1");
        return new
        {
            entity_report_data = new
            {
                limits = served.Select(one => new
                {
                    report_job_id = one.Limit.Id, report_id = one.Limit.Report ?? -1, reason_id = one.Limit.Reason,
                    reason_name = desk.Content.TitleOf(one.Limit.Reason), job_id = Permanent, job_name = one.Limit.Name, impact_type = "Temporary",
                    status = "IsActive",
                    remaining_minutes = (int)Math.Ceiling(one.Left.TotalMinutes), now = desk.Now, expire_at = one.Limit.Until,
                }),
                entity_commitment_data = new
                {
                    first_violation_case_id = first?.Report ?? -1, first_violation_reason = first is null ? "-1" : desk.Content.TitleOf(first.Reason),
                    commitment_status = desk.Book.HasClaimed(me.Id, Commitment) ? "Committed" : "Unknown",
                    limits_check_list = string.Join(',', served.Select(static one => one.Limit.Name).Append(first?.Name ?? "").Distinct()),
                },
            },
        };
    }

    public object? Commit(Account me)
    {
        desk.Book.Claim(me.Id, Commitment);
        return null;
    }

    public object Reports(Account me) => new
    {
        reports = RunningPenalties(me.Id).GroupBy(static one => (one.Limit.At, one.Limit.Reason, one.Limit.Report)).Select(report => new
        {
            report_id = report.Key.Report ?? -1, report_case_id = report.Key.Report ?? -1, report_reason_id = report.Key.Reason, now_time = desk.Now,
            limits = report.Select(one => new
            {
                limit_detail = new { id = one.Limit.Id, name = one.Limit.Name, limit_type = "Temporary", status = "IsActive" },
                conditions = (object[])
                [
                    // Phones add whole hours to this date, and then add up what is left of all penalties with the same name.
                    new
                    {
                        id = 1, name = "Time", current_value = 0, target_value = Hours(one.Left),
                        created_at = (desk.Now + one.Left).AddHours(-Hours(one.Left)),
                    },
                ],
            }),
        }),
    };

    static int Hours(TimeSpan left) => (int)Math.Ceiling(left.TotalHours);
}
