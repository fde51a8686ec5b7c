namespace Tarnwick.Services.Api;

/// <summary>Letters to the house. It answers each after a while, and everybody reads only his own.</summary>
sealed class Support(Desk desk)
{
    const int LongestText = 2000, PatienceInSeconds = 20;
    const string Waiting = "منتظر جواب", Answered = "جواب آمد", Closed = "بسته شده";

    Store Store => desk.Store;

    public object Subjects(Request form) => form["key"] == desk.Content.SupportKey
        ? new
        {
            conv_detail = new
            {
                titles = desk.Content.Subjects.Select(static subject => new { id = subject.Id, type = "Text", title = subject.Title, response = (string?)null }),
            },
        }
        : throw new Refusal(VellErrorCode.AccessDenied);

    /// <summary>The first letter is answered by its subject, later ones as any other word.</summary>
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
            Write(id, known.Answer, isMine: false, due);
        }
    }

    void Write(long conversation, string text, bool isMine, DateTime at) =>
        Store.Run($"INSERT INTO ticket (conversation, text, mine, at) VALUES ({conversation}, {text}, {isMine}, {at})");

    static string Text(Request form) =>
        form["content_text"] is { Length: > 0 and <= LongestText } text ? text : throw new Refusal(VellErrorCode.InvalidRequest);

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
        var text = Text(form);
        Write(Store.Add($"INSERT INTO conversation (account, subject, opened_at) VALUES ({me.Id}, {subject}, {desk.Now})"), text, isMine: true, desk.Now);
        return null;
    }

    long Own(Account me, Request form, bool open = false) => Store.First<long?>($"""
        SELECT id FROM conversation WHERE id = {form.Int("conv_id")} AND account = {me.Id} AND ({!open} OR closed_at IS NULL)
        """) ?? throw new Refusal(VellErrorCode.AccessDenied);

    public object Read(Account me, Request form)
    {
        Answer(me);
        var id = Own(me, form);
        return new
        {
            tickets = Store.All<(long Id, string Text, bool Mine, DateTime At)>($"SELECT id, text, mine, at FROM ticket WHERE conversation = {id} ORDER BY id")
                .Select(ticket => new
                {
                    id = ticket.Id, conv_id = id, is_mine = ticket.Mine, content_text = ticket.Text, content_file = "", created_at = ticket.At,
                }),
        };
    }

    public object? Send(Account me, Request form)
    {
        Answer(me);
        Write(Own(me, form, open: true), Text(form), isMine: true, desk.Now);
        return null;
    }

    public object? Close(Account me, Request form)
    {
        Store.Run($"UPDATE conversation SET closed_at = {desk.Now} WHERE id = {Own(me, form, open: true)}");
        return Rate(me, form);
    }

    public object? Rate(Account me, Request form)
    {
        Store.Run($"UPDATE conversation SET stars = {Math.Clamp(form.Int("score"), 0, 5)} WHERE id = {Own(me, form)}");
        return null;
    }
}
