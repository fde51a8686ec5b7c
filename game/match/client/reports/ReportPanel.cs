namespace Tarnwick.Match.Client;

/// <summary>Asks for the reason of a report.</summary>
public sealed class ReportPanel : View
{
    readonly Label name = new() { Style = Styles.Heading, Side = TextSide.Centre };
    readonly Label left = new("…") { Style = Styles.Small, Side = TextSide.Centre };
    readonly Label description = new() { Style = Styles.Small with { Colour = Palette.SaffronLight }, Side = TextSide.Centre, Size = new(0, 100) };
    readonly Button send = new("گزارش بده") { Name = "Send report", Style = Buttons.Danger, Icon = "icons/report", Grow = 1 };
    readonly Toggle[] rows;
    readonly ReportScriptableObjectHud[] reasons;

    public ReportPanel(ReportScriptableObjectHud[] reasons) : base("Report")
    {
        this.reasons = reasons;
        rows =
        [
            .. reasons.Select(reason => new Toggle(reason.title, ToggleKind.Check)
            {
                Name = $"Reason {(int)reason.reportId}", Style = Controls.Theme.Toggle with { Padding = new(0, 14) }, Changed = on => Tick(reason, on),
            }),
        ];
        Anchor = Anchor.Fill;
        Style = Panels.Curtain;
        Transition = Transition.Rise;
        Escaped = Hide;
        Children =
        [
            new Column
            {
                MaxSize = LobbyLooks.Readable, Spacing = 24, Across = Across.Stretch,
                Children =
                [
                    name, left,
                    new Column { Style = Panels.Well, Across = Across.Stretch, Children = [.. rows] },
                    description,
                    new Row
                    {
                        Spacing = 20,
                        Children = [send, new Button("بی‌خیال") { Name = "Close report", Style = Buttons.Quiet, Grow = 1, Pressed = Hide }],
                    },
                ],
            }.AsSheet(),
        ];
        send.Pressed = () =>
        {
            Hide();
            if (Reason is { } reason) Sent?.Invoke(reason);
        };
    }

    public Action<ReportId>? Sent { get; set; }

    public ReportId? Reason { get; private set; }

    public string TitleOf(int reason) => Array.Find(reasons, known => (int)known.reportId == reason)?.title ?? "";

    /// <summary>Number of reports that the player still has in this match.</summary>
    public int Left { set => left.Text = value > 0 ? $"در این بازی {value} گزارش دیگر داری." : "فعلاً نمی‌توانی گزارش بدهی."; }

    public void Ask(string player)
    {
        name.Text = $"{player} چه کرد؟";
        foreach (var row in rows) row.IsOn = false;
        Tick(null, false);
        Show();
    }

    void Tick(ReportScriptableObjectHud? ticked, bool on)
    {
        if (on)
            for (var i = 0; i < rows.Length; i++)
                if (reasons[i] != ticked) rows[i].IsOn = false;
        Reason = on ? ticked?.reportId : null;
        send.Interactable = on;
        description.Text = on ? ticked?.description ?? "" : "";
    }
}
