namespace Tarnwick.Lobby;

/// <summary>Shows what upheld reports have cost the player, for how long, and what lifts it.</summary>
public sealed class BanView : LobbySheet
{
    readonly Label textReason, textTime;
    readonly Column limitsParent;
    public readonly Button buttonClose;

    public BanView() : this(
        Text(), Text(Styles.Heading with { Colour = Palette.SaffronLight }), new() { Spacing = 16 }, new("فهمیدم") { Name = "Close ban", Style = Buttons.Primary })
    {
    }

    BanView(Label reason, Label time, Column limits, Button close) : base("Ban", Title("مدتی مهمان این میز نیستی"), reason, time, limits, close) =>
        (textReason, textTime, limitsParent, buttonClose, ClosedBy) = (reason, time, limits, close, close);

    public void TellReason(string reason) => textReason.Text = reason;

    /// <summary>How long the limit lasts that the player has just met.</summary>
    public void TellTime(LimitsData limit)
    {
        var left = limit.GetMaxTimeLimit;
        textTime.Text = limit.Type == LimitsData.Forever ? "برای همیشه"
            : left.TotalDays > 0 ? $"{left.TotalDays} روز و {Clock(left)}" : Clock(left);
    }

    public void TellLimits(IEnumerable<LimitsData> limits)
    {
        foreach (var old in limitsParent.Children.ToArray()) old.DestroyNow();
        foreach (var limit in limits) limitsParent.Add(new UiContentLimit(limit));
    }

    internal static string Clock(Date left) => $"{left.Hour}:{left.Minute:00}:{left.Second:00}";
}

/// <summary>A limit with its conditions.</summary>
public sealed class UiContentLimit : Column
{
    public UiContentLimit(LimitsData limit)
    {
        (Style, Spacing) = (Panels.Well, 8);
        if (GetPersianLimitName(limit.Name) is { Length: > 0 } name) Add(new Label(name) { Style = Styles.Body with { Weight = 700 } });
        if (limit.Type == LimitsData.Forever) Add(new Label("برای همیشه") { Style = Styles.Small });
        if (limit.Type == LimitsData.Temporary)
            foreach (var condition in limit.Conditions) Add(Row(condition));
    }

    static Row Row(BaseLimitCondition condition) => new()
    {
        Spacing = 16,
        Children =
        [
            new Image(condition.GetIcon) { Size = new(48), Tint = Palette.CreamMuted },
            new Label(Text(condition)) { Style = Styles.Small, Grow = 1 },
            new Image("icons/check") { Size = new(48), Tint = Palette.Success, Active = condition.Completed },
        ],
    };

    static string Text(BaseLimitCondition condition) => condition switch
    {
        TimeLimitCondition { Completed: false, RemainingTime: var left } => left.TotalDays > 0 ? $"{left.TotalDays} روز و {BanView.Clock(left)} مانده" : $"{BanView.Clock(left)} مانده",
        TimeLimitCondition => "وقتش گذشت",
        _ => $"{condition.GetContent()} برد",
    };

    static string GetPersianLimitName(string name) => name switch
    {
        "Play" or ReportJobName.LIMIT_PLAY_RANKED_MATCH => "بازی با غریبه‌ها و دوستان",
        "ChangeName" => "عوض کردن اسم",
        "Communication" => "پیام و گفتگو",
        _ => "",
    };
}
