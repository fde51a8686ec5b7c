namespace Tarnwick.Match.Client;

/// <summary>Explains how players are scored.</summary>
public sealed class UiContentScoreTutorial : View
{
    readonly Column lines = new() { Style = Panels.Well, Spacing = 8 };
    readonly Button close = new("بستن") { Name = "Close scores", Style = Buttons.Quiet };

    public UiContentScoreTutorial() : base("Scores")
    {
        Anchor = Anchor.Fill;
        Style = Panels.Curtain;
        Transition = Transition.Fade;
        close.Pressed = Hide;
        ClosedBy = close;
        Children =
        [
            new Column
            {
                Style = Panels.Popup, Spacing = 24, Size = new(960, 0),
                Children =
                [
                    new Label("امتیازها از کجا می‌آیند؟") { Style = Styles.Heading, Side = TextSide.Centre },
                    new Label("در هر روز بازی می‌سنجیم چقدر درست دیده‌ای، یا چقدر خوب پنهان مانده‌ای. از نصف که بگذرد، امتیاز می‌گیری؛ به نصف نرسد، از دست می‌دهی.") { Style = Styles.Small, Side = TextSide.Centre },
                    lines, close,
                ],
            },
        ];
    }

    public async Task Explain()
    {
        Setup((await VellApi.SyncScoresData()).DataInfos ?? []);
        Show();
    }

    void Setup(ScoreDataInfo[] scores)
    {
        foreach (var old in lines.Children.ToArray()) old.Destroy();
        foreach (var (side, name) in ((string, string)[])[("Citizen", "شهر"), ("Mafia", "مافیا")])
        {
            var own = Array.FindAll(scores, score => score.Name.StartsWith(side, StringComparison.Ordinal) && score.Description.Length > 0);
            if (own.Length == 0) continue;
            lines.Add(new Label(name) { Style = Styles.Caption });
            foreach (var score in own)
                lines.Add(new Row
                {
                    Spacing = 20, Across = Across.Centre,
                    Children =
                    [
                        new Label(score.Description) { Style = Styles.Small with { Colour = Palette.Cream }, Grow = 1 },
                        new Label($"+{score.Score}") { Style = Styles.NamePlate with { Colour = Palette.TurquoiseLight } },
                        new Label($"{-score.Score}") { Style = Styles.NamePlate with { Colour = Palette.PomegranateLight } },
                    ],
                });
        }
        lines.Active = lines.Children.Count > 0;
    }
}
