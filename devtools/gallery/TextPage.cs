using static Tarnwick.Devtools.GalleryPage;

namespace Tarnwick.Devtools;

/// <summary>Labels in all their forms.</summary>
static class TextPage
{
    const string Night = "شهر در خواب است و فقط چراغ قهوه‌خانه روشن مانده. هر بازیکن 30 ثانیه وقت دارد تا از خودش دفاع کند؛ بعد از آن رأی می‌گیریم.";

    public static Widget Compose() => Scrolled(
        Card("از بزرگ به کوچک",
            new Label("شب سوم در شهر") { Style = Styles.Title },
            new Label("نوبت دفاع متهمان") { Style = Styles.Heading },
            new Label(Night) { Style = Styles.Body },
            new Label("آخرین بازی: 1404/09/30، ساعت 21:30") { Style = Styles.Small }),
        Line(Count("روز", "3"), Count("زنده", "9"), Count("امتیاز", "+120")),
        Card("نام‌ها همان‌طور که نوشته شده‌اند",
            Player(1, "Player_7!", "1250"),
            Player(2, "(_علی_) ۹۹", "980"),
            Player(3, "A_very_long_player_name_that_never_ends", "-35"),
            Player(4, "بانوی قهوه‌خانه‌ی سر کوچه‌ی بن‌بست شب‌بو 👩‍🚀", "12")),
        Card("رنگ در متن",
            new Label
            {
                Style = Styles.Body,
                Spans = Markup.Read($"نوبت به بازیکن <color=yellow>{Markup.Escape("Ali_")}</color> می‌رسد. "
                    + "او دیشب <color=red><b>مافیا</b></color> را دید و امروز با <color=green><b>شهروندان</b></color> رأی می‌دهد."),
            }),
        Card("در جای خود",
            new Label("آغاز سطر") { Style = Styles.Body },
            new Label("میانه‌ی سطر") { Style = Styles.Body, Side = TextSide.Centre },
            new Label("پایان سطر") { Style = Styles.Body, Side = TextSide.End },
            new Label(Night) { Style = Styles.Body, MaxLines = 1 },
            Line(Fitted("رأی‌گیری"), Fitted("رأی‌گیری نهایی"), Fitted("رأی‌گیری نهایی برای پدرخوانده"))));

    static Column Count(string name, string value) => new()
    {
        Style = Panels.Card, Grow = 1, Across = Across.Centre,
        Children = [new Label(value) { Style = Styles.Counter }, new Label(name) { Style = Styles.Small }],
    };

    static Row Player(int place, string name, string score) => new()
    {
        Spacing = 24,
        Children =
        [
            new Label($"{place}") { Style = Styles.Small, Size = new(44, 0) },
            new Label(name) { Style = Styles.Body, AsWritten = true, MaxLines = 1, Grow = 1 },
            new Label(score) { Style = Styles.Body with { Weight = 700, Colour = Palette.SaffronLight } },
        ],
    };

    static Panel Fitted(string text) => new()
    {
        Style = Panels.Well, Size = new(0, 140), Grow = 1,
        Children = [new Label(text) { Anchor = Anchor.Fill, Style = Styles.Heading, SmallestSize = 20, Side = TextSide.Centre }],
    };
}
