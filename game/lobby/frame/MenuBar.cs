namespace Tarnwick.Lobby;

/// <summary>The foot of the menu: one way for each of its pages, in their order from the left.</summary>
public sealed class MenuBar : Panel
{
    public MenuBar(params Way[] ways)
    {
        Style = Panels.Bar;
        Children =
        [
            new Row
            {
                Anchor = Anchor.AcrossMiddle, MaxSize = LobbyLooks.Readable, Inset = new(24, 12), Spacing = 16, LeftToRight = true, Children = ways,
            },
        ];
    }
}
