namespace Tarnwick.Lobby;

/// <summary>The window of one chat. It can be put aside; then only its picture stays on the screen.</summary>
public sealed class UiContentDirectChat : LobbyWindow
{
    const float HeadSize = 88;

    /// <param name="id">The other player, or the group.</param>
    /// <param name="picture">Makes the face or emblem by which it is known, in any size.</param>
    public UiContentDirectChat(string id, string name, Func<float, Widget> picture)
        : this(id, name, picture, new() { Name = "Minimise", Style = Buttons.Round,
            Icon = "icons/minus" }, new() { Name = "Chat options", Style = Buttons.Round, Icon = "icons/more" }) { }

    UiContentDirectChat(string id, string name, Func<float, Widget> picture, Button minimise, Button options) : base($"Chat {id}", name, minimise, options)
    {
        (TempId, Picture, buttonMinimize, buttonOptions) = (id, picture, minimise, options);
        var head = Title.Parent!;
        buttonHead.Add(picture(HeadSize));
        buttonHead.Add(Title);
        head.Insert(1, buttonHead);
    }

    public string TempId { get; }
    public Func<float, Widget> Picture { get; }
    public Button buttonMinimize { get; }

    /// <summary>Leads to whom he talks with.</summary>
    public readonly Button buttonHead = new() { Name = "Chat head", Style = Buttons.Bare with { Padding = default }, Spacing = 20,
        Along = Along.Start, Grow = 1 };
    public Button buttonOptions { get; }

    /// <summary>The chat's pages of messages.</summary>
    public required IReadOnlyList<TabDirectChatMessages> Channels { get; init; }

    /// <summary>Opens the page that the player shall see first, or the one that he has left.</summary>
    public required TabController Tabs { get; init; }
}
