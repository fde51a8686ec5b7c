namespace Tarnwick.Match.Client;

/// <summary>Tells the player that it is his turn, and lets him end it.</summary>
public sealed class TurnPanel : OwnPanel
{
    readonly Label text = new()
    {
        Style = Styles.Heading with { Size = 44, Colour = Palette.SaffronLight }, Side = TextSide.Centre, MaxLines = 2, SmallestSize = 30, Grow = 1,
    };

    /// <summary>Seconds until he can end his turn, shown on the button.</summary>
    public readonly Label nextButtonTimerText = new() { Style = Styles.Button with { Colour = Palette.Indigo } };
    public readonly Button nextButton = new("حرفم تمام شد")
    {
        Name = "Next", Icon = "icons/next", Spacing = 14, Style = Beside(Buttons.ByHand),
    };

    /// <summary>For players without a microphone, or who prefer gestures.</summary>
    public readonly OpinionButtons opinions = new();

    public TurnPanel() : base("My turn")
    {
        nextButton.Add(nextButtonTimerText);
        // Beside the button, two lines must not be higher than it, or they would cover the names of the nearest players.
        text.Shaped(static (text, isWide) => text.Style = text.Style with { Size = isWide ? 44 : 34 });
        Children = [InOneRow(text, nextButton), opinions];
    }

    public TurnTitle Title
    {
        set => text.Text = value switch
        {
            TurnTitle.Defense => "از خودت دفاع کن!",
            TurnTitle.LastWord => "آخرین حرف‌هایت را بزن!",
            _ when !GameProcess.Current.The<Microphone>().IsPluggedIn => "نوبت توست؛ نظرت چیست؟",
            _ => "نوبت توست؛ حرف بزن!",
        };
    }

    public float Locked { set => nextButtonTimerText.Text = $"{value:0}"; }
}
