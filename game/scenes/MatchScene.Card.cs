
namespace Tarnwick.Scenes;

// The player's own role, and what he may know of the others'.
public sealed partial class MatchScene
{
    readonly UiContentCharacterCard ownCard = new();

    View Roles(MasterWorkerPlayersHud seats)
    {
        RoleCard card;
        Label title, information;
        Row deck;
        Column details;
        Button close, hide;
        var view = new View("Roles")
        {
            Anchor = Anchor.Fill, Style = Panels.Curtain, Transition = Transition.Pop,
            Children =
            [
                new Column
                {
                    Size = new(960, 0), Spacing = 36, Across = Across.Stretch,
                    Children =
                    [
                        card = new RoleCard(600),
                        details = new Column
                        {
                            Style = Panels.Card, Spacing = 26, Across = Across.Stretch,
                            Children =
                            [
                                title = new Label { Style = Styles.Heading with { Colour = Palette.SaffronLight }, Side = TextSide.Centre },
                                information = new Label { Style = Styles.Body, Side = TextSide.Centre },
                                new Image("ornament/divider") { Size = new(420, 0), Tint = Palette.Brass },
                                deck = new Row { Wraps = true, Spacing = 16, Along = Along.Centre },
                                new Row
                                {
                                    Spacing = 20, Inset = new(0, 14, 0, 0),
                                    Children =
                                    [
                                        close = new Button("فهمیدم") { Name = "Close role", Style = Buttons.Primary, Grow = 1 },
                                        hide = new Button("پنهانش کن") { Name = "Hide role", Style = Buttons.Quiet, Icon = "icons/eye-off", Grow = 1 },
                                    ],
                                },
                            ],
                        },
                    ],
                },
            ],
        };
        var hud = new MasterWorkerCharacterHud
        {
            viewCharacters = view, bigCard = card, details = details, textTitle = title, textInformation = information,
            rectCharactersParent = deck, buttonClose = close, buttonHide = hide, card = ownCard,
        };
        hud.onStatusChanged.Add(seats.ShowRoles);
        huds.Add(hud);
        return view;
    }
}
