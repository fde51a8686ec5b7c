namespace Tarnwick.Lobby;

/// <summary>A report against the player that was judged.</summary>
public sealed record ReportCaseData(int ReportId, int CaseId, int ReasonId);

/// <summary>Shows the penalties for upheld reports: what is forbidden, for how long, what ends it, and whom the player can ask about it.</summary>
public sealed class BanView : LobbySheet
{
    /// <summary>Greatest height of the list. A longer one is scrolled, so that the buttons below stay visible.</summary>
    const float Highest = 820;

    readonly Label textReason = Text();
    readonly Column limitsParent = new() { Spacing = 16 }, casesParent = new() { Style = Panels.Well, Spacing = 20 };
    public readonly Button
        detailButton = new("پرونده‌ام را ببینم") { Name = "Own cases of ban", Style = Buttons.Second, Icon = "icons/scales" },
        buttonWarningLights = new("چراغ‌های هشدار") { Name = "Lights", Style = Buttons.Quiet, Icon = "icons/warning", Grow = 1 },
        buttonContact = new("با ما حرف بزن") { Name = "Contact", Style = Buttons.Quiet, Icon = "icons/chat", Grow = 1 };

    public BanView() : base("Ban")
    {
        Things =
        [
            Title("این‌ها برایت بسته است"), textReason,
            new ScrollView { MaxSize = new(float.PositiveInfinity, Highest), Children = [new Column { Spacing = 16, Children = [limitsParent, casesParent] }] },
            detailButton,
            new Row { Spacing = 20, Across = Across.Stretch, Children = [buttonWarningLights, buttonContact] },
            Close("Close ban", "بستن", Buttons.Quiet),
        ];
    }

    public void TellReason(string reason) => textReason.Text = reason;

    public void TellLimits(IEnumerable<LimitsData> limits)
    {
        limitsParent.DestroyChildrenNow();
        foreach (var limit in limits) limitsParent.Add(new UiContentLimit(limit));
    }

    /// <param name="cases">Cases with their reasons; null for a reason that this version doesn't know.</param>
    public void TellCases(IEnumerable<(ReportCaseData Case, ReportScriptableObjectHud? Reason)> cases)
    {
        casesParent.DestroyChildrenNow();
        foreach (var (told, reason) in cases)
            casesParent.Add(new Column
            {
                Spacing = 2,
                Children =
                [
                    new Label($"پرونده‌ی {told.CaseId}{(reason is null ? "" : $": {reason.title}")}") { Style = Styles.Body with { Weight = 700 } },
                    new Label(reason?.description ?? "") { Style = Styles.Small },
                ],
            });
        detailButton.Active = casesParent.Active = casesParent.Children.Count > 0;
    }

    /// <summary>Updates the remaining time.</summary>
    public void Sync()
    {
        foreach (var limit in limitsParent.Children.OfType<UiContentLimit>()) limit.Sync();
    }
}
