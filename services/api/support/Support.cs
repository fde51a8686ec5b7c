namespace Tarnwick.Services.Api;

/// <summary>
/// Players' letters to the host. Some are answered automatically at once; the host reads them all, and can answer himself. Players read only their own.
/// </summary>
sealed class Support(Desk desk)
{
    const int LongestText = 2000, PatienceInSeconds = 20, LongestEnding = 8, DaysKept = 90;
    const string Waiting = "منتظر جواب", Answered = "جواب آمد", Closed = "بسته شده";

    readonly Allowance<long> letters = new(atOnce: 20, TimeSpan.FromMinutes(10), desk.Time), files = new(atOnce: 5, TimeSpan.FromHours(1), desk.Time);

    /// <summary>
    /// Limits for each IP address: accounts cost nothing, and with many of them a stranger could hide friends' letters from the host, and fill his disk.
    /// </summary>
    readonly Allowance<string> lettersFrom = new(atOnce: 50, TimeSpan.FromMinutes(10), desk.Time),
        filesFrom = new(atOnce: 20, TimeSpan.FromMinutes(15), desk.Time);

    ApiStore Store => desk.Store;

    public object Subjects(Request form) => form["key"] == desk.Content.SupportKey
        ? new
        {
            conv_detail = new
            {
                titles = desk.Content.Subjects.Select(static subject =>
                    new { id = subject.Id, type = "Text", title = subject.Title, response = (string?)null }),
            },
        }
        : throw new Refusal(VellErrorCode.AccessDenied);

    /// <summary>
    /// Answers automatically: the first letter by its subject, later ones in general words. Never twice the same, and not after a person has answered.
    /// </summary>
    void Answer(Account me)
    {
        foreach (var (id, subject, at, letters) in Store.All<(long, int, DateTime, int)>($"""
            SELECT conversation.id, subject, max(at), count(*) FROM conversation JOIN ticket ON conversation = conversation.id
            WHERE account = {me.Id} AND closed_at IS NULL GROUP BY conversation.id HAVING (SELECT mine FROM ticket WHERE conversation = conversation.id ORDER BY id DESC LIMIT 1)
            """))
        {
            var due = at.AddSeconds(PatienceInSeconds);
            if (due > desk.Now) continue;
            var known = Array.Find(desk.Content.Subjects, known => known.Id == subject && letters == 1) ?? desk.Content.Subjects[^1];
            if (Store.First<int>($"SELECT count(*) FROM ticket WHERE conversation = {id} AND (by_host OR NOT mine AND text = {known.Answer})") == 0)
                Write(id, known.Answer, isMine: false, due);
        }
    }

    long Write(long conversation, string text, bool isMine, DateTime at, bool byHost = false) =>
        Store.Add($"INSERT INTO ticket (conversation, text, mine, at, by_host) VALUES ({conversation}, {text}, {isMine}, {at}, {byHost})");

    static string Text(Request form) =>
        form["content_text"] is { Length: <= LongestText } text && !string.IsNullOrWhiteSpace(text) ? text : throw new Refusal(VellErrorCode.InvalidRequest);

    /// <summary>Keeps a letter with its attachment.</summary>
    void Take(Account me, long conversation, Request form)
    {
        letters.Take(me.Id);
        if (!form.IsFromHere) lettersFrom.Take(form.From);
        var letter = Write(conversation, Text(form), isMine: true, desk.Now);
        if (form.File is not { Body.Length: > 0 } file) return;
        if (file.Body.Length > TextRules.LargestFile) throw new Refusal(VellErrorCode.InvalidRequest);
        files.Take(me.Id);
        if (!form.IsFromHere) filesFrom.Take(form.From);
        var ending = string.Concat(Path.GetExtension(file.Name).Where(char.IsAsciiLetterOrDigit).Take(LongestEnding)).ToLowerInvariant();
        Store.Run($"INSERT INTO attachment (ticket, ending, body) VALUES ({letter}, {ending}, {file.Body})");
    }

    public object List(Account me)
    {
        Answer(me);
        return new
        {
            convs = Store.All<(long Id, int Subject, int Stars, DateTime OpenedAt, DateTime? ClosedAt, DateTime LastAt, bool Mine)>($"""
                SELECT conversation.id, subject, stars, opened_at, closed_at, at, mine FROM conversation JOIN ticket ON ticket.id =
                (SELECT max(id) FROM ticket WHERE conversation = conversation.id) WHERE account = {me.Id} ORDER BY conversation.id DESC
                """).Select(static conversation => new
            {
                id = conversation.Id, title_id = conversation.Subject,
                status = conversation.ClosedAt is not null ? Closed : conversation.Mine ? Waiting : Answered, user_score = conversation.Stars,
                open_at = conversation.OpenedAt, last_ticket_sent_at = conversation.LastAt, closed_at = (object?)conversation.ClosedAt ?? "", open_by = "User",
            }),
        };
    }

