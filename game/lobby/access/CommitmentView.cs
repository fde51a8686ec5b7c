namespace Tarnwick.Lobby;

/// <summary>Asks a player to promise, after his first offence, that he will follow the rules. The button is locked until there was time to read.</summary>
public sealed class CommitmentView : LobbySheet
{
    const string violationTemplate = "اولین اخطارت: $1",
        violationDescriptionTemplate = "برایمان گفتند: «$1». این‌جا همه با هم خوش‌اند؛ قول بده از این به بعد رعایت کنی.";

    readonly Label textViolation = Title(), textViolationDescription = Text(), textCounter = Text(Styles.Counter);
    public readonly Button
        buttonCommitment = new("قول می‌دهم") { Name = "Commit", Style = Buttons.Primary, Grow = 1 },
        buttonClose = new("بعداً") { Name = "Close commitment", Style = Buttons.Quiet, Grow = 1 },
        buttonCase = new("پرونده‌ام را ببینم") { Name = "Own case of warning", Style = Buttons.Second, Icon = "icons/scales" };

    public CommitmentView() : base("Commitment") => Things =
    [
        textViolation, textViolationDescription, buttonCase, textCounter,
        new Row { Spacing = 20, Across = Across.Stretch, Children = [buttonCommitment, buttonClose] },
    ];

    /// <param name="hasCase">Whether it was judged by players, so that there is a case to look at.</param>
    public void Tell(string reason, bool hasCase)
    {
        buttonCase.Active = hasCase;
        textViolation.Text = FilterExtension.FillTemplateString(violationTemplate, [reason]);
        textViolationDescription.Text = FilterExtension.FillTemplateString(violationDescriptionTemplate, [reason]);
    }

    /// <summary>Seconds until the button is unlocked.</summary>
    public int Seconds
    {
        set
        {
            textCounter.Text = $"{value}";
            textCounter.Active = value > 0;
            buttonCommitment.Interactable = value <= 0;
        }
    }
}
