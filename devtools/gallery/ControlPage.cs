using static Tarnwick.Devtools.GalleryPage;

namespace Tarnwick.Devtools;

/// <summary>All controls in all their states.</summary>
static class ControlPage
{
    static readonly Option[] cities =
    [
        "آبادان", "اراک", "اردبیل", "ارومیه", "اصفهان", "اهواز", "ایلام", "بجنورد", "بندرعباس", "بوشهر", "بیرجند", "تبریز", "تهران",
        "خرم‌آباد", "رشت", "زاهدان", "زنجان", "ساری", "سمنان", "سنندج", "شهرکرد", "شیراز", "قزوین", "قم", "کاشان", "کرج", "کرمان",
        "کرمانشاه", "گرگان", "مشهد", "همدان", "یاسوج", "یزد",
    ];

    public static Widget Compose() => Scrolled(
        Card("دکمه‌ها",
            new Button("رأی می‌دهم") { Name = "Vote", Icon = "icons/vote" },
            Line(
                new Button("دعوت از دوستان") { Style = Buttons.Second, Grow = 1 },
                new Button("بعداً") { Style = Buttons.Quiet, Grow = 1 }),
            Line(
                new Button("خروج از بازی") { Style = Buttons.Danger, Icon = "icons/leave", Grow = 1 },
                new Button("نوبت شما نیست") { Interactable = false, Grow = 1 }),
            new Row
            {
                Along = Along.Spread,
                Children =
                [
                    .. new[] { "microphone", "speaker-off", "hand-raised", "report" }.Select(static i =>
                        new Button { Style = Buttons.Round, Icon = "icons/" + i }),
                    new Button("قوانین بازی") { Style = Buttons.Bare },
                ],
            }),
        Card("روشن و خاموش",
            new Toggle("پیام‌های بازی را نشان بده") { IsOn = true },
            new Toggle("فقط هم‌گروهی‌ها مرا دعوت کنند"),
            new Toggle("ضبط صدا در این دستگاه ممکن نیست") { Interactable = false },
            new Toggle("قوانین قهوه‌خانه را خوانده‌ام و می‌پذیرم", ToggleKind.Check) { IsOn = true }),
        Card("کم و زیاد",
            Valued("صدای بازیکنان", new Slider { Max = 100, Whole = true, Value = 70 }),
            Valued("تعداد مافیا", new Slider { Min = 1, Max = 5, Whole = true, Value = 3 }),
            Valued("زمان دفاع", new Slider { Max = 60, Whole = true, Value = 30, Interactable = false })),
        Card("یکی از چند",
            new DropDown
            {
                Name = "Deck",
                Options = [new("دسته‌ی کلاسیک", "ui/emblem-city"), new("شب‌های قهوه‌خانه", "ui/emblem-mafia"), new("گربه‌ی سیاه", "ui/emblem-independent")],
                Value = 1,
            },
            new DropDown { Name = "City", Options = cities, Value = 21 }),
        Card("نوشتن",
            new TextInput { Placeholder = "نام شما در بازی" },
            new TextInput("سلام Player_7 خوبی؟ 😀"),
            Line(
                new TextInput("09121234567") { Keyboard = Keyboard.Number, Side = TextSide.Centre, Grow = 1 },
                new TextInput("hunter22") { IsSecret = true, Grow = 1 }),
            new TextInput("دیشب در نوبت من صدایم قطع شد.\nPlayer_7 هم همین مشکل را داشت؛ لطفاً بررسی کنید.") { Name = "Report", IsMultiLine = true },
            new TextInput("کد دعوت: QAHVE-1404") { IsReadOnly = true, Interactable = false }));

    static Column Valued(string name, Slider slider)
    {
        var value = new Label($"{slider.Value}") { Style = Styles.Body with { Weight = 700, Colour = Palette.SaffronLight } };
        slider.Changed = now => value.Text = $"{now}";
        return new() { Children = [new Row { Children = [new Label(name) { Style = Styles.Body, Grow = 1 }, value] }, slider] };
    }
}
