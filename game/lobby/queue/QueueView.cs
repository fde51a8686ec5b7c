namespace Tarnwick.Lobby;

/// <summary>The queue: the waiting players, the expected time, the deck, and the chat.</summary>
public sealed class QueueView : LobbyWindow
{
    /// <summary>The title until the match server starts.</summary>
    public const string Waiting = "دنبال بازیکن...";

    public readonly Label textTimer;
    public readonly Button warningLights;
    public readonly Label textPlayerCount = new() { Style = Styles.Title with { Size = 64 }, Side = TextSide.Centre, KeepsLine = true };
    public readonly Image imageRankMedal = new() { Size = new(84) };
    public readonly Label tipText = new() { Style = Styles.Small with { Colour = Palette.SaffronLight }, Side = TextSide.Centre, MaxLines = 2 };
    public readonly BasicListAdapter messageList = new() { Grow = 1 };
    public readonly TextInput messageInputField = new() { Name = "Message", Placeholder = "به بقیه سلام کن", Grow = 1 };
    public readonly Button buttonSend = new() { Name = "Send", Style = Buttons.Send, Icon = "icons/send" };
    public readonly Button buttonLeaveQueue = new("از صف می‌روم") { Name = "Leave queue", Style = Buttons.Quiet, Icon = "icons/leave" };

    string[] company = [];
    readonly Row places = new("Places") { Along = Along.Centre, Wraps = true };
    readonly Label textDeck = new() { Style = Styles.Body with { Weight = 700 }, Side = TextSide.Centre, AsWritten = true, MaxLines = 1 };
    readonly RoleCards roles;
    readonly RoleSheet role = new();
    Seat[] seats = [];
    float faceWidth;

    public QueueView() : this(
        new() { Style = new(52, 900, Palette.SaffronLight) },
        new()
        {
            Name = "Warning lights", Style = Buttons.Bare with { Padding = new(12), IconSize = 52, Icon = Palette.PomegranateLight },
            Icon = "icons/warning", Active = false,
        })
    {
    }

    QueueView(Label textTimer, Button warningLights) : base("Queue", Waiting, warningLights, textTimer)
    {
        this.textTimer = textTimer;
        this.warningLights = warningLights;
        HoldsSeat = true;
        Attendant = Attendants.TeaMaker;
        // Three dots, because they appear one by one.
        Title.Add(new LetterByLetterAppearAnim { dynamicPart = 3 });
        roles = new(wraps: true) { Touched = touched => role.Tell(touched).Detach(this) };
        Body.MaxSize = LobbyLooks.Spread;
        var guests = new Column
        {
            Spacing = 20, Children = [new Row { Along = Along.Centre, Spacing = 20, Children = [imageRankMedal, textPlayerCount] }, places, tipText],
        };
        Body.Add(new Column
        {
            Anchor = Anchor.Fill, Spacing = 20,
            Children =
            [
                guests, textDeck, roles,
                new Column { Grow = 1, MaxSize = LobbyLooks.Readable, Spacing = 20,
                    Children = [messageList, new Row { Spacing = 16, Children = [messageInputField, buttonSend] }] },
            ],
        }.Shaped((all, isWide) =>
        {
            // In an upright window the narrator speaks below the title.
            all.Inset = isWide ? new(36, 28, 36, 32) : new(36, 210, 36, 0);
            guests.Style = isWide ? Panels.Card : null;
            (places.Spacing, faceWidth) = LobbyLooks.HasRoomForTwo(all) ? (4, 132) : (12, 84);
            foreach (var seat in seats) seat.Width = faceWidth;
        }));
        Foot.Add(buttonLeaveQueue);
        Add(role);
    }

    /// <summary>Shows a glass of tea for each waiting player.</summary>
    public void ShowCount(int count)
    {
        textPlayerCount.Text = seats.Length > 0 ? $"{count} نفر از {seats.Length}" : $"{count} نفر";
        foreach (var (seat, place) in seats.Index()) place.IsTaken = seat < count;
    }

    /// <param name="outfits">The outfits of the waiting players.</param>
    public void ShowCompany(string[] outfits)
    {
        company = outfits;
        foreach (var (place, outfit) in seats.Zip(outfits)) place.Outfit = outfit;
    }

    public async Task ShowDeck(DeckInformation deck, int count)
    {
        textDeck.Text = deck.Name;
        places.DestroyChildrenNow();
        seats = [.. deck.Roles.Select(_ => new Seat { Width = faceWidth })];
        foreach (var place in seats) places.Add(place);
        ShowCount(count);
        ShowCompany(company);
        await roles.Show(deck);
    }

    /// <summary>A place in the queue: a glass of tea, with the player's face above it.</summary>
    sealed class Seat : Column
    {
        readonly Face face = new(0, Palette.Brass) { Active = false };
        readonly Image glass = new("room/tea-glass-empty");
        readonly Panel above;
        string worn = "";

        public Seat() => Children = [above = new Panel { Children = [face] }, glass];

        public float Width { set => (face.Width, above.Size, glass.Size) = (value, new(value), new(value)); }

        public bool IsTaken
        {
            set
            {
                (glass.Picture, glass.Opacity) = value ? ("room/tea-glass", 1) : ("room/tea-glass-empty", .45f);
                if (!value) face.Active = false;
            }
        }

        public string Outfit
        {
            set
            {
                face.Active = value.Length > 0;
                if (worn == value) return;
                worn = value;
                face.Player = new("", "", value);
            }
        }
    }
}
