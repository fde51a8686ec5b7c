namespace Tarnwick.Lobby;

/// <summary>Asks a player who broke the rules for the first time to keep them from now on. He can't promise before he could have read it.</summary>
public sealed class CommitmentView : View
{
    const string violationTemplate = "اولین اخطارت: $1", violationDescriptionTemplate = "از سر میز برایمان گفتند: «$1». این‌جا همه با هم خوش‌اند؛ قول بده رعایت کنی تا دوباره بنشینی.";

    readonly Label textViolation = new() { Style = Styles.Heading, Side = TextSide.Centre };
    readonly Label textViolationDescription = new() { Style = Styles.Body, Side = TextSide.Centre };
    readonly Label textCounter = new() { Style = Styles.Counter, Side = TextSide.Centre };
    public readonly Button buttonCommitment = new("قول می‌دهم") { Name = "Commit", Style = Buttons.Primary, Grow = 1 };
    public readonly Button buttonClose = new("باشد برای بعد") { Name = "Close commitment", Style = Buttons.Quiet, Grow = 1 };

    public CommitmentView() : base("Commitment")
    {
        (Anchor, Style, Transition) = (Anchor.Fill, Panels.Curtain, Transition.Rise);
        Children =
        [
            new Column
            {
                Anchor = Anchor.AcrossBottom, Inset = new(0, 0, 0, -64), MaxSize = LobbyLooks.Readable, Style = Panels.Sheet, Spacing = 28,
                Children =
                [
                    textViolation, textViolationDescription, textCounter,
                    new Row { Spacing = 20, Across = Across.Stretch, Children = [buttonCommitment, buttonClose] },
                ],
            },
        ];
    }

    public void Tell(string reason)
    {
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
