namespace Tarnwick.Lobby;

/// <summary>The top of the menu: the player, and his gold and gems.</summary>
public sealed class PlayerHead : Panel
{
    public PlayerHead()
    {
        Style = Panels.Bar;
        Face.Add(Me);
        Children =
        [
            new Row
            {
                Anchor = Anchor.AcrossMiddle, MaxSize = LobbyLooks.Spread, Inset = new(32, 18), Spacing = 12,
                Children = [Face, new Column { Grow = 1, Inset = new(8, 0), Children = [PlayerName, Medal] }, Gold, Gems],
            },
        ];
    }

    public Face Face { get; } = new(112, Palette.Brass);

    /// <summary>Opens the player's own page.</summary>
    public Button Me { get; } = new() { Name = "Own face", Style = Buttons.Bare, Anchor = Anchor.Fill };

    public Label PlayerName { get; } = new() { Style = Styles.Heading with { Size = 44 }, AsWritten = true, MaxLines = 1 };
    public Label Medal { get; } = new() { Style = Styles.Small with { Colour = Palette.SaffronLight }, MaxLines = 1 };
    public Button Gold { get; } = new() { Name = "Gold", Style = LobbyLooks.Coin, Icon = "icons/coin", Spacing = 12, Active = false };
    public Button Gems { get; } = new() { Name = "Gems", Style = LobbyLooks.Gem, Icon = "icons/gem", Spacing = 12, Active = false };
}
