using System.Security.Cryptography;
using System.Text;

namespace Tarnwick.Services.Api;

/// <summary>
/// The host's pages: letters, reports that no player can judge, and phones' errors. A key lets him in once; then his browser keeps a cookie. Other sites can
/// neither read these pages nor submit their forms.
/// </summary>
sealed class HostPages(Desk desk, Support support, Reviews reviews, Troubles troubles)
{
    public const string Root = "host/", Pass = "host_pass";
    const int MostListed = 200;

    const string Style = """
        body { background: #14172b; color: #f5ebdd; font: 1.05em/1.7 sans-serif; max-width: 46em; margin: 0 auto; padding: 1em }
        a { color: #4ccaba } nav { display: flex; gap: 1.5em; padding: .6em 0 1em; border-bottom: 1px solid #3a4070 }
        article { background: #1e2344; border-radius: 1em; padding: .8em 1.2em; margin: .8em 0 } article.own { background: #17656c }
        small { color: #b9b2c4 } p, pre { white-space: pre-wrap; overflow-wrap: anywhere; margin: .3em 0 } pre { direction: ltr; text-align: left; font-size: .8em; max-height: 20em; overflow: auto }
        form { display: inline } button, input, textarea { font: inherit; margin: .3em 0; padding: .5em 1.2em; border: 0; border-radius: .8em }
        textarea { display: block; box-sizing: border-box; width: 100%; height: 8em } button { background: #f2a541; color: #14172b } button.quiet { background: #3a4070; color: #f5ebdd }
        /* After a double click, the next player's button may lie where the last one was. */
        button { animation: rest .6s } @keyframes rest { from, to { pointer-events: none } }
        """;

    static readonly (string, string)[] closed =
    [
        // Scripts in players' texts don't run, nothing is loaded from elsewhere, and no other site can show these pages in a frame.
        ("Content-Security-Policy",
            "default-src 'none'; style-src 'unsafe-inline'; img-src 'self'; form-action 'self'; base-uri 'none'; frame-ancestors 'none'"),
        ("Referrer-Policy", "no-referrer"), ("X-Content-Type-Options", "nosniff"), ("Cache-Control", "no-store"),
    ];

    /// <summary>Limits the guesses of the key from each IP address.</summary>
    readonly Allowance<string> tries = new(atOnce: 20, TimeSpan.FromMinutes(1), desk.Time);

    /// <summary>Key that the host's address contains. Without one nobody is let in.</summary>
    public string Key { private get; set; } = "";

    /// <summary>Both are derived from the key, and reveal neither it nor each other.</summary>
    string PageKey => Secret.Hash($"pass {Key}");
    string FormKey => Secret.Hash($"form {Key}");

