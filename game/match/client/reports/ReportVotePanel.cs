namespace Tarnwick.Match.Client;

/// <summary>Lets the player vote on a report, and shows the others' votes.</summary>
public sealed class ReportVotePanel : OwnPanel
{
    const string Agree = "موافقم", Disagree = "مخالفم";

    public readonly Button buttonAccept = new(Agree) { Name = "Accept report", Style = Buttons.Danger, Grow = 1 };
    public readonly Button buttonDenied = new(Disagree) { Name = "Reject report", Style = Buttons.Second, Grow = 1 };

    /// <summary>Closes the question early, which also happens when its time is over.</summary>
    public readonly Button buttonIdleClose = new() { Name = "Close report vote", Icon = "icons/close", Style = Buttons.Quiet };

    readonly Label textReport = new() { Style = Styles.Body, Side = TextSide.Centre };

    public ReportVotePanel() : base("Report vote")
    {
        Active = false;
        Children = [textReport, new Row { Spacing = 16, Wraps = true, Across = Across.Stretch, Children = [buttonAccept, buttonDenied, buttonIdleClose] }];
    }

    public void Ask(string reporter, string reported, string reason) =>
        textReport.Spans = Markup.Read($"{reporter} گزارش {reported} را داده است: {reason}");

    public void Count(int seconds, int acceptors, int deniders)
    {
        buttonAccept.Text = $"{Agree} {acceptors}";
        buttonDenied.Text = $"{Disagree} {deniders}";
        buttonIdleClose.Text = $"{seconds}";
    }
}
