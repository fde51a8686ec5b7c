using System.Text.Json;
using static Tarnwick.Devtools.GalleryPage;

namespace Tarnwick.Devtools;

/// <summary>Single features to try on this machine.</summary>
static class TestPage
{
    /// <param name="lead">Starts the tour of the workshop.</param>
    public static Widget Compose(MasterWorkerPopupHud popups, Action lead) => Scrolled(
        new Button("کارگاه را نشانم بده") { Name = "Tour", Style = Buttons.Second, Pressed = lead },
        Checks(), new PopupTester(popups.messageGroups).Compose(), Narration(), Night(), Echo(), Talk(), Terms(), Colours(), Records(), Machine(), Scenes());

    /// <summary>Shows a narration popup later, over whatever is open by then.</summary>
    static Column Narration()
    {
        var tell = new Button("پنج ثانیه‌ی دیگر، راوی") { Name = "Narrate", Style = Buttons.Quiet };
        tell.Pressed = () => Tell().Detach(tell);
        return Card("راوی", tell);

        static async Task Tell()
        {
            await Wait.Seconds(5);
            await MasterJobManager.DoJob(
                new MasterJobAddPopupMaster("Ability", "Start-Cow-Boy-Intrupt", PopupGroupName.RoleNarration, BackgroundButton: true, []));
        }
    }

    /// <summary>Lists the night actions that <see cref="ExecuteActionsModule"/> visits.</summary>
    static Column Night()
    {
        var told = new Label { Style = Styles.Small, AsWritten = true };
        var visit = new Button("کارهای شب") { Name = "VisitActions", Style = Buttons.Quiet };
        visit.Pressed = () => Visit().Detach(visit);
        return Card("شب", visit, told);

        async Task Visit()
        {
            var groups = ActionsData.Names.Select(static name => new ActionHolder(name, "", -1))
                .Where(static action => action.Info.Time is ActionTime.TurnOfTheMafia or ActionTime.TurnOfTheCity)
                .GroupBy(static action => action.Info.SortNumber).Select(static group => new ActionGroup(group.Key, [.. group]));
            var args = new ExecuteActionsModuleArgs([.. groups], 0);
            if ((await new ModulesHandler(new ExecuteActionsModule()).ModuleRequest(args)).Success)
                told.Text = string.Join('\n', args.Visited.Select(Describe));
        }
    }

    static string Describe(ActionGroup group) => $"{group.SortNumber}: {string.Join(", ", group.ActionHolders.Select(static action => action.ActionName))}";

    /// <summary>Logs what the talk service knows about this phone.</summary>
    static Column Talk()
    {
        return Card("گفت‌وگو", Line(
            new Button("اسم این گوشی") { Name = "TalkName", Style = Buttons.Quiet, Grow = 1, Pressed = static () => Tell(static client => client.Account) },
            new Button("حالش")
            {
                Name = "TalkState", Style = Buttons.Quiet, Grow = 1,
                Pressed = static () => Tell(static client => $"{client.Account}: {client.State}, speaks: {client.line.Speaks}"),
            }));

        static void Tell(Func<TalkClient, string> what) =>
            GameProcess.Current.Log.Info("Talk", GameProcess.Current.Scenes.Find<TalkClient>() is { } client ? what(client) : "There is no talk here.");
    }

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
                var outcome = wrong.Length == 0 ? "درست" : string.Join('\n', wrong.Select(static check => $"{check.What}: {check.Is} ≠ {check.ShouldBe}"));
                results.Add(new Label($"{test.GetName()}: {outcome}")
                {
                    Name = test.GetType().Name, Style = Styles.Small with { Colour = wrong.Length == 0 ? Palette.TurquoiseLight : Palette.PomegranateLight },
                });
            }
        };
        return Card("بررسی‌ها", run, results);
    }

    /// <summary>Plays back what the microphone has recorded.</summary>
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

    /// <summary>Shows what players read in place of a text in the code.</summary>
    static Column Terms()
    {
        var found = new Label { Style = Styles.Body, KeepsLine = true };
        var term = new TextInput { Name = "Term", Placeholder = "متنی از برنامه", IsMultiLine = true };
        term.Add(new InputSanitizer { inputField = term });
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

    /// <summary>Checks whether the clipboard holds a match history that the game can read.</summary>
    static Column Records()
    {
        var told = new Label { Style = Styles.Small };
        return Card("تاریخچه‌ی بازی‌ها", told, new Button("از حافظه بخوان")
        {
            Name = "ReadRecords", Style = Buttons.Quiet, Pressed = () => told.Text = Read(GameProcess.Current.The<Clipboard>().Text),
        });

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
        var toast = new Button("یک پیام کوتاه") { Name = "Toast", Style = Buttons.Quiet };
        toast.Pressed = () =>
        {
            ShowToast.MyShowToastMethod();
            Toast.Say(toast, "It Worked!");
        };
        var address = new TextInput { Name = "PictureAddress", Placeholder = "نشانی یک عکس" };
        var share = new Button("عکسش را بده") { Name = "Share", Style = Buttons.Quiet, Icon = "icons/share" };
        share.Pressed = () => Share().Detach(share);
        return Card("این دستگاه", hide, toast, address, share, told);

        async Task Hide()
        {
            process.The<Device>().PointerIsFree = false;
            await Wait.Seconds(3);
            process.The<Device>().PointerIsFree = true;
        }

        // A desktop has no share sheet, so the text goes to the clipboard.
        async Task Share()
        {
            if (await DownloadExt.GetRemoteTexture2d(address.Text) is not { } picture) return;
            var path = process.The<DataFolder>().PathOf("shared img.png");
            File.WriteAllBytes(path, picture.ToPng());
            told.Text = process.The<Clipboard>().Text = $"Tarnwick {path}";
        }
    }

    static Column Scenes() => Card("صحنه‌ها", Line(Loads(GalleryScene.Name), Loads(LoginScene.Name)));

    static Button Loads(string scene) => new(scene)
    {
        Name = $"Load {scene}", Style = Buttons.Quiet, Grow = 1, Pressed = () => GameProcess.Current.Scenes.Load(scene).Detach(scene),
    };
}
