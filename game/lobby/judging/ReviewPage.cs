namespace Tarnwick.Lobby;

/// <summary>The judge's page: his statistics, and the present case.</summary>
public sealed class ReviewPage : ReportPage
{
    public ReviewPage() : base("Review", "داوری کن")
    {
        buttonsAnswer =
        [
            new("Guilty", "icons/warning", Palette.PomegranateLight), new("Innocent", "icons/thumb-up", Palette.TurquoiseLight),
            new("No opinion", "icons/question", Palette.CreamMuted),
        ];
        Things.Add(main = new()
        {
            Spacing = 24,
            Children =
            [
                new Row { Style = Panels.Card, Spacing = 24, Children = [new Image("icons/scales") { Size = new(96), Tint = Palette.SaffronLight },
                    new Column { Grow = 1, Children = [textReviewCount, textRewardAmountPerTrueReview] }] },
                new Row { Style = Panels.Card, Spacing = 24,
                    Children = [new Image("icons/gift") { Size = new(96), Tint = Palette.SaffronLight }, textGiftCount, buttonClaimReward] },
                new Column
                {
                    Style = Panels.Card, Spacing = 16,
                    Children = [Numbers(("در راه", textInProgressCases), ("درست", textAcceptCases), ("نادرست", textRejectCases)), textClaimedRewards],
                },
                Fairness(),
            ],
        });
        Things.Add(viewCase = new()
        {
            Spacing = 20, Active = false,
            Children =
            [
                new Column
                {
                    Style = Panels.Card, Spacing = 20, Across = Across.Stretch,
                    Children =
                    [
                        new Row { Spacing = 28,
                            Children = [imageRoleIcon, new Column { Grow = 1, Spacing = 4, Children = [textReason, textPlace] }, reviewAgainBG] },
                        Voice,
                    ],
                },
                .. buttonsAnswer,
                Fairness(),
            ],
        });
        foreach (var button in new Widget[] { buttonReviewCase, buttonRecordCase }) Foot.Add(button);
    }

    readonly Column main, viewCase;

    public readonly Label
        textReviewCount = new() { Style = Styles.Body with { Weight = 700 } }, textRewardAmountPerTrueReview = new() { Style = Styles.Small },
        textGiftCount = new() { Style = Styles.Body with { Weight = 700 }, Grow = 1 },
        textClaimedRewards = new() { Style = Styles.Small, Side = TextSide.Centre },
        textInProgressCases = Number(), textAcceptCases = Number(), textRejectCases = Number(),
        textReason = new() { Style = Styles.Heading }, textPlace = new() { Style = Styles.Small };
    public readonly Button
        buttonClaimReward = new("بده بیاید") { Name = "Claim review reward", Style = Buttons.Second with { Padding = new(32, 18) } },
        buttonReviewCase = new("یک پرونده بده") { Name = "Take a case", Style = Buttons.Primary, Icon = "icons/scales" },
            buttonRecordCase = new("رأیم همین است") { Name = "Record verdict", Active = false };
    public readonly Image imageRoleIcon = new() { Size = new(130), Tint = Palette.TurquoiseLight };

    /// <summary>Marks a case that is judged for the second time.</summary>
    public readonly Panel reviewAgainBG = new()
    {
        Style = Panels.Chip, Children = [new Label("دوباره") { Style = Styles.Small with { Colour = Palette.Cream } }],
    };

    /// <summary>Buttons for the answers, in the order of their numbers.</summary>
    public AnswerLine[] buttonsAnswer { get; }
    public Recording Voice { get; } = new();

    /// <summary>Whether a case is shown instead of the rest of the page.</summary>
    public bool HasCase
    {
        get => viewCase.Active;
        set
        {
            viewCase.Active = value;
            buttonRecordCase.Active = value;
            main.Active = !value;
            buttonReviewCase.Active = !value;
            List.NormalisedPosition = 1;
        }
    }

    static Label Fairness() =>
        new("اسمش را نمی‌دانی و او هم تو را نمی‌شناسد. سه نفر رأی می‌دهند؛ اگر مساوی شد، بی‌گناه است.") { Style = Styles.Small, Side = TextSide.Centre };
}

/// <summary>An answer that a judge can give.</summary>
public sealed class AnswerLine : Button
{
    readonly Label text = new() { Style = Styles.Body with { Weight = 700 }, Grow = 1 };
    readonly Image tick = new("icons/check") { Size = new(60), Tint = Palette.SaffronLight };

    public AnswerLine(string name, string icon, Colour colour)
    {
        Name = name;
        Along = Along.Start;
        Spacing = 24;
        foreach (var part in new Widget[] { new Image(icon) { Size = new(72), Tint = colour }, text, tick }) Add(part);
        IsChosen = false;
    }

    public string Answer { set => text.SetTermAndValueParameter(value); }
    public bool IsChosen { set => (Style, tick.Active) = (value ? LobbyLooks.OwnLine : LobbyLooks.Line, value); }
}