    public object? Start(Account me, Request form)
    {
        var subject = form.Int("title_id");
        if (!Array.Exists(desk.Content.Subjects, known => known.Id == subject)) throw new Refusal(VellErrorCode.InvalidRequest);
        Take(me, Store.Add($"INSERT INTO conversation (account, subject, opened_at) VALUES ({me.Id}, {subject}, {desk.Now})"), form);
        return null;
    }

    long OwnConversation(Account me, Request form, bool open = false) => Store.First<long?>($"""
        SELECT id FROM conversation WHERE id = {form.Int("conv_id")} AND account = {me.Id} AND ({!open} OR closed_at IS NULL)
        """) ?? throw new Refusal(VellErrorCode.AccessDenied);

    public object Read(Account me, Request form)
    {
        Answer(me);
        var id = OwnConversation(me, form);
        return new
        {
            tickets = LettersOf(id).Select(ticket => new
            {
                id = ticket.Id, conv_id = id, is_mine = ticket.Mine, content_text = ticket.Text, content_file = ticket.Ending is null ? "" : $"{ticket.Id}",
                created_at = ticket.At,
            }),
        };
    }

    public object? Send(Account me, Request form)
    {
        Answer(me);
        Take(me, OwnConversation(me, form, open: true), form);
        return null;
    }

    public object? Close(Account me, Request form)
    {
        Store.Run($"UPDATE conversation SET closed_at = coalesce(closed_at, {desk.Now}) WHERE id = {OwnConversation(me, form)}");
        return Rate(me, form);
    }

    public object? Rate(Account me, Request form)
    {
        Store.Run($"UPDATE conversation SET stars = {Math.Clamp(form.Int("score"), 0, 5)} WHERE id = {OwnConversation(me, form)}");
        return null;
    }

    /// <summary>A file that the player has sent.</summary>
    public object File(Account me, Request form) => Store.First<(string Ending, byte[] Body)?>($"""
        SELECT ending, body FROM attachment JOIN ticket ON ticket.id = ticket JOIN conversation ON conversation.id = conversation
        WHERE ticket = {form.Int("data_id")} AND account = {me.Id}
        """) is { } file
            ? new { file_info = new { type = "File", format = file.Ending, file = Convert.ToBase64String(file.Body) } }
            : throw new Refusal(VellErrorCode.FileNotExist);

    /// <summary>Deletes old attachments.</summary>
    public void Settle() => Store.Run($"""
        DELETE FROM attachment WHERE ticket IN (SELECT ticket.id FROM ticket JOIN conversation ON conversation.id = conversation
        WHERE closed_at < {desk.Now.AddDays(-DaysKept)} OR at < {desk.Now.AddDays(-4 * DaysKept)})
        """);

    // A conversation as the host sees it.

    /// <param name="IsWaiting">Whether no person has answered the last letter yet.</param>
    public sealed record Correspondence(long Id, string Player, string Code, int Subject, int Stars, DateTime? ClosedAt, DateTime LastAt, bool IsWaiting);

    public sealed record Letter(long Id, string Text, bool Mine, bool ByHost, DateTime At, string? Ending);

    /// <summary>The newest conversations, those that wait first.</summary>
    public List<Correspondence> All(int most, long only = 0) => Store.All<Correspondence>($"""
        SELECT conversation.id, name, unique_id, subject, stars, closed_at, max(at), closed_at IS NULL AND
        ifnull(max(CASE WHEN mine THEN ticket.id END), 0) > ifnull(max(CASE WHEN by_host THEN ticket.id END), 0) AS waits
        FROM conversation JOIN ticket ON conversation = conversation.id JOIN account ON account.id = account
        WHERE {only} IN (0, conversation.id) GROUP BY conversation.id ORDER BY waits DESC, max(ticket.id) DESC LIMIT {most}
        """);

    /// <summary>Gives the letter's writer an item, once.</summary>
    public void Give(Correspondence letter, string item) =>
        desk.Book.Present(Store.First<long>($"SELECT id FROM account WHERE unique_id = {letter.Code}"), "House", new(item), $"house/{item}");

    public bool HasGiven(Correspondence letter, string item) => Store.First<int>($"""
        SELECT count(*) FROM gift JOIN account ON account.id = account WHERE unique_id = {letter.Code} AND why = {$"house/{item}"}
        """) > 0;

    public Correspondence? Find(long id) => All(1, id).FirstOrDefault();

    public List<Letter> LettersOf(long id) => Store.All<Letter>($"""
        SELECT ticket.id, text, mine, by_host, at, ending FROM ticket LEFT JOIN attachment ON ticket = ticket.id WHERE conversation = {id} ORDER BY ticket.id
        """);

    public (string Ending, byte[] Body)? FileOf(long letter) =>
        Store.First<(string, byte[])?>($"SELECT ending, body FROM attachment WHERE ticket = {letter}");

    /// <summary>Answers a letter; false if its writer has closed the conversation.</summary>
    public bool Reply(long id, string text)
    {
        if (string.IsNullOrWhiteSpace(text) || Store.First<int>($"SELECT count(*) FROM conversation WHERE id = {id} AND closed_at IS NULL") == 0) return false;
        Write(id, text.Trim(), isMine: false, desk.Now, byHost: true);
        return true;
    }
}
