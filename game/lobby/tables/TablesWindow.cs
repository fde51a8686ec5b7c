namespace Tarnwick.Lobby;

/// <summary>The list of friends' tables, and a button to open one.</summary>
public sealed class TablesWindow : LobbyWindow
{
    public TablesWindow() : this(
        new() { Name = "Search tables", Style = Buttons.Round, Icon = "icons/search" },
        new() { Name = "Refresh tables", Style = Buttons.Round, Icon = "icons/clockwise" })
    {
    }

    TablesWindow(Button search, Button refresh) : base("Tables", "بازی با دوستان", refresh, search)
    {
        buttonSearch = search;
        buttonRefresh = refresh;
        Attendant = Attendants.Driver;
        // In a wide window, two buttons beside the title leave it little room.
        Title.Shaped(static (title, isWide) => title.Style = isWide ? Styles.Heading with { Size = 40 } : Styles.Heading);
        Body.Add(lobbyListScroller);
        Foot.Add(seat);
        Foot.Add(buttonCreate);
        foreach (var sheet in new LobbySheet[] { Search, NewTable, Password }) Add(sheet);
    }

    /// <summary>The price of a seat.</summary>
    public readonly SeatNote seat = new() { Active = false };
    public readonly Button buttonSearch, buttonRefresh;
    public readonly Button buttonCreate = new("میز خودم را می‌چینم") { Name = "New table", Style = Buttons.Primary, Icon = "icons/plus" };
    public SearchSheet Search { get; } = new();
    public NewTableSheet NewTable { get; } = new();
    public PasswordSheet Password { get; } = new();
    public readonly RecyclingList<LobbyItemModel, UiContentMatchInfo> lobbyListScroller = new(static () => new(),
        static (line, table) => line.Show(table), "Laid")
    {
        Anchor = Anchor.Fill, Inset = new(36, 20, 36, 0),
    };
}
