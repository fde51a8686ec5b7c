namespace Tarnwick.Lobby;

/// <summary>Where the player waits for a table: who has come, how long it may take, what will be played, and what the others say.</summary>
public sealed class QueueView : LobbyWindow
{
    const float Glass = 64;

    public readonly Label textTimer;
    public readonly Button warningLights;
    public readonly Label textPlayerCount = new() { Style = Styles.Title with { Size = 64 }, Side = TextSide.Centre, KeepsLine = true };
    public readonly Image imageRankMedal = new() { Size = new(84) };
    public readonly Label tipText = new() { Style = Styles.Small with { Colour = Palette.SaffronLight }, Side = TextSide.Centre, MaxLines = 2 };
    public readonly BasicListAdapter messageList = new() { Grow = 1 };
    public readonly TextInput messageInputField = new() { Name = "Message", Placeholder = "به بقیه سلام کن", MaxLength = 200, Grow = 1 };
    public readonly Button buttonSend = new() { Name = "Send", Style = Buttons.Round, Icon = "icons/forward" };
    public readonly Button buttonLeaveQueue = new("از صف می‌روم") { Name = "Leave queue", Style = Buttons.Quiet, Icon = "icons/leave" };

    readonly Row glasses = new("Glasses") { Along = Along.Centre, Spacing = 12 };
    readonly RoleCards roles = new();
    int seats;

    public QueueView() : this(
        new() { Style = new(52, 900, Palette.SaffronLight) },
        new() { Name = "Warning lights", Style = Buttons.Bare with { Padding = new(12), IconSize = 52, Icon = Palette.PomegranateLight }, Icon = "icons/warning", Active = false })
    {
    }

    QueueView(Label textTimer, Button warningLights) : base("Queue", "دنبال بازیکن…", warningLights, textTimer)
    {
        (this.textTimer, this.warningLights, HoldsSeat) = (textTimer, warningLights, true);
        Title.Add(new LetterByLetterAppearAnim { dynamicPart = 3 });
        Body.Add(new Column
        {
            Anchor = Anchor.Fill, Inset = new(36, 28, 36, 0), Spacing = 20,
            Children =
            [
                new Row { Along = Along.Centre, Spacing = 20, Children = [imageRankMedal, textPlayerCount] },
                glasses, tipText,
                roles,
                messageList, new Row { Spacing = 16, Children = [messageInputField, buttonSend] },
            ],
        });
        Foot.Add(buttonLeaveQueue);
    }

    /// <summary>A glass of tea stands ready for everybody who has come.</summary>
    public void ShowCount(int count)
    {
        textPlayerCount.Text = seats > 0 ? $"{count} نفر از {seats}" : $"{count} نفر";
        foreach (var (seat, glass) in glasses.Children.OfType<Image>().Index())
            (glass.Picture, glass.Opacity) = seat < count ? ("room/tea-glass", 1) : ("room/tea-glass-empty", .45f);
    }

    public async Task ShowDeck(DeckInformation deck, int count)
    {
        seats = deck.Roles.Length;
        glasses.DestroyChildrenNow();
        for (var seat = 0; seat < seats; seat++) glasses.Add(new Image("room/tea-glass-empty") { Size = new(Glass) });
        ShowCount(count);
        await roles.Show(deck);
    }
}
