namespace Tarnwick.Lobby;

/// <summary>Reports upheld against the player. He can hear the recordings, and protest.</summary>
public sealed class TabReportReceived : BaseReportTab, ITickableClass
{
    readonly ReportPage page;
    readonly Component owner;
    readonly Label protestCountText = new() { Style = Styles.Small, Side = TextSide.Centre };
    readonly Label roundText = new() { Style = Styles.Caption, Active = false };
    readonly Column parent = new() { Spacing = 20 };
    readonly Errand errand = new();

    ReportCaseData[] highlighted = [];
    string storageUrl = "";
    int protestCount, lastBuild;

    public TabReportReceived(ReportPage page, Component owner) : base(page, ("ReceivedReportsTutorial", "ReceivedReports_Tutorial_Seen"))
    {
        this.page = page;
        this.owner = owner;
        TabName = ReportTabs.ReceivedReports;
        page.Things.Add(roundText);
        page.Things.Add(parent);
        page.Things.Add(protestCountText);
    }

    IEnumerable<UiContentReportReceived> Rows => parent.Children.OfType<UiContentReportReceived>();

    public override void Active()
    {
        base.Active();
        UpdateRoundText().Detach(page);
    }

    /// <summary>Sets the heading: during a season the listed reports count for it.</summary>
    async Task UpdateRoundText()
    {
        if (roundText.Active || await VellApi.GetRoundData(0) is not { Success: true, RoundChangeInfo.Remaining.IsNegative: false }) return;
        roundText.SetTerm("تخلفات");
        roundText.Active = true;
    }

    public override void InActive()
    {
        base.InActive();
        foreach (var row in Rows) row.Voice.Stop().Detach(page);
    }

    public void Tick()
    {
        foreach (var row in Rows) row.Voice.Tick();
    }

    public override void RunCommand(string commandName, ITabCommandData? iArgs)
    {
        if (commandName != ReportTabs.ActiveReportCases || iArgs is not CaseCommandData cases) return;
        highlighted = cases.ReportCasesData;
        ActiveAndGoToReportCases();
    }

    public override void Sync(ReportSyncInfo info)
    {
        base.Sync(info);
        storageUrl = info.StorageUrl;
        Count(info.ProtestCount);
        CreateContents(info.OwnReportsInfo).Detach(page);
    }

    void Count(int protests)
    {
        protestCount = Math.Max(0, protests);
        protestCountText.Text = protestCount > 0 ? $"این ماه {protestCount} بار دیگر می‌توانی اعتراض کنی." : "اعتراض‌های این ماهت تمام شده.";
    }

    async Task CreateContents(OwnReportInfo[] reports)
    {
        var mine = ++lastBuild;
        var rows = new List<UiContentReportReceived>();
        foreach (var report in reports)
        {
            var row = new UiContentReportReceived(report, await ReasonOf(report.ReasonId.ToInt()));
            row.Voice.Fetch = async () =>
                await errand.Ask(owner, () => VellApi.GetAudioFileInPath(storageUrl, report.DataId, isOwn: true)) is { Success: true, Path: var path }
                    ? path : null;
            row.protestButton.Pressed = () => Protest(row).Detach(page);
            rows.Add(row);
        }
        // A newer answer has arrived meanwhile.
        if (mine != lastBuild || page.IsDestroyed) return;
        foreach (var row in Rows) await row.Voice.Stop();
        parent.DestroyChildrenNow();
        foreach (var row in rows) parent.Add(row);
        page.Nothing.Clear();
        page.Things.Active = rows.Count > 0;
        if (rows.Count == 0) page.Nothing.Empty("پرونده‌ات پاک است", "همین‌طور خوش‌اخلاق بمان؛ میزها جای تو را دارند.");
        ActiveAndGoToReportCases();
    }

    /// <summary>Scrolls to the reports that the player wants to see, once they are loaded.</summary>
    void ActiveAndGoToReportCases()
    {
        foreach (var row in Rows) row.IsHighlighted = Array.Exists(highlighted, one => $"{one.CaseId}" == row.ReportId);
        if (Rows.FirstOrDefault(static row => row.IsHighlighted) is { } first) page.List.BringIntoView(first);
    }

    async Task Protest(UiContentReportReceived row)
    {
        if (!await new Gates(FeatureName.REVIEW_AGAIN_REQUEST).Pass()) return;
        if (protestCount > 0) await Popups.Ask("Report", "BeSureToProtest", () => TryProtestToReportResult(row).Detach(page), null);
        else await Popups.Tell("Report", "CantProtestAnymore");
    }

    async Task TryProtestToReportResult(UiContentReportReceived row)
    {
        if (await errand.Ask(owner, () => VellApi.ProtestToReportResult(row.ReportId.ToInt())) is not { Success: true } answer) return;
        if (answer.Result == "Registered")
        {
            row.ChangeProtestStatus("ReviewAgain");
            Count(protestCount - 1);
        }
        await Popups.Tell("Report", answer.Result switch
        {
            "Registered" => "ProtestRegistered",
            "Havent Anymore" => "CantProtestAnymore",
            _ => "ProtestAccessDenied",
        });
    }
}

/// <summary>A report that was upheld against the player.</summary>
public sealed class UiContentReportReceived : Column
{
    readonly Label reasonText = new() { Style = Styles.Heading }, aboutText = new() { Style = Styles.Small },
        protestText = new() { Style = Styles.Body with { Size = 38 }, Side = TextSide.Centre };
    readonly Image header = new() { Size = new(96) };
    readonly bool canBeHeard;

    /// <param name="reason">Null if this version doesn't know it.</param>
    public UiContentReportReceived(OwnReportInfo report, ReportScriptableObjectHud? reason)
    {
        ReportId = report.Id;
        canBeHeard = report.DataId.Length > 0;
        Spacing = 20;
        Across = Across.Stretch;
        reasonText.Text = reason?.title ?? "گزارش";
        aboutText.Text = reason?.description ?? "";
        aboutText.Active = reason is not null;
        Voice.Active = canBeHeard;
        Children = [new Row { Spacing = 24, Children = [header, new Column { Grow = 1, Spacing = 4, Children = [reasonText, aboutText] }] }, Voice,
            protestText, protestButton];
        IsHighlighted = false;
        ChangeProtestStatus(report.ProtestStatus);
    }

    public string ReportId { get; }
    public Recording Voice { get; } = new();
    public readonly Button protestButton = new("اعتراض دارم") { Name = "Protest", Style = Buttons.Second, Icon = "icons/scales" };

    public bool IsHighlighted
    {
        get;
        set => (field, Style) = (value, value ? Panels.Card with { Border = new(Palette.Saffron, 4) } : Panels.Card);
    }

    public void ChangeProtestStatus(string status)
    {
        (header.Picture, header.Tint) = status == "Accept" ? ("icons/thumb-up", Palette.Success) : ("icons/warning", Palette.PomegranateLight);
        protestButton.Active = status == "None" && canBeHeard;
        protestText.Text = status switch
        {
            "ReviewAgain" => "سه داور دیگر دارند از نو گوش می‌دهند.",
            "Accept" => "حق با تو بود؛ جریمه‌اش پاک شد.",
            "Reject" => "داورهای دیگر هم همین را گفتند.",
            _ when !canBeHeard => "صدایی نیست که بشنوی. اگر حرفی داری، برایمان نامه بنویس.",
            _ => "",
        };
        protestText.Active = protestText.Text.Length > 0;
    }
}
