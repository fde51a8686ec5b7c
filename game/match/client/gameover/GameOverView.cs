namespace Tarnwick.Match.Client;

/// <summary>The last page of a match: how it ended for the player, who has won, and who was who.</summary>
public sealed class GameOverView : View
{
    static readonly PanelStyle own = new() { Fill = Palette.Saffron.Fade(.2f), Border = new(Palette.Saffron, 2), Radius = 20 };

    readonly Image emblem = new() { Size = new(180) };
    readonly Label textOutcome = new() { Style = Styles.Title with { Size = 96 }, Side = TextSide.Centre };
    readonly Label textWinner = new() { Style = Styles.Heading, Side = TextSide.Centre };
    readonly Column roles = new() { Style = Panels.Well, Padding = new(16, 16), Across = Across.Stretch };

    public readonly Button buttonAgain = new("یک دست دیگر") { Name = "Again", Style = Buttons.Primary, Icon = "icons/mask", Grow = 1 };
    public readonly Button buttonBack = new("بس است") { Name = "Back", Style = Buttons.Quiet, Icon = "icons/leave" };

    /// <param name="talk">By which the players talk on.</param>
    public GameOverView(Widget talk) : base("End")
    {
        (Anchor, Style, Transition) = (Anchor.Fill, Panels.Curtain, Transition.Fade);
        Children =
        [
            new Column
            {
                Style = Panels.Popup, Spacing = 20, Size = new(960, 0),
                Children = [emblem, textOutcome, textWinner, roles, talk, new Row { Spacing = 20, Children = [buttonAgain, buttonBack] }],
            },
        ];
    }

    /// <param name="side">The player's own, if he had one.</param>
    public void Announce(TeamNames winner, TeamNames? side)
    {
        (emblem.Picture, textWinner.Colour) = (Sides.EmblemOf(winner), Sides.TextOf(winner));
        textWinner.Text = winner switch
        {
            TeamNames.Citizen => "شهر برنده شد",
            TeamNames.Mafia => "مافیا برنده شد",
            TeamNames.Independent => "یک نفر از همه برد",
            _ => "بازی بدون برنده تمام شد",
        };
        textOutcome.Active = side is not null && winner != TeamNames.Unknown;
        (textOutcome.Text, textOutcome.Colour) = side == winner ? ("بردی!", Palette.SaffronLight) : ("باختی", Palette.CreamMuted);
    }

    public void Add(PlayerDetails player, CharacterInformationObject? role, bool isMine) => roles.Add(new Row
    {
        Style = isMine ? own : null, Padding = new(16, 5), Spacing = 20,
        Children =
        [
            new Label($"{player.Place}") { Style = Styles.NamePlate with { Colour = Palette.SaffronLight }, Size = new(56, 0) },
            new Label(player.DisplayName) { Style = Styles.Body with { Weight = isMine ? 700 : 400 }, AsWritten = true, MaxLines = 1, SmallestSize = 30, Grow = 1 },
            new Label(role?.displayName ?? "؟") { Style = Styles.NamePlate with { Colour = Sides.TextOf(role?.team ?? TeamNames.Unknown) } },
        ],
    });
}
