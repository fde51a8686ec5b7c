namespace Tarnwick.Lobby;

/// <summary>A report against the player that others had to judge.</summary>
public sealed record ReportCaseData(int ReportId, int CaseId, int ReasonId);

/// <summary>Shows what upheld reports have cost the player, for how long, what lifts it, and with whom he can talk about it.</summary>
public sealed class BanView : LobbySheet
{
    /// <summary>The greatest height of the list. More is scrolled, so that the foot stays in sight.</summary>
    const float Highest = 820;

    readonly Label textReason = Text();
    readonly Column limitsParent = new() { Spacing = 16 }, casesParent = new() { Style = Panels.Well, Spacing = 20 };
    public readonly Button
        detailButton = new("پرونده‌ام را بشنوم") { Name = "Own cases of ban", Style = Buttons.Second, Icon = "icons/scales" },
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

    /// <param name="cases">Each with its reason, which not everybody knows.</param>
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

    /// <summary>Shows how much time is left now.</summary>
    public void Sync()
    {
        foreach (var limit in limitsParent.Children.OfType<UiContentLimit>()) limit.Sync();
    }
}
