namespace Tarnwick.Match.Client;

/// <summary>The last page of a match: whether the player has won, everybody's role, and the scores.</summary>
public sealed class GameOverView : View
{
    /// <summary>Height of the visible part of the result, if the window is high enough.</summary>
    const float ListHeight = 900;

    const int MostWinners = 5;

    readonly Image emblem = new() { Size = new(64) };
    readonly Label textOutcome = new() { Side = TextSide.Centre };
    readonly Label textWinner = new() { Style = Styles.Heading };
    readonly Label textReason = new() { Style = Styles.Small with { Colour = Palette.Cream }, Side = TextSide.Centre };
    readonly Label textSessionTime = new() { Style = Styles.Small, Side = TextSide.Centre };
    readonly Label textNote = new() { Style = Styles.Small, Side = TextSide.Centre };
    readonly Row winners = new("Winners") { Along = Along.Centre, Across = Across.Start };
    readonly Column rows = new() { Spacing = 4 };
    readonly ScrollView list = new("Results") { KeepsMark = true };

    /// <summary>The player's own result, always visible below the list.</summary>
    readonly Column own = new("Own result") { Across = Across.Stretch };
    readonly Dictionary<string, UiContentPlayerMatchResult> players = [];

    public readonly Button buttonScores = new() { Name = "Explain scores", Style = Buttons.Round, Icon = "icons/question", Active = false };
    public readonly Button buttonOptions = new() { Name = "Options", Style = Buttons.Round, Icon = "icons/more", Active = false };
    public readonly Button buttonAgain = new("یک دست دیگر") { Name = "Again", Style = Buttons.ByHand, Icon = "icons/mask", Grow = 1 };
    public readonly Button buttonBack = new("برگردیم") { Name = "Back", Style = Buttons.Quiet, Icon = "icons/leave" };

    /// <param name="talk">Lets the players go on talking.</param>
    public GameOverView(Widget talk) : base("End")
    {
        list.Add(rows);
        Anchor = Anchor.Fill;
        Style = Panels.Curtain;
        Transition = Transition.Fade;
        (buttonOptions.Anchor, buttonScores.Anchor) = (Anchor.TopLeft, Anchor.TopRight);
        var outcome = new Column
        {
            Across = Across.Stretch,
            Children =
            [
                textOutcome, new Row { Spacing = 14, Along = Along.Centre, Across = Across.Centre, Children = [emblem, textWinner] },
                textReason, textSessionTime,
            ],
        };
        var first = new Panel
        {
            Children = [new Column { Anchor = Anchor.AcrossMiddle, Spacing = 14, Children = [outcome, winners, textNote] }, buttonOptions, buttonScores],
        };
        var results = new Column
        {
            Grow = 1, Style = Panels.Well, Padding = new(12), MaxSize = new(float.PositiveInfinity, ListHeight), Across = Across.Stretch, Children = [list],
        };
        Children =
        [
            new Column
            {
                Style = Panels.Popup, Padding = new(60, 64), Spacing = 14, Across = Across.Stretch,
                Children =
                [
                    first,
                    new Column
                    {
                        Grow = 1, Spacing = 14, Across = Across.Stretch,
                        Children = [results, own, talk, new Row { Spacing = 20, Children = [buttonAgain, buttonBack] }],
                    },
                ],
            }.Shaped((page, isWide) =>
            {
                // In a wide window the list is beside its title.
                page.Upright = !isWide;
                page.Spacing = isWide ? 48 : 14;
                page.Size = new(isWide ? 1900 : 960, 0);
                first.Size = new(isWide ? 760 : 0, 0);
                textOutcome.Style = Styles.Title with { Size = isWide ? 170 : 100 };
            }),
        ];
    }

    /// <param name="side">The player's own team, if he had one.</param>
    /// <param name="note">Further information about the match.</param>
    public void Announce(TeamNames winner, TeamNames? side, string time, string note)
    {
        foreach (var old in rows.Children.Concat(own.Children).Concat(winners.Children).ToArray()) old.Destroy();
        players.Clear();
        emblem.Picture = Sides.EmblemOf(winner);
        textWinner.Colour = Sides.TextOf(winner);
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
        textSessionTime.Text = time;
        textNote.Text = note;
        textNote.Active = note.Length > 0;
    }

    /// <summary>Shows a photo of the winners. If the player is one of them, he is always on it, in the middle.</summary>
    public void Celebrate(IEnumerable<(string Name, Figure? Figure, bool IsMine)> victors)
    {
        var seen = victors.Where(static victor => victor.Figure is not null).ToLookup(static victor => victor.IsMine);
        var photo = seen[false].Take(MostWinners - seen[true].Count()).ToList();
        photo.InsertRange(photo.Count / 2, seen[true]);
        foreach (var (name, figure, _) in photo)
        {
            var image = new FigureImage(figure!) { Anchor = Anchor.BottomCentre };
            winners.Add(new Column
            {
                Children =
                [
                    new Panel { Children = [image] },
                    new Label(name) { Style = Styles.NamePlate with { Size = 30 }, Inset = new(8, 0), AsWritten = true, MaxLines = 2, Side = TextSide.Centre },
                ],
            }.Shaped((winner, isWide) =>
            {
                // Many stand close together.
                var width = isWide ? Math.Min(220, 720 / photo.Count) : 168;
                (winner.Size, image.Size) = (new(width, 0), new(0, isWide ? 300 : 220));
            }));
        }
        winners.Active = photo.Count > 0;
    }

    /// <summary>A heading for those who only watched.</summary>
    public void AddHeading(string text) => rows.Add(new Label(text) { Style = Styles.Caption });

    public void Add(UiContentPlayerMatchResult player)
    {
        (player.IsMine ? own : rows).Add(player);
        players[player.UniqId] = player;
        if (!player.IsMine) player.Opened = () => list.BringIntoView(player);
    }

    public UiContentPlayerMatchResult? Find(string uniqId) => players.GetValueOrDefault(uniqId);
}
