namespace Tarnwick.Match.Client;

/// <summary>Tells the player that it is his turn, and lets him hand it on.</summary>
public sealed class TurnPanel : OwnPanel
{
    readonly Label text = new() { Style = Styles.Heading with { Colour = Palette.SaffronLight }, Side = TextSide.Centre };
    public readonly Label nextButtonTimerText = new() { Style = Styles.Small, Side = TextSide.Centre };
    public readonly Button nextButton = new("حرفم تمام شد") { Name = "Next", Style = Buttons.Primary, Icon = "icons/next" };

    public TurnPanel() : base("My turn") => Children = [text, nextButtonTimerText, nextButton];

    public TurnTitle Title
    {
        set => text.Text = value switch
        {
            TurnTitle.Defense => "از خودت دفاع کن!",
            TurnTitle.LastWord => "آخرین حرف‌هایت را بزن!",
            _ when !GameProcess.Current.The<Microphone>().IsRecording => "نظرت را نشان بده!",
            _ => "نوبت توست؛ حرف بزن!",
        };
    }

    /// <summary>The seconds after which he can hand his turn on.</summary>
    public float Locked { set => nextButtonTimerText.Text = $"{value:0} ثانیه‌ی دیگر می‌توانی نوبتت را بدهی"; }
}
