namespace Tarnwick.Match.Client;

/// <summary>Replaces the countdown while a moderator pauses the match.</summary>
public sealed class PausePanel : Panel
{
    readonly Label textTimer = new() { Style = Styles.Counter with { Size = 76, Colour = Palette.TurquoiseLight } };
    readonly Label text = new() { Style = Styles.Body, Side = TextSide.Centre, MaxSize = new(560, 0) };

    public PausePanel() : base("Pause")
    {
        Style = Panels.Card;
        Active = false;
        Children =
        [
            new Column
            {
                Spacing = 14, Across = Across.Centre,
                Children = [new Image("icons/hourglass") { Size = new(90), Tint = Palette.TurquoiseLight }, textTimer, text],
            },
        ];
    }

    /// <summary>Seconds until the match goes on.</summary>
    public float Left { set => textTimer.Text = value.ToString("0", System.Globalization.CultureInfo.InvariantCulture); }

    public bool IsModerators { set => text.Text = value ? "بازی را نگه داشته‌ای" : "ناظر گفته است کمی صبر کنیم"; }
}
