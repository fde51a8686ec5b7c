namespace Tarnwick.Lobby;

/// <summary>The window of one chat. If it is minimised, only its picture stays on the screen.</summary>
public sealed class UiContentDirectChat : LobbyWindow
{
    const float HeadSize = 88;

    /// <param name="id">The other player, or the group.</param>
    /// <param name="picture">Creates the face or emblem of the chat, in any size.</param>
    public UiContentDirectChat(string id, string name, Func<float, Widget> picture)
        : this(id, name, picture, new() { Name = "Minimise", Style = Buttons.Round, Icon = "icons/minus" },
            new() { Name = "Chat options", Style = Buttons.Round, Icon = "icons/more" })
    {
    }

    UiContentDirectChat(string id, string name, Func<float, Widget> picture, Button minimise, Button options) : base($"Chat {id}", name, minimise, options)
    {
        TempId = id;
        Picture = picture;
        buttonMinimize = minimise;
        buttonOptions = options;
        Attendant = Attendants.Neighbour;
        Body.MaxSize = LobbyLooks.Spread;
        var head = Title.Parent!;
        buttonHead.Add(picture(HeadSize));
        buttonHead.Add(Title);
        head.Insert(1, buttonHead);
    }

    public string TempId { get; }
    public Func<float, Widget> Picture { get; }
    public Button buttonMinimize { get; }

    /// <summary>Opens the profile or the group.</summary>
    public readonly Button buttonHead = new()
    {
        Name = "Chat head", Style = Buttons.Bare with { Padding = default }, Spacing = 20, Along = Along.Start, Grow = 1,
    };
    public Button buttonOptions { get; }

    /// <summary>The chat's pages of messages.</summary>
    public required IReadOnlyList<TabDirectChatMessages> Channels { get; init; }

    /// <summary>Opens the chat's first page, or the one that the player has left.</summary>
    public required TabController Tabs { get; init; }
}
