namespace Tarnwick.Lobby;

/// <summary>A chat's messages, the newest at the bottom, with the input.</summary>
public sealed class ChatPage : LobbyPage
{
    readonly Row writing;
    readonly Label lost;

    public ChatPage(string name, string text) : base(name, text)
    {
        MaxSize = LobbyLooks.Readable;
        Messages = new(static () => new(), (bubble, message) => Bind?.Invoke(bubble, message), "Messages")
        {
            Anchor = Anchor.Fill, Inset = new(36, 12), StartsAtBottom = true,
        };
        Add(new Column
        {
            Anchor = Anchor.Fill,
            Children =
            [
                new Panel { Grow = 1, Children = [Messages, Note, buttonNewest] },
                lost = new("وصل نیستیم؛ وصل که شویم، حرف‌های تازه می‌رسد.")
                {
                    Style = Styles.Small with { Colour = Palette.SaffronLight }, Side = TextSide.Centre, Active = false,
                },
                writing = new()
                {
                    Active = false, Spacing = 16, Padding = new(36, 16, 36, 32), Across = Across.End, Children = [inputField, buttonSend],
                },
            ],
        });
    }

    public RecyclingList<ChannelMessage, Bubble> Messages { get; }

    /// <summary>Shows a message in a row, which may have shown another one before.</summary>
    public Action<Bubble, ChannelMessage>? Bind { get; set; }

    public Note Note { get; } = new();

    public readonly Button
        buttonNewest = new()
        {
            Name = "Newest", Style = Buttons.Round, Icon = "icons/down", Anchor = Anchor.BottomCentre, Offset = new(0, -20), Active = false,
        },
        buttonSend = new() { Name = "Send", Style = Buttons.Send, Icon = "icons/send" };
    public readonly TextInput inputField = new() { Name = "Write", Placeholder = "بنویس…", Grow = 1 };

    public bool MayWrite { set => writing.Active = value; }

    /// <summary>Whether the connection is lost, so that no messages arrive.</summary>
    public bool IsLost { set => lost.Active = value; }
}
