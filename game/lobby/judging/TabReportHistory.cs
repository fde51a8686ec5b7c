namespace Tarnwick.Lobby;

/// <summary>The player's reports about others, and their results.</summary>
public sealed class TabReportHistory : BaseReportTab
{
    readonly ReportPage page;
    readonly Label textConfirmReport = ReportPage.Number(), textRejectReport = ReportPage.Number(), textInProgressesReport = ReportPage.Number();
    readonly Column rectContentParent = new() { Spacing = 16 };
    int lastBuild;

    public TabReportHistory(ReportPage page) : base(page, ("ReportHistoryTutorial", "History_Tutorial_Seen"))
    {
        (this.page, TabName) = (page, ReportTabs.History);
        page.Things.Add(ReportPage.Numbers(("در راه", textInProgressesReport), ("پذیرفته", textConfirmReport), ("ردشده", textRejectReport)));
        page.Things.Add(rectContentParent);
    }

    public override void RunCommand(string commandName, ITabCommandData? iArgs) => throw new NotImplementedException($"{TabName} obeys no commands.");

    public override void Active()
    {
        EventTracerExtensions.AddEvent("Tap Report History");
        base.Active();
    }

    public override void Sync(ReportSyncInfo info)
    {
        base.Sync(info);
        textInProgressesReport.Text = $"{info.InProgressReport}";
        textConfirmReport.Text = $"{info.AcceptsReport}";
        textRejectReport.Text = $"{info.RejectsReport}";
        CreateContents(info.ReportHistoryInfos).Detach(page);
    }

    async Task CreateContents(ReportHistoryInfo[] reports)
    {
        var mine = ++lastBuild;
        var rows = new List<UiContentReportHistory>();
        foreach (var report in reports)
        {
            var role = (await MasterJobManager.DoJob(new MasterJobGetCharacterHudInfo(report.CharacterName))).Info;
            rows.Add(new(report, role?.icon, (await ReasonOf(report.ReportReason))?.title ?? ""));
        }
        // A newer answer has arrived meanwhile.
        if (mine != lastBuild || page.IsDestroyed) return;
        rectContentParent.DestroyChildrenNow();
        foreach (var row in rows) rectContentParent.Add(row);
        page.Nothing.Clear();
        page.Things.Active = rows.Count > 0;
        if (rows.Count == 0) page.Nothing.Empty("هنوز کسی را گزارش نداده‌ای", "اگر سر میز کسی آزارت داد، همان‌جا گزارشش بده.");
    }
}

/// <summary>A report by the player: about whom, why, and its state.</summary>
public sealed class UiContentReportHistory : Row
{
    /// <summary>For accepted, rejected and all other reports.</summary>
    static readonly (string Text, Colour Colour)[] stats = [("پذیرفته", Palette.Success), ("ردشده", Palette.PomegranateLight),
        ("در راه", Palette.SaffronLight)];

    public UiContentReportHistory(ReportHistoryInfo report, string? icon, string reason)
    {
        var (text, colour) = stats[GetRectStatIndex(report.State)];
        (Style, Spacing) = (Panels.Card with { Padding = new(28, 20) }, 22);
        Children =
        [
            new Image(icon ?? "icons/report") { Size = new(88), Tint = Palette.TurquoiseLight },
            new Column
            {
                Grow = 1,
                Children =
                [
                    new Label(report.DisplayName) { Style = Styles.Body with { Weight = 700 }, AsWritten = true, MaxLines = 1 },
                    new Label(reason) { Style = Styles.Small, MaxLines = 1, Active = reason.Length > 0 },
                ],
            },
            new Panel { Style = Panels.Chip with { Fill = colour.Fade(.18f), Padding = new(24, 8) },
                Children = [new Label(text) { Style = Styles.Small with { Colour = colour } }] },
        ];
    }

    static int GetRectStatIndex(string state) => state switch { "Accept" => 0, "Reject" => 1, _ => 2 };
}
