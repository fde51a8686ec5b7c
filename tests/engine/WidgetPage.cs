using SkiaSharp;

namespace Tarnwick.Tests.Engine;

/// <summary>Every widget in all its states, by night or by day.</summary>
static class WidgetPage
{
    static readonly Colour night = Colour.Of(0x14172B), turquoise = Colour.Of(0x2FB7A8), lamp = Colour.Of(0xF2A541),
        pomegranate = Colour.Of(0xC8354A), cream = Colour.Of(0xF5EBDD), wood = Colour.Of(0x4A2C1D);

    static readonly Theme dark = new() { Ink = cream, Accent = turquoise, OnAccent = night, Surface = Colour.Of(0x232845) };
    static readonly Theme warm = new() { Ink = wood, Accent = Colour.Of(0x1E8C80), OnAccent = cream, Surface = Colour.Of(0xFFF8EC) };

    public static void Define(GameProcess process, bool day)
    {
        var theme = day ? warm : dark;
        process.Use(theme);
        process.The<Screen>().Backdrop = day ? Colour.Of(0xE9CFA6) : night;
        process.Scenes.Define("Widgets", () => [new Canvas { Children = [Page(theme, day)] }]);
    }

    static Column Page(Theme theme, bool day)
    {
        var card = new PanelStyle
        {
            Fill = day ? new(Colour.Of(0xFFF8EC), Colour.Of(0xF9EBD3)) : new(Colour.Of(0x20254A), Colour.Of(0x1A1E3A)),
            Border = new(theme.Ink.Fade(day ? .12f : .1f), 2),
            Shadow = new(Colour.Of(day ? 0x4A2C1Du : 0, day ? .22f : .4f), 40, 12),
            Radius = 40,
            Padding = new(36),
        };
        var quiet = theme.Button with { Fill = default(Colour), Border = new(theme.Accent, 4), Text = theme.Button.Text with { Colour = theme.Ink } };
        var danger = theme.Button with { Fill = new(Colour.Of(0xDB4A5E), pomegranate), Text = theme.Button.Text with { Colour = cream } };
        var gold = theme.Button with { Fill = new(Colour.Of(0xFFC266), lamp), Radius = 99, Text = theme.Button.Text with { Colour = wood } };
        var chip = new PanelStyle { Fill = theme.Ink.Fade(.1f), Radius = 99, Padding = new(28, 12) };
        var small = new TextStyle(34, 400, theme.Ink.Fade(.7f));

        Column Card(string title, params SceneObject[] children) => new(title)
        {
            Style = card, Size = new(984, 0), Spacing = 26,
            Children = [new Label(title) { Style = new(38, 700, day ? Colour.Of(0xB3661A) : lamp) }, .. children],
        };
        Row Line(params SceneObject[] children) => new() { Spacing = 24, Across = Across.Stretch, Children = children };
        Panel Chip(string text) => new() { Style = chip, Children = [new Label(text) { Style = small }] };
        Image Ring(float fill, FillWay way) => new() { RuntimePicture = Pictures.Ring, Tint = theme.Accent, Size = new(108), Fill = fill, FillWay = way };

        return new Column("Page")
        {
            Anchor = new(.5f, 0, .5f, 1), Spacing = 32, Wraps = true, Across = Across.Start, Along = Along.Centre,
            Children =
            [
                Card("دکمه‌ها",
                    Line(new Button("رای می‌دهم") { Grow = 1 }, new Button("بعدی") { Style = quiet, Grow = 1 },
                        new Button("شلیک") { Style = danger, Grow = 1 }),
                    Line(new Button("روشن کن") { Style = gold, Icon = "room/lamp", Grow = 2 }, new Button("خاموش") { Interactable = false, Grow = 1 },
                        new Button("فشرده") { Name = "Held", Grow = 1 })),
                Card("کلیدها",
                    new Toggle("ورود با گذرواژه") { IsOn = true },
                    new Toggle("فقط هم‌گروهی‌ها"),
                    Line(new Toggle("قوانین را پذیرفتم", ToggleKind.Check) { IsOn = true, Grow = 1 },
                        new Toggle("بی‌صدا", ToggleKind.Check) { Interactable = false })),
                Card("مقدار و فهرست",
                    new Slider { Value = .7f },
                    new Slider { Min = 1, Max = 12, Whole = true, Value = 4, Interactable = false },
                    new DropDown { Name = "Decks", Options = ["دسته‌ی کلاسیک", new("دسته‌ی شب‌های قهوه‌خانه", "room/lamp"), "دسته‌ی حرفه‌ای‌ها"], Value = 1 }),
                Card("تصویر",
                    new Row
                    {
                        Along = Along.Spread,
                        Children =
                        [
                            Ring(.25f, FillWay.Clockwise), Ring(.6f, FillWay.CounterClockwise), Ring(.5f, FillWay.FromRight), Ring(.7f, FillWay.FromBottom),
                            new Panel { Style = new() { Radius = 99, Border = new(lamp, 6) }, Clips = true, Size = new(108),
                                Children = [new Image { Anchor = Anchor.Fill, RuntimePicture = Pictures.Face, Fit = Fit.Cover }] },
                            new Panel { Style = new() { Radius = 24, Picture = "room/lamp", Fit = Fit.Cover, Fill = night }, Size = new(180, 108) },
                        ],
                    }),
                Card("چیدمان",
                    new Row { Wraps = true, Spacing = 14,
                        Children = [Chip("شهروند"), Chip("پزشک"), Chip("کارآگاه"), Chip("رویین‌تن"), Chip("پدرخوانده"), Chip("تک‌تیرانداز"), Chip("قاضی")] },
                    new Grid { Columns = 6, Spacing = 14, Children = [.. Enumerable.Range(1, 12)
                        .Select(n => new Panel { Style = chip with { Radius = 18 }, Children = [new Label($"{n}") { Style = small }] })] }),
            ],
        };
    }

    static class Pictures
    {
        public static Picture Ring => Made("ring", static canvas =>
        {
            using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 32, Color = SKColors.White };
            canvas.DrawCircle(128, 128, 108, paint);
        });

        public static Picture Face => Made("face", static canvas =>
        {
            canvas.Clear(new SKColor(0xFF2FB7A8));
            using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(0xFFF5EBDD) };
            canvas.DrawCircle(128, 110, 56, paint);
            canvas.DrawCircle(128, 270, 100, paint);
        });

        static Picture Made(string name, Action<SKCanvas> draw)
        {
            using var surface = SKSurface.Create(new SKImageInfo(256, 256));
            draw(surface.Canvas);
            using var image = surface.Snapshot();
            using var data = image.Encode(SKEncodedImageFormat.Png, 100);
            return Picture.Read(name, data.ToArray())!;
        }
    }
}