    static bool AreEqual(string one, string other) => CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(one), Encoding.UTF8.GetBytes(other));

    public Reply Answer(Request request)
    {
        if (Key.Length == 0) return Reply.Missing;
        var place = request.Path[Root.Length..];
        var isLetIn = AreEqual(request.Pass, PageKey);
        if (request["key"] is { Length: > 0 } key && (isLetIn || request.IsFromHere || tries.TryTake(request.From)) && AreEqual(key, Key))
            // Redirects to an address without the key, because browsers remember addresses.
            return GoTo("") with { Headers = [.. closed, ("Set-Cookie", $"{Pass}={PageKey}; Path=/api/{Root}; HttpOnly; SameSite=Strict")] };
        if (!isLetIn) return Page("", $"""<form method="post" action="/api/{Root}"><input type="password" name="key" placeholder="کلید" autofocus> <button>باز کن</button></form>""") with { Status = 403 };
        if (request.IsPost)
            return AreEqual(request["seal"], FormKey) ? Execute(place, request) : Page("", $"<p>این فرم از این صفحه نیامده. دوباره بازش کن.</p>") with { Status = 403 };
        return place switch
        {
            "" => Letters(),
            "letter" => support.Find(request.Int("id")) is { } letter ? Letter(letter) : Reply.Missing,
            "file" => File(request.Int("id")),
            "reports" => Reports(),
            "errors" => Errors(),
            _ => Reply.Missing,
        };
    }

    Reply Execute(string place, Request request)
    {
        var id = request.Int("id");
        switch (place)
        {
            case "letter":
                return support.Reply(id, request["text"]) ? GoTo($"letter?id={id}") : Page("نرسید", $"<p>نامه بسته شده، یا جوابت خالی بود.</p>");
            case "reports":
                reviews.Rule(id, request["guilty"] == "1");
                return GoTo(place);
            case "perk":
                if (support.Find(id) is not { } letter || !Perks.ContainsKey(request["item"])) return Reply.Missing;
                support.Give(letter, request["item"]);
                return GoTo($"letter?id={id}");
            case "errors":
                troubles.Forget(id);
                return GoTo(place);
            default:
                return Reply.Missing;
        }
    }

    static Reply GoTo(string place) => new([], Status: 303, Location: $"/api/{Root}{place}") { Headers = closed };

    static Reply Page(string title, Html body)
    {
        Html page = $"""
            <!doctype html><html lang="fa" dir="rtl"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>قهوه‌خانه</title>
            <style>{Raw(Style)}</style>
            {(title.Length == 0 ? Raw("") : $"""<nav><a href="/api/{Root}">نامه‌ها</a> <a href="/api/{Root}reports">گزارش‌ها</a> <a href="/api/{Root}errors">خطاها</a></nav><h1>{title}</h1>""")}
            {body}
            """;
        return Reply.Page($"{page}") with { Headers = closed };
    }

    /// <summary>Marks text as HTML. Only for our own text, never for text from outside.</summary>
    static Html Raw(string markup)
    {
        var piece = new Html(markup.Length, 0);
        piece.AppendLiteral(markup);
        return piece;
    }

    Html Form(string place, long id, Html rest) =>
        $"""<form method="post" action="/api/{Root}{place}"><input type="hidden" name="seal" value="{FormKey}"><input type="hidden" name="id" value="{id}">{rest}</form>""";

    string SubjectOf(int id) => Array.Find(desk.Content.Subjects, subject => subject.Id == id)?.Title ?? "";

    static string When(DateTime at) => at.ToString("yyyy-MM-dd HH:mm", System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>Facts in one line, each with its own writing direction.</summary>
    static Html Facts(params string[] all) =>
        $"{all.Where(static fact => fact.Length > 0).Select(static (fact, at) => (Html)$"{(at > 0 ? "، " : "")}<bdi>{fact}</bdi>")}";

    static string StarsOf(Support.Correspondence letter) => letter.Stars > 0 ? PlainText.WithPersianDigits($"{letter.Stars} ستاره") : "";

    Reply Letters() => Page("نامه‌ها", Each(support.All(MostListed), "هنوز کسی ننوشته.", letter => $"""
        <article><a href="/api/{Root}letter?id={letter.Id}"><b>{(letter.IsWaiting ? "● " : "")}{SubjectOf(letter.Subject)}</b></a> <bdi>{letter.Player}</bdi>
        <small>{Facts(When(letter.LastAt), letter.ClosedAt is null ? "" : "بسته شده", StarsOf(letter))}</small></article>
        """));

    Reply Letter(Support.Correspondence about) => Page(SubjectOf(about.Subject), $"""
        <p><bdi>{about.Player}</bdi> <small>{Facts(about.Code, StarsOf(about))}</small></p>
        {support.LettersOf(about.Id).Select(letter => (Html)$"""
            <article class="{(letter.Mine ? "" : "own")}"><p dir="auto">{letter.Text}</p>{Attachment(letter)}
            <small>{Facts(When(letter.At), letter.Mine || letter.ByHost ? "" : "خودکار")}</small></article>
            """)}
        {(about.ClosedAt is null ? Form("letter", about.Id, $"""<textarea name="text" dir="auto" maxlength="2000" required></textarea><button>بفرست</button>""") : Raw("بسته شده"))}
        <p>{Perks.Select(perk => (Html)$"{Gift(about, perk.Key, perk.Value)} ")}</p>
        """);

    Html Gift(Support.Correspondence letter, string item, string name) => support.HasGiven(letter, item)
        ? $"<small>هدیه دادی: {name}</small>"
        : Form("perk", letter.Id, $"""<input type="hidden" name="item" value="{item}"><button class="quiet">هدیه: {name}</button>""");

    /// <summary>Items that only the host can give. Direct contact needs a link to the person who answers.</summary>
    IReadOnlyDictionary<string, string> Perks => field ??=
        desk.Content.Items.Values.Where(item => item.Catalog == "Feature" && !Array.Exists(desk.Content.Store.Goods, good => good.Item == item.ItemId))
            .Where(item => item.ItemClass != "Agent" || Array.Exists(desk.Content.Links, static link => link.Tag == "Agent"))
            .ToDictionary(static item => item.ItemId, static item => item.DisplayName);

    static Html Attachment(Support.Letter letter) =>
        letter.Ending is null ? Raw("") : $"""<p><a href="/api/{Root}file?id={letter.Id}">پیوست ({letter.Ending})</a></p>""";

    /// <summary>An attachment. Only certain types of pictures are displayed; others are downloaded.</summary>
    Reply File(int letter)
    {
        if (support.FileOf(letter) is not var (ending, body)) return Reply.Missing;
        var type = body switch
        {
            [0x89, (byte)'P', (byte)'N', (byte)'G', ..] => "image/png",
            [0xFF, 0xD8, 0xFF, ..] => "image/jpeg",
            [(byte)'R', (byte)'I', (byte)'F', (byte)'F', _, _, _, _, (byte)'W', (byte)'E', (byte)'B', (byte)'P', ..] => "image/webp",
            _ => "application/octet-stream",
        };
        return new(body, type)
        {
            Headers = [.. closed, ("Content-Disposition",
                $"{(type.StartsWith("image/", StringComparison.Ordinal) ? "inline" : "attachment")}; filename=letter-{letter}.{ending}")],
        };
    }

    static string PlaceOf(string place) => place switch
    {
        "Match" => "سر میز، بی‌صدا",
        "Match_Result" => "پایان بازی",
        "Lobby" => "میز دوستان",
        "Social" => "گپ",
        _ => "صف یا جای دیگر",
    };

    /// <summary>The button for a report that is right names the reason and what follows.</summary>
    string Upholding(Reviews.Complaint report)
    {
        var reason = $"«{desk.Content.TitleOf(report.Reason)}»";
        return reviews.PenaltyFor(report) switch
        {
            null => $"درست است: {reason}، بی‌جریمه",
            (_, 0) => $"اخطار بده: {reason}",
            var (penalty, minutes) => $"جریمه‌اش کن: {reason}، {Span(minutes)} {penalty.Text}",
        };
    }

    static string Span(int minutes) => PlainText.WithPersianDigits(
        minutes switch { >= 1440 => $"{minutes / 1440} روز", >= 60 => $"{minutes / 60} ساعت", _ => $"{minutes} دقیقه" });

    Reply Reports() => Page("گزارش‌هایی که صدا ندارند", Each(reviews.Complaints(MostListed), "گزارشی نیست.", report => $"""
        <article><b><bdi>{report.Accused}</bdi></b> {Facts(report.Code, desk.Content.TitleOf(report.Reason), PlaceOf(report.Place))}
        {(report.Said.Length == 0 ? Raw("") : $"""<p dir="auto">{report.Said}</p>""")}
        <small>{Facts(When(report.At), $"از {report.Accusers}")}</small><br>
        {Verdict(report)}</article>
        """));

    /// <summary>How a report was judged, or buttons to judge it.</summary>
    Html Verdict(Reviews.Complaint report) => report.State switch
    {
        Reviews.Pending => (Html)$"""
            {Form("reports", report.Id, $"""<input type="hidden" name="guilty" value="1"><button>{Upholding(report)}</button>""")}
            {Form("reports", report.Id, $"""<button class="quiet">کاری نکرده</button>""")}
            """,
        Reviews.Accept when report.Punished is null => $"گزارش درست بود، جریمه نداشت",
        Reviews.Accept => $"""{(report.Punished > 0 ? "جریمه شد" : "اخطار گرفت")} {Form("reports", report.Id, $"""<button class="quiet">ببخشش</button>""")}""",
        _ => $"بی‌جریمه بسته شد",
    };

    Reply Errors() => Page("خطاهای گوشی‌ها", Each(troubles.All(MostListed), "همه‌چیز خوب است.", trouble => $"""
        <article><b>{trouble.Name}</b> {trouble.Scene} <small>{Facts(PlainText.WithPersianDigits($"{trouble.Times} بار"), When(trouble.At), trouble.Version, trouble.Phone, trouble.Player)}</small>
        <pre>{trouble.Text}</pre>{Form("errors", trouble.Id, $"""<button class="quiet">پاک کن</button>""")}</article>
        """));

    static Html Each<T>(IReadOnlyCollection<T> all, string none, Func<T, Html> show) => all.Count == 0 ? (Html)$"<p>{none}</p>" : $"{all.Select(show)}";
}
