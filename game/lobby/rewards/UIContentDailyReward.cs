namespace Tarnwick.Lobby;

/// <summary>A day of the calendar with its reward and state.</summary>
public sealed class UIContentDailyReward : Button
{
    /// <param name="reached">The day that the player has reached.</param>
    /// <param name="claim">Called on a touch; only a reward that can be taken feels it.</param>
    public UIContentDailyReward(InfoDailyReward day, int reached, float size, Action claim)
    {
        var claimable = day.Day <= reached && !day.Claimed;
        Name = $"Day {day.Day}";
        IconAbove = true;
        Spacing = 8;
        Pressed = claim;
        TouchPasses = !claimable;
        Style = (claimable ? LobbyLooks.OwnLine : LobbyLooks.Line) with { Padding = new(16, 24) };
        foreach (var part in new Widget[]
        {
            new Label($"روز {day.Day}") { Style = Styles.Small with { Colour = claimable ? Palette.SaffronLight : Palette.CreamMuted } },
            new Image(day.Claimed ? "icons/check" : Goods.Sign(day.ItemCatalog))
            {
                Size = new(size), Tint = day.Claimed ? Palette.Success : Colour.White,
            },
            new Label($"{day.Value}") { Style = new(48, 900, Palette.Cream) },
            new Label(day.Description) { Style = Styles.Small with { Size = 28 }, Side = TextSide.Centre, MaxLines = 1, SmallestSize = 28 },
        }) Add(part);
    }
}
