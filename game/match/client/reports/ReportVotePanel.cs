namespace Tarnwick.Match.Client;

/// <summary>Lets the player vote on a report, and shows the others' votes.</summary>
public sealed class ReportVotePanel : OwnPanel
{
    public readonly Button buttonAccept = new("موافقم") { Name = "Accept report", Style = Buttons.Danger, Grow = 1 };
    public readonly Button buttonDenied = new("مخالفم") { Name = "Reject report", Style = Buttons.Second, Grow = 1 };
    public readonly Button buttonIdleClose = new("بی‌خیال") { Name = "Close report vote", Style = Buttons.Quiet };
    readonly Label textReport = new() { Style = Styles.Body, Side = TextSide.Centre }, textVotes = new() { Style = Styles.Small, Side = TextSide.Centre };

    public ReportVotePanel() : base("Report vote")
    {
        Active = false;
        Children = [textReport, textVotes, new Row { Spacing = 16, Children = [buttonAccept, buttonDenied] }, buttonIdleClose];
    }

    public void Ask(string reporter, string reported, string reason) =>
        textReport.Spans = Markup.Read($"{reporter} از {reported} گزارش داده است: {reason}");

    public void Count(int seconds, int acceptors, int deniders) => textVotes.Text = $"{acceptors} موافق، {deniders} مخالف؛ {seconds} ثانیه مانده";
}
