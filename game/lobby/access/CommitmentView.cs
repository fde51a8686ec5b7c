namespace Tarnwick.Lobby;

/// <summary>Asks a player who broke the rules for the first time to keep them from now on. He can't promise before he could have read it.</summary>
public sealed class CommitmentView : LobbySheet
{
    const string violationTemplate = "اولین اخطارت: $1",
        violationDescriptionTemplate = "از سر میز برایمان گفتند: «$1». این‌جا همه با هم خوش‌اند؛ قول بده از این به بعد رعایت کنی.";

    readonly Label textViolation = Title(), textViolationDescription = Text(), textCounter = Text(Styles.Counter);
    public readonly Button
        buttonCommitment = new("قول می‌دهم") { Name = "Commit", Style = Buttons.Primary, Grow = 1 },
        buttonClose = new("بعداً") { Name = "Close commitment", Style = Buttons.Quiet, Grow = 1 },
        buttonCase = new("پرونده‌ام را بشنوم") { Name = "Own case of warning", Style = Buttons.Second, Icon = "icons/scales" };

    public CommitmentView() : base("Commitment") => Things =
    [
        textViolation, textViolationDescription, buttonCase, textCounter,
        new Row { Spacing = 20, Across = Across.Stretch, Children = [buttonCommitment, buttonClose] },
    ];

    /// <param name="hasCase">Whether others have judged it.</param>
    public void Tell(string reason, bool hasCase)
    {
        buttonCase.Active = hasCase;
        textViolation.Text = FilterExtension.FillTemplateString(violationTemplate, [reason]);
        textViolationDescription.Text = FilterExtension.FillTemplateString(violationDescriptionTemplate, [reason]);
    }

    /// <summary>The seconds that he still has to read; at 0 he can promise.</summary>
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
