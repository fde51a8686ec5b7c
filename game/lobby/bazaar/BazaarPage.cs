namespace Tarnwick.Lobby;

/// <summary>The bazaar: free rewards, and goods to buy.</summary>
public sealed class BazaarPage : MenuPage
{
    public BazaarPage(IEnumerable<MenuButton> buttons) => Content =
    [
        .. MenuRows.Lines(buttons).Select(static line => new Column { Style = Panels.Card, Padding = new(20), Children = [line] }),
        new ScrollView("Offers") { Vertical = false, Horizontal = true, Children = [Offers] }, .. Sections, Note,
    ];

    public Row Offers { get; } = new() { Spacing = 16, Across = Across.Stretch };

    public IReadOnlyList<UiContentStore> Sections { get; } =
    [
        new("Daily Deals", "حراج امروز"), new("Feature", "چای، و هر میزی مهمان ما"), new("Gold", "سکه"), new("Gem", "فیروزه"), new("Outfit", "لباس‌ها"),
        new("Emo", "شکلک‌ها"), new("giftcode", "برای دوستانت"),
    ];

    public Widget Gems => Shop("Gem");
    public Widget Boosters => Shop("Feature");
    public Widget Outfits => Shop("Outfit");

    UiContentStore Shop(string name) => Sections.First(section => section.Shop == name);

    /// <summary>Shown instead of the goods.</summary>
    public Note Note { get; } = new() { Style = Panels.Card, Inset = default };
}
