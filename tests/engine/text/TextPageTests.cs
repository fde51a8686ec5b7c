namespace Tarnwick.Tests.Engine;

/// <summary>Saves pictures of texts and inputs in all their forms in the folder "screens" beside the tests.</summary>
public class TextPageTests
{
    static readonly Theme theme = new()
    {
        Ink = Colour.Of(0xF5EBDD), Accent = Colour.Of(0x2FB7A8), OnAccent = Colour.Of(0x14172B), Surface = Colour.Of(0x232845),
    };
    static readonly PanelStyle card = new() { Fill = Colour.Of(0x1C2042), Radius = 36, Padding = new(36, 28) },
        chip = new() { Fill = Colour.Of(0x2FB7A8, .2f), Radius = 20 };
    static readonly TextStyle plain = new(42, 400, theme.Ink), strong = new(42, 700, theme.Ink), title = new(32, 700, Colour.Of(0xF2A541));

    const string Night = "شهر در خواب است و فقط چراغ قهوه‌خانه روشن مانده؛ هر بازیکن 30 ثانیه وقت دارد تا حرف بزند.";
    const string LongName = "A_very_long_player_name_that_never_ends";

    static Column Card(string name, params SceneObject[] children) =>
        new() { Style = card, Size = new(1000, 0), Spacing = 14, Children = [new Label(name) { Style = title }, .. children] };

    static Row Line(params SceneObject[] children) => new() { Spacing = 16, Across = Across.Stretch, Children = children };

    static Panel Chip(string text, float width, float height) => new()
    {
        Style = chip, Size = new(width, height),
        Children = [new Label(text) { Anchor = Anchor.Fill, Inset = new(12, 4), Style = new(64, 700, theme.Ink), SmallestSize = 18, Side = TextSide.Centre }],
    };

    static Column Page() => new()
    {
        Anchor = new(.5f, 0, .5f, 1), Spacing = 24, Wraps = true, Across = Across.Start, Along = Along.Centre,
        Children =
        [
            Card("متن",
                new Label(Night) { Style = plain },
                new Label(Night) { Style = plain, MaxLines = 1 },
                new Label("خط وسط\nو خط دوم (همین!)") { Style = plain, Side = TextSide.Centre },
                new Label("امتیاز -5 و +12، ساعت 21:30، 1402/05/06") { Style = plain }),
            Card("نام‌ها",
                Line(new Label("Player_7!") { Style = strong, AsWritten = true, Grow = 1 },
                    new Label("(_علی_)") { Style = strong, AsWritten = true, Grow = 1 }),
                new Label(LongName + LongName) { Style = strong, AsWritten = true, MaxLines = 1 },
                new Label($"بازیکن {LongName}{LongName}") { Style = strong, MaxLines = 1 },
                new Label("Ali گفت ۷ نفر ماند 👩‍🚀 🇮🇷") { Style = strong, AsWritten = true },
                new Label { Style = plain,
                    Spans = Markup.Read($"نوبت به بازیکن <color=yellow>\"{Markup.Escape("<b>Ali_")}\"</color> می رسد. <color=green><b>شهروند</b></color>") }),
            Card("در جای خود", Line(Chip("رای‌گیری", 380, 90), Chip("رای‌گیری برای پدرخوانده", 300, 90), Chip("رای‌گیری برای پدرخوانده", 190, 120))),
            Card("نوشتن",
                new TextInput { Placeholder = "نام خود را بنویسید" },
                new TextInput("سلام Player_7 خوبی؟ 😀") { Name = "Mixed" },
                Line(new TextInput("hunter2") { IsSecret = true, Grow = 1 },
                    new TextInput("09121234567") { Keyboard = Keyboard.Number, Side = TextSide.Centre, Grow = 1 }),
                new TextInput(Night + "\nAli: ok, من هم هستم") { IsMultiLine = true }),
        ],
    };

    [Theory]
    [InlineData(450, 1000), InlineData(360, 640), InlineData(1280, 800), InlineData(1080, 2400)]
    public void TextsAreDrawnInEverySize(int width, int height)
    {
        var clock = new HandClock();
        var process = new GameProcess("texts");
        clock.Add(process);
        process.Use(theme);
        process.Scenes.Define("Texts", () => [new Canvas { Children = [Page()] }]);
        process.Do(() =>
        {
            process.The<Screen>().Resize(new(width, height));
            process.Scenes.Load("Texts").Detach("test");
        });
        clock.Run(.1);

        byte[] Picture(string name)
        {
            byte[] png = [];
            process.Do(() => png = process.The<Screen>().ToPng());
            var file = Path.Combine(AppContext.BaseDirectory, "screens", $"texts-{name}-{width}x{height}.png");
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, png);
            return png;
        }
        var still = Picture("still");
        var input = process.Scenes.Active!.Below<TextInput>().First(i => i.Name == "Mixed");
        process.Do(() =>
        {
            input.Focus();
            input.Select(2, 12);
        });
        var selected = Picture("selected");
        process.Do(() =>
        {
            input.Select(5, 5);
            process.The<Input>().Compose("آقای", 4);
        });
        Assert.Equal(3, new[] { still, selected, Picture("composed") }.Select(Convert.ToHexString).Distinct().Count());
    }
}
