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
    readonly Row rectCharactersParent = new("Roles") { Spacing = 16, Across = Across.Stretch };
    int seats;

    public QueueView() : this(
        new() { Style = new(52, 900, Palette.SaffronLight) },
        new() { Name = "Warning lights", Style = Buttons.Bare with { Padding = new(12), IconSize = 52, Icon = Palette.PomegranateLight }, Icon = "icons/warning", Active = false })
    {
    }

    QueueView(Label textTimer, Button warningLights) : base("Queue", "در صف میز", warningLights, textTimer)
    {
        (this.textTimer, this.warningLights) = (textTimer, warningLights);
        Body.Add(new Column
        {
            Anchor = Anchor.Fill, Inset = new(36, 28, 36, 0), Spacing = 20,
            Children =
            [
                new Row { Along = Along.Centre, Spacing = 20, Children = [imageRankMedal, textPlayerCount] },
                glasses, tipText,
                new ScrollView("Deck") { Vertical = false, Horizontal = true, Size = new(0, 214), Children = [rectCharactersParent] },
                messageList,
            ],
        });
        Foot.Add(new Row { Spacing = 16, Children = [messageInputField, buttonSend] });
        Foot.Add(buttonLeaveQueue);
    }

    /// <summary>A glass of tea stands ready for everybody who has come.</summary>
    public void ShowCount(int count)
    {
        textPlayerCount.Text = seats > 0 ? $"{count} نفر از {seats}" : $"{count} نفر";
        foreach (var (seat, glass) in glasses.Children.OfType<Image>().Index())
            (glass.Picture, glass.Opacity) = seat < count ? ("room/tea-glass", 1) : ("room/tea-glass-empty", .45f);
    }

    /// <param name="roles">Each with how often it is dealt, in the order in which they are shown.</param>
    /// <param name="addons">The deck's extra rules, by their names.</param>
    public void ShowDeck(IEnumerable<(CharacterInformationObject Role, int Times)> roles, IEnumerable<KeyValuePair<string, AddonHudInfo>> addons, int players)
    {
        seats = players;
        foreach (var old in glasses.Children.Concat(rectCharactersParent.Children).ToArray()) old.DestroyNow();
        for (var seat = 0; seat < players; seat++) glasses.Add(new Image("room/tea-glass-empty") { Size = new(Glass) });
        foreach (var (role, times) in roles) rectCharactersParent.Add(Card(
            $"{role.characterName}", role.icon, role.displayName, times > 1 ? $"{times} نفر" : "", Sides.ColourOf(role.team), Sides.TextOf(role.team)));
        foreach (var (id, addon) in addons) rectCharactersParent.Add(Card(id, addon.icon.Path, addon.title, "قانون ویژه", Palette.Border, Palette.SaffronLight));
        ShowCount(0);
    }

    static Column Card(string id, string icon, string name, string note, Colour ground, Colour front) => new(id)
    {
        Size = new(172, 0), Along = Along.Centre, Across = Across.Centre, Spacing = 6,
        Style = new() { Fill = ground.Fade(.2f), Border = new(ground.Fade(.7f), 2), Radius = 28, Padding = new(12, 16) },
        Children =
        [
            new Image(icon) { Size = new(72), Tint = front },
            new Label(name)
            {
                Style = Styles.Small with { Colour = Palette.Cream }, Side = TextSide.Centre, MaxLines = 1, SmallestSize = 22, Size = new(148, 48),
            },
            new Label(note) { Style = Styles.Small with { Size = 26 }, Active = note.Length > 0 },
        ],
    };
}
