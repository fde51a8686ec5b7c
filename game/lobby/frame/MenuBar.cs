namespace Tarnwick.Lobby;

/// <summary>The bar at the bottom of the menu: a button for each page, and a mark that slides to the chosen one.</summary>
public sealed class MenuBar : Panel
{
    public MenuBar(params MenuButton[] buttons)
    {
        (Style, Tabs) = (Panels.Bar, buttons);
        Children =
        [
            new Row
            {
                Anchor = Anchor.AcrossMiddle, MaxSize = LobbyLooks.Readable, Inset = new(24, 12), Spacing = 16, LeftToRight = true, Children = buttons,
            },
            Mark,
        ];
    }

    public IReadOnlyList<MenuButton> Tabs { get; }

    public Panel Mark { get; } = new() { Anchor = Anchor.TopLeft, Size = new(140, 6), Style = new() { Fill = Palette.Saffron, Radius = 99 } };
}
