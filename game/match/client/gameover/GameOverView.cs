namespace Tarnwick.Match.Client;

/// <summary>The last page of a match: who has won, and who was who.</summary>
public sealed class GameOverView : View
{
    readonly Image emblem = new() { Size = new(220) };
    readonly Label textWinner = new() { Style = Styles.Title, Side = TextSide.Centre };
    readonly Column roles = new() { Style = Panels.Well, Spacing = 10, Across = Across.Stretch };
    public readonly Button buttonBack = new("دوباره بازی کنیم") { Name = "Again", Style = Buttons.Primary };

    public GameOverView() : base("End")
    {
        (Anchor, Style, Transition) = (Anchor.Fill, Panels.Curtain, Transition.Fade);
        Children =
        [
            new Column
            {
                Style = Panels.Popup, Spacing = 26, Across = Across.Stretch, Size = new(960, 0),
                Children = [emblem, textWinner, roles, buttonBack],
            },
        ];
    }

    public void Announce(TeamNames winner)
    {
        (emblem.Picture, textWinner.Colour) = (Sides.EmblemOf(winner), Sides.TextOf(winner));
        textWinner.Text = winner switch
        {
            TeamNames.Citizen => "شهر برنده شد",
            TeamNames.Mafia => "مافیا برنده شد",
            TeamNames.Independent => "یک نفر از همه برد",
            _ => "بازی بدون برنده تمام شد",
        };
    }

    public void Add(PlayerDetails player, CharacterInformationObject? role) => roles.Add(new Row
    {
        Spacing = 20, Across = Across.Centre,
        Children =
        [
            new Label($"{player.Place}") { Style = Styles.NamePlate with { Colour = Palette.SaffronLight }, Size = new(56, 0) },
            new Label(player.DisplayName) { Style = Styles.Body, AsWritten = true, MaxLines = 1, Grow = 1 },
            new Label(role?.displayName ?? "؟") { Style = Styles.NamePlate with { Colour = Sides.TextOf(role?.team ?? TeamNames.Unknown) } },
        ],
    });
}
