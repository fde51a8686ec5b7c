namespace Tarnwick.Match.Client;

/// <summary>The last page of a match: how it ended for the player, who has won, who was who, and what it was worth.</summary>
public sealed class GameOverView : View
{
    /// <summary>As much of the result as is seen at once where the window is high enough.</summary>
    const float ListHeight = 960;

    readonly Image emblem = new() { Size = new(130) };
    readonly Label textOutcome = new() { Style = Styles.Title with { Size = 84 } };
    readonly Label textWinner = new() { Style = Styles.Heading };
    readonly Label textReason = new() { Style = Styles.Small with { Colour = Palette.Cream } };
    readonly Label textSessionTime = new() { Style = Styles.Small };
    readonly Label textNote = new() { Style = Styles.Small, Side = TextSide.Centre };
    readonly Column rows = new() { Spacing = 4 };
    readonly ScrollView list = new("Results");
    readonly Dictionary<string, UiContentPlayerMatchResult> players = [];

    public readonly Button buttonScores = new() { Name = "Explain scores", Style = Buttons.Round, Icon = "icons/question", Active = false };
    public readonly Button buttonAgain = new("یک دست دیگر") { Name = "Again", Style = Buttons.Primary, Icon = "icons/mask", Grow = 1 };
    public readonly Button buttonBack = new("برگردیم") { Name = "Back", Style = Buttons.Quiet, Icon = "icons/leave" };

    /// <param name="talk">By which the players talk on.</param>
    public GameOverView(Widget talk) : base("End")
    {
        list.Add(rows);
        (Anchor, Style, Transition) = (Anchor.Fill, Panels.Curtain, Transition.Fade);
        Children =
        [
            new Column
            {
                Style = Panels.Popup, Spacing = 16, Size = new(960, 0),
                Children =
                [
                    new Row
                    {
                        Spacing = 24, Across = Across.Centre,
                        Children = [emblem, new Column { Grow = 1, Children = [textOutcome, textWinner, textReason, textSessionTime] }, buttonScores],
                    },
                    textNote,
                    new Column { Grow = 1, Style = Panels.Well, Padding = new(12), MaxSize = new(float.PositiveInfinity, ListHeight), Across = Across.Stretch, Children = [list] },
                    talk,
                    new Row { Spacing = 20, Children = [buttonAgain, buttonBack] },
                ],
            },
        ];
    }

    /// <param name="side">The player's own, if he had one.</param>
    /// <param name="note">What else must be known of the match.</param>
    public void Announce(TeamNames winner, TeamNames? side, string time, string note)
    {
        foreach (var old in rows.Children.ToArray()) old.Destroy();
        players.Clear();
        (emblem.Picture, textWinner.Colour) = (Sides.EmblemOf(winner), Sides.TextOf(winner));
        textWinner.Text = winner switch
        {
            TeamNames.Citizen => "شهر برنده شد",
            TeamNames.Mafia => "مافیا برنده شد",
            TeamNames.Independent => "یک نفر به‌تنهایی برد",
            _ => "بازی بدون برنده تمام شد",
        };
        textReason.Text = winner switch
        {
            TeamNames.Citizen => "دیگر مافیایی سر میز نمانده بود.",
            TeamNames.Mafia => "شهر مافیا را به‌موقع پیدا نکرد.",
            TeamNames.Independent => "می‌خواست با رأی شهر بیرون برود، و رفت.",
            _ => "",
        };
        textReason.Active = textReason.Text.Length > 0;
        textOutcome.Active = side is not null && winner != TeamNames.Unknown;
        (textOutcome.Text, textOutcome.Colour) = side == winner ? ("بردی!", Palette.SaffronLight) : ("باختی", Palette.CreamMuted);
        (textSessionTime.Text, textNote.Text, textNote.Active) = (time, note, note.Length > 0);
    }

    /// <summary>A heading over those who only watched.</summary>
    public void AddHeading(string text) => rows.Add(new Label(text) { Style = Styles.Caption });

    public void Add(UiContentPlayerMatchResult player)
    {
        rows.Add(player);
        players[player.UniqId] = player;
        player.Opened = () => list.BringIntoView(player);
    }

    /// <summary>Brings a player's place into view.</summary>
    public void Seek(string uniqId)
    {
        if (Find(uniqId) is { } player) list.BringIntoView(player);
    }

    public UiContentPlayerMatchResult? Find(string uniqId) => players.GetValueOrDefault(uniqId);
}
