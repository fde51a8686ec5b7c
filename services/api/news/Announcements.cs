namespace Tarnwick.Services.Api;

/// <summary>News, links, bundles and other data that are the same for all players.</summary>
sealed class Announcements(Desk desk)
{
    ApiStore Store => desk.Store;
    ApiContent Content => desk.Content;

    bool HasSeen(Account me, string kind, int id) =>
        Store.First<int>($"SELECT count(*) FROM seen WHERE account = {me.Id} AND kind = {kind} AND id = {Key(id)}") > 0;

    static string Key(int id) => id.ToString(System.Globalization.CultureInfo.InvariantCulture);

    object? MarkSeen(Account me, string kind, int id)
    {
        Store.Run($"INSERT INTO seen (account, kind, id) VALUES ({me.Id}, {kind}, {Key(id)}) ON CONFLICT DO NOTHING");
        return null;
    }

    /// <summary>The news. Players see none before their first match.</summary>
    public object News(Account me, Request form) => new
    {
        news = Content.News.Where(_ => me.RandomPlay + me.PartyPlay > 0).Select(news => new
        {
            id = news.Id, status = HasSeen(me, "news", news.Id) ? "Seen" : "New", image_url = form.Link($"files/pictures/{news.Picture}"),
            behavior_type = news.Behaviour.StartsWith("http", StringComparison.Ordinal) ? 0 : 1, behavior_data = news.Behaviour, type = news.Type,
        }),
    };

    public object? SeeNews(Account me, Request form) =>
        Array.Exists(Content.News, news => news.Id == form.Int("news_id")) ? MarkSeen(me, "news", form.Int("news_id")) : null;

    public object Hints(Account me) => new
    {
        hints = new
        {
            player_hints = Content.Hints.Where(hint => hint.Version.Length == 0 && !HasSeen(me, "hint", hint.Id))
                .Select(static hint => new { id = hint.Id, tag = hint.Tag, scene = hint.Scene }),
            public_hints = Content.Hints.Where(static hint => hint.Version.Length > 0)
                .Select(static hint => new { id = hint.Id, tag = hint.Tag, scene = hint.Scene, version = hint.Version }),
        },
    };

    public object? ReachHint(Account me, Request form) =>
        Array.Exists(Content.Hints, hint => hint.Id == form.Int("id")) ? MarkSeen(me, "hint", form.Int("id")) : null;

    public object Tips() => new
    {
        tips_data = new
        {
            show_period = Content.Tips.Seconds, tips = Content.Tips.Tips.Select(static (tip, at) => new { id = at + 1, title = "", description = tip }),
        },
    };

    public object Texts() => new
    {
        static_info = new
        {
            warning_light = new
            {
                steps_text = Content.Warnings.Lights.Select(static light => new { step_text = light }), violations_text = Content.Warnings.Violations,
                impact_text = Content.Warnings.Impact,
            },
        },
    };

    /// <summary>Links. Addresses that begin with a tilde belong to these services.</summary>
    public object Links(Request form) => new
    {
        link_infos = Content.Links.Select(link => new
        {
            tag = link.Tag, url = link.Url.StartsWith("~/", StringComparison.Ordinal) ? form.Link(link.Url[2..]) : link.Url,
        }),
    };

    public object Flags() => new
    {
        features_status = Content.Flags.Select(static flag => new
        {
            feature = flag.Name, status = flag.Status, content = flag.Content.Select(static entry => new { key = entry.Key, value = entry.Value }),
        }),
    };

    /// <summary>All spellings of a word: keyboards differ in two letters, which phones treat as different.</summary>
    public static string[] Spellings(string word) =>
        [word, word.Replace('ی', 'ي'), word.Replace('ک', 'ك'), word.Replace('ی', 'ي').Replace('ک', 'ك')];

    public object Filters() => new
    {
        filter_info = new
        {
            version = Content.FilterVersion,
            filters = (object[])[new { type = "Text", elements = Content.Filters.Words.SelectMany(Spellings).Distinct() }],
        },
    };

    public object Bundles(Request form) => new
    {
        download_status = (object[])
        [
            new
            {
                name = "assetbundle", version = Content.BundleVersion, download_url = form.Link("files/assetbundle"), file_name = "assetbundle", file_type = "",
                size = Content.Bundle.Length,
            },
        ],
    };

    public Reply File(Request form)
    {
        var name = form.Path["files/".Length..];
        if (name == "assetbundle") return new(Content.Bundle, "application/zip");
        if (name == "welcome") return Pages.MessagePage("قهوه‌خانه‌ی تارنویک", "بیا تو، چای داغ است. برنامه را از دوستت بگیر و کدش را در «مهمان بیاور» بزن.");
        if (name == "newest")
            return Pages.MessagePage(
                "قهوه‌خانه تازه شده",
                "برنامه‌ات قدیمی است و با بقیه جور درنمی‌آید. تازه‌اش را از همان کسی بگیر که نشانی این‌جا را به تو داد؛ حسابت سر جایش می‌ماند.");
        if (name == "lost-account")
            return Pages.MessagePage(
                "حسابت را گم کرده‌ای؟",
                "اگر به گوگل وصلش کرده‌ای، از حسابت بیرون برو (مهمان‌ها اول باید شماره‌ای ثبت کنند) و دم در «قبلاً آمده‌ام» و «با گوگل» را بزن. اگر با شماره‌ای آمده بودی که دیگر نداری، از صاحب قهوه‌خانه کمک بخواه: بدون کد، حساب را به کسی نمی‌دهیم.");
        if (name == "payments")
            return Pages.MessagePage(
                "در پرداخت گیر کرده‌ای؟",
                "پولی که داده‌ای گم نمی‌شود: برنامه را باز نگه دار، چند دقیقه‌ی بعد خودش می‌رسد. اگر نرسید، در بازارچه «خریدم نرسید» را بزن.");
        if (name == "questions")
            return Pages.MessagePage(
                "سؤال‌های همیشگی",
                "صدایم نمی‌رسد؟ اجازه‌ی میکروفون را ببین. وسط بازی ارتباطم قطع شد؟ زود برنامه را باز کن؛ جایت دو دقیقه و نیم می‌ماند. جریمه‌ام ناحق است؟ اگر صدایت در «داوری» هست، آن را بشنو و اعتراض کن. "
                + "چیز دیگری است؟ در «حرفی داری؟» برایمان نامه بنویس.");
        return name.StartsWith("pictures/", StringComparison.Ordinal) && Engine.Content.Find("services", name, ".png") is { } picture
            ? new(System.IO.File.ReadAllBytes(picture), "image/png")
            : Reply.Missing;
    }
}
