using System.Text.Json;
using static Tarnwick.Devtools.GalleryPage;

namespace Tarnwick.Devtools;

/// <summary>Single things to try on this machine.</summary>
static class TestPage
{
    public static Widget Compose(MasterWorkerPopupHud popups) => Scrolled(
        Checks(), new PopupTester(popups.messageGroups).Compose(), Echo(), Terms(), Colours(), Records(), Machine(), Scenes());

    static Column Checks()
    {
        var results = new Column { Spacing = 12 };
        var run = new Button("بررسی کن") { Name = "RunTests", Style = Buttons.Second };
        run.Pressed = () =>
        {
            results.DestroyChildrenNow();
            foreach (var test in BaseTest.All)
            {
                (string What, string Is, string ShouldBe)[] wrong = [.. test.Check().Where(static check => check.Is != check.ShouldBe)];
                results.Add(new Label($"{test.GetName()}: {(wrong.Length == 0 ? "درست" : string.Join('\n', wrong.Select(static check => $"{check.What}: {check.Is} ≠ {check.ShouldBe}")))}")
                {
                    Name = test.GetType().Name, Style = Styles.Small with { Colour = wrong.Length == 0 ? Palette.TurquoiseLight : Palette.PomegranateLight },
                });
            }
        };
        return Card("بررسی‌ها", run, results);
    }

    /// <summary>Says again what the microphone has heard.</summary>
    static Column Echo()
    {
        const int rate = 16000, seconds = 3;
        var (voice, level) = (new AudioSource(), new Slider { Max = .3f, Interactable = false });
        var speak = new Button("سه ثانیه حرف بزن") { Name = "Echo", Icon = "icons/microphone", Components = [voice] };
        var loud = new Slider { Value = GameProcess.Current.The<Sound>().Volume, Changed = static volume => GameProcess.Current.The<Sound>().Volume = volume };
        speak.Pressed = () => voice.Run(async me =>
        {
            var heard = new List<float>();
            var microphone = GameProcess.Current.The<Microphone>();
            speak.Interactable = false;
            try
            {
                if (!microphone.Start(rate, Hear)) speak.Text = "میکروفونی نیست";
                else await me.Until(() => heard.Count >= rate * seconds);
            }
            finally
            {
                microphone.Stop(Hear);
                (speak.Interactable, level.Value) = (true, 0);
            }
            if (heard.Count == 0) return;
            voice.Clip = new("Echo", [.. heard], rate);
            voice.Play();

            void Hear(float[] block)
            {
                heard.AddRange(block);
                level.Value = microphone.Level;
            }
        });
        return Card("میکروفون و بلندگو", speak, level, new Label("بلندی صدا") { Style = Styles.Small }, loud);
    }

    /// <summary>What players read in place of a text of the code.</summary>
    static Column Terms()
    {
        var found = new Label { Style = Styles.Body, KeepsLine = true };
        var term = new TextInput { Name = "Term", Placeholder = "متنی از برنامه", IsMultiLine = true };
        term.TextChanged = text => found.Spans = Markup.Read(new GetStringLocalizeGetByTerm(text).Get(new()));
        return Card($"ترجمه ({new GetStringGetCurrentLanguageCode().Get(new())})", term, found);
    }

    static Column Colours()
    {
        var (sample, written) = (new Panel { Size = new(0, 120) }, new Label { Style = Styles.Small, AsWritten = true });
        Slider[] channels = [.. new byte[] { 47, 183, 168 }.Select(static value => new Slider { Max = 255, Whole = true, Value = value })];
        foreach (var channel in channels) channel.Changed = _ => Show();
        Show();
        return Card("رنگ",
        [
            sample, .. channels, written,
            new Button("جمع شو و باز شو") { Name = "Resize", Style = Buttons.Quiet, Pressed = () => sample.SizeTo(new(0, sample.Size.Y > 60 ? 1 : 120), 2) },
        ]);

        void Show()
        {
            var colour = new Colour((byte)channels[0].Value, (byte)channels[1].Value, (byte)channels[2].Value);
            sample.Style = new() { Fill = colour, Radius = 28 };
            written.Text = $"#{colour.Red:X2}{colour.Green:X2}{colour.Blue:X2}\n{colour.ToText()}";
        }
    }

    /// <summary>Whether what lies in the clipboard is a history of matches that the game can read.</summary>
    static Column Records()
    {
        var told = new Label { Style = Styles.Small };
        return Card("تاریخچه‌ی بازی‌ها", told, new Button("از حافظه بخوان") { Name = "ReadRecords", Style = Buttons.Quiet, Pressed = () => told.Text = Read(GameProcess.Current.The<Clipboard>().Text) });

        static string Read(string json)
        {
            try
            {
                var matches = new Payload(VellSimpleJson.DeserializeObject(json)).Read<MatchInformation[]>("");
                return string.Join('\n', matches.SelectMany(static match => match.PlayersData).Select(static player =>
                    $"EId: {player.EntityId} scores: {player.ScoreInfos.Length} totals: {player.TotalScoreAbilityInfos.Length}").Prepend($"{matches.Length}"));
            }
            catch (Exception e) when (e is JsonException or FormatException) { return e.Message; }
        }
    }

    static Column Machine()
    {
        var process = GameProcess.Current;
        var told = new Label { Style = Styles.Small, AsWritten = true };
        var hide = new Button("موس، سه ثانیه قایم شو") { Name = "HidePointer", Style = Buttons.Quiet };
        hide.Pressed = () => Hide().Detach(hide);
        return Card("این دستگاه", told, hide, new Button("عکس این صفحه") { Name = "Share", Style = Buttons.Quiet, Icon = "icons/share", Pressed = Share });

        async Task Hide()
        {
            process.The<Device>().PointerIsFree = false;
            await Wait.Seconds(3);
            process.The<Device>().PointerIsFree = true;
        }

        // A desktop has nothing to share with: whoever wants to pastes the path.
        void Share()
        {
            var path = process.The<DataFolder>().PathOf("shared img.png");
            File.WriteAllBytes(path, process.The<Screen>().ToPng());
            told.Text = process.The<Clipboard>().Text = path;
        }
    }

    static Column Scenes() => Card("صحنه‌ها", Line(
        [.. new[] { GalleryScene.Name, LoginScene.Name }.Select(static scene => new Button(scene) { Name = $"Load {scene}", Style = Buttons.Quiet, Grow = 1, Pressed = () => GameProcess.Current.Scenes.Load(scene).Detach(scene) })]));
}
