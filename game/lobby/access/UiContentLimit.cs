namespace Tarnwick.Lobby;

/// <summary>A limit with its remaining time and its conditions.</summary>
public sealed class UiContentLimit : Row
{
    readonly UiContentCircleProgress circle;
    readonly UiContentLimitCondition[] conditions;

    public UiContentLimit(LimitsData limit)
    {
        (Style, Spacing) = (Panels.Well, 28);
        circle = new(limit);
        conditions = limit.Type == LimitsData.Forever
            ? [] : [.. limit.Conditions.Select((condition, at) => new UiContentLimitCondition(condition, limit.Conditions.Count > 1 ? at + 1 : 0))];
        Children =
        [
            circle,
            new Column
            {
                Grow = 1, Spacing = 6,
                Children =
                [
                    new Label(GetPersianLimitName(limit.Name)) { Style = Styles.Body with { Weight = 700 } },
                    new Label("برای همیشه") { Style = Styles.Small, Active = limit.Type == LimitsData.Forever },
                    .. conditions,
                ],
            },
        ];
        Sync();
    }

    public void Sync()
    {
        circle.Sync();
        foreach (var condition in conditions) condition.Sync();
    }

    static string GetPersianLimitName(string name) => name switch
    {
        "Play" => "هر بازی، همگانی یا دوستانه",
        "ChangeName" or ReportJobName.LIMIT_RENAME => "عوض کردن اسم",
        "Communication" => "پیام و گفت‌وگو",
        ReportJobName.LIMIT_PLAY_RANKED_MATCH => "بازی همگانی",
        ReportJobName.LIMIT_JOIN_JUSTCHATTING_LOBBY => "میزهای گپ",
        ReportJobName.LIMIT_CREATE_LOBBY => "چیدن میز دوستان",
        ReportJobName.LIMIT_ACCESS_SOCIAL_FEATURE => "دوستان و پیام‌ها",
        ReportJobName.LIMIT_ACCESS_REVIEW_REPORT => "داوری",
        _ => "بعضی کارها",
    };
}

/// <summary>A condition that ends a limit.</summary>
public sealed class UiContentLimitCondition : Row
{
    readonly BaseLimitCondition condition;
    readonly Label content = new() { Style = Styles.Small, Grow = 1 };
    readonly Image finish = new("icons/check") { Size = new(44), Tint = Palette.Success };

    /// <param name="number">0 if it is the only one.</param>
    public UiContentLimitCondition(BaseLimitCondition condition, int number)
    {
        (this.condition, Spacing) = (condition, 12);
        Children =
        [
            new Label($"{number}.") { Style = Styles.Small, Active = number > 0 },
            new Image(condition.GetIcon) { Size = new(44), Tint = Palette.CreamMuted },
            content, finish,
        ];
    }

    public void Sync() => (content.Text, finish.Active) = (condition switch
    {
        TimeLimitCondition { Completed: false, RemainingTime: var left } => $"{TimeLeft.Text(left)} مانده",
        TimeLimitCondition => "وقتش گذشت",
        _ => $"{condition.GetContent().Replace("/", " از ", StringComparison.Ordinal)} برد",
    }, condition.Completed);
}

/// <summary>A limit's time as a star that empties.</summary>
public sealed class UiContentCircleProgress : Panel
{
    readonly TimeLimitCondition? time;
    readonly Image circle = new("ornament/shamseh") { Anchor = Anchor.Fill, Tint = Palette.Saffron, FillWay = FillWay.CounterClockwise };

    public UiContentCircleProgress(LimitsData limit)
    {
        time = limit.Type == LimitsData.Forever ? null : limit.Conditions.OfType<TimeLimitCondition>().FirstOrDefault();
        (Size, Active) = (new(140), limit.Type == LimitsData.Forever || time is not null);
        Children =
        [
            new Image("ornament/shamseh") { Anchor = Anchor.Fill, Tint = Palette.Border }, circle,
            new Image(limit.Type == LimitsData.Forever ? "icons/lock" : "icons/clock") { Anchor = Anchor.Centre, Size = new(64), Tint = Palette.Indigo },
        ];
    }

    /// <summary>The star stays full for a limit without end.</summary>
    public void Sync() => circle.Fill = time?.Share ?? 1;
}
