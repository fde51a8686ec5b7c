namespace Tarnwick.Lobby;

/// <summary>A friends' table before the match: its members, the deck, the chat, and the start button.</summary>
public sealed class TableWindow : LobbyWindow
{
    readonly Grid seats = new("Seats") { Spacing = 14 };
    readonly Label textDeck = new() { Style = Styles.Body with { Weight = 700 }, AsWritten = true, MaxLines = 1, SmallestSize = 30 };
    readonly Button buttonScrollBottomChat = new()
    {
        Name = "Newest line", Style = Buttons.Round, Icon = "icons/down", Anchor = Anchor.BottomCentre, Offset = new(0, -12), Active = false,
    };
    readonly Label textRoles = new() { Style = Styles.Small, MaxLines = 1 }, textCount = new() { Style = Styles.Body with { Weight = 700 } };

    public TableWindow()
        : this(new() { Name = "Table menu", Style = Buttons.Round, Icon = "icons/more" }, new() { Name = "Chat", Style = Buttons.Round, Icon = "icons/chat" })
    {
    }

    TableWindow(Button menu, Button chat) : base("Table", "", chat, menu)
    {
        rectTransformButtonOptionList = menu;
        buttonChat = chat;
        HoldsSeat = true;
        Attendant = Attendants.TeaMaker;
        Title.AsWritten = true;
        messageList.Newest = buttonScrollBottomChat;
        viewChat.Add(new Column
        {
            Anchor = Anchor.Fill, Spacing = 14,
            Children = [new Panel { Grow = 1, Children = [messageList, buttonScrollBottomChat] },
                new Row { Spacing = 16, Children = [inputFieldMessage, buttonSend] }],
        });
        deck.Add(new Column { Grow = 1, Children = [textDeck, textRoles] });
        deck.Add(textCount);
        Body.MaxSize = LobbyLooks.Spread;
        Body.Add(new Column
        {
            Anchor = Anchor.Fill, Inset = new(36, 20, 36, 0), Spacing = 20,
            Children =
            [
                new Column { Grow = 1, Spacing = 20,
                    Children = [new Row { Spacing = 16, Children = [deck, buttonCharacters] }, new ScrollView("Players") { Grow = 1, Children = [seats] }] },
                viewChat,
            ],
        }.Shaped((all, _) =>
        {
            var isBeside = LobbyLooks.HasRoomForTwo(all);
            if (isBeside && all.Upright) viewChat.Show();
            all.Upright = !isBeside;
            viewChat.Size = isBeside ? new(620, 0) : new(0, 620);
            viewChat.Inset = new(0, 0, 0, isBeside ? 32 : 0);
            seats.Columns = isBeside ? 4 : 3;
        }));
        foreach (var sheet in Sheets) Add(sheet);
        Foot.Add(talk);
        Foot.Add(buttonInvite);
        Foot.Add(new Row { Spacing = 20, Across = Across.Stretch, Children = [buttonNotReady, buttonReady, buttonPlay] });
    }

    public readonly Button rectTransformButtonOptionList, buttonChat;
    public readonly Button deck = new()
    {
        Name = "Table deck", Style = LobbyLooks.Line with { Padding = new(24, 14) }, Icon = "icons/mask", Along = Along.Start, Grow = 1,
    };

    /// <summary>Shows or hides the players' figures.</summary>
    public readonly Button buttonCharacters = new() { Name = "Characters", Style = Buttons.Round with { Padding = new(18) }, Icon = "icons/eye" };
    public readonly BasicListAdapter messageList = new() { Anchor = Anchor.Fill };
    public readonly TextInput inputFieldMessage = new() { Name = "Table line", Placeholder = "به بقیه سلام کن", Grow = 1 };
    public readonly Button buttonSend = new() { Name = "Say", Style = Buttons.Send, Icon = "icons/send" };
    public readonly TalkBar talk = new();
    public readonly Button buttonInvite = new("دوستانت را صدا کن") { Name = "Invite friends", Style = Buttons.Second, Icon = "icons/friends" };
    /// <summary>Enter doesn't press it: whoever presses that here means the chat.</summary>
    public readonly Button buttonReady = new("آماده‌ام") { Name = "Ready", Style = Buttons.ByHand, Icon = "icons/check", Grow = 1 };
    public readonly Button buttonNotReady = new("یک لحظه صبر کنید") { Name = "Not ready", Style = Buttons.Quiet, Grow = 1, Active = false };
    public readonly Button buttonPlay = new("شروع کنیم") { Name = "Start", Style = Buttons.ByHand, Icon = "icons/mask", Grow = 1, Active = false };

    public readonly View viewChat = new("Chat") { Size = new(0, 620), Transition = new(0) };

    public DeckChangeSheet DeckChange { get; } = new();
    public JoinModeSheet JoinMode { get; } = new();
    public IgnoredSheet Ignored { get; } = new();
    public IReadOnlyList<LobbySheet> Sheets => [DeckChange, JoinMode, Ignored];

    /// <summary>Called with the seat that was touched.</summary>
    public Action<UiContentPlayerLobby>? SeatPressed { get; set; }

    public IReadOnlyList<UiContentPlayerLobby> Seats { get; private set; } = [];

    /// <summary>Whether there is room for the chat and the players at the same time.</summary>
    public bool HasRoomForBoth => LobbyLooks.HasRoomForTwo(this) || GameProcess.Current.The<Screen>().Size is var size && size.Y > size.X * 2;

    /// <summary>Creates the seats, unless there are already as many.</summary>
    public void Lay(int moderators, int players)
    {
        if (Seats.Count(static seat => seat.IsWatchManSlot) == moderators && Seats.Count == moderators + players) return;
        seats.DestroyChildrenNow();
        Seats = [.. Enumerable.Range(0, moderators + players).Select(seat => new UiContentPlayerLobby(seat < moderators))];
        // Moderators come first in the data, and last on the screen.
        foreach (var seat in Seats.OrderBy(static seat => seat.IsWatchManSlot))
        {
            seat.Pressed = () => SeatPressed?.Invoke(seat);
            seats.Add(seat);
        }
    }

    /// <summary>Shows the deck. Players for whom it has no role become citizens.</summary>
    public void ShowDeck(string name, int roles, int players, int seats)
    {
        textDeck.Text = name;
        textRoles.Text = players > roles ? $"{roles} نقش و {players - roles} شهروند" : $"{roles} نقش";
        textCount.Text = $"{players} از {seats}";
    }
}
