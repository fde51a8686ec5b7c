namespace Tarnwick.Lobby;

/// <summary>The menu's first page: the player behind the counter, the button to play, and buttons for other screens.</summary>
public sealed class HomePage : Panel
{
    public HomePage(SeatNote seat, IEnumerable<MenuButton> buttons)
    {
        Counter = new([new VariantChoice(), new Column { Spacing = 12, Children = [Play, seat] }, Friends, .. MenuRows.Lines(buttons)]);
        Children = [Counter];
    }

    public Button Play { get; } = new("بنشین سر میز") { Name = "Play", Style = LobbyLooks.MainButton, Icon = "icons/mask" };
    public Button Friends { get; } = new("بازی با دوستان") { Name = "Friends", Style = Buttons.Second, Icon = "icons/friends", Active = false };
    public Counter Counter { get; }
}

/// <summary>The page about the player: his figure, his name, his medal, and buttons for his own screens.</summary>
public sealed class MePage : MenuPage
{
    public MePage(IEnumerable<MenuButton> buttons)
    {
        foreach (var part in Fact("اخلاق", Conduct, ConductPoints)) ConductPlace.Add(part);
        Content =
        [
            new Column
            {
                Style = Panels.Card, Spacing = 12, Across = Across.Centre,
                Children =
                [
                    Face, new Row { Along = Along.Centre, Spacing = 12, Children = [PlayerName, buttonRename] },
                    new Row { Spacing = 16, Children = [MedalPicture, Medal] }, Group,
                    new Row
                    {
                        Spacing = 20, Inset = new(0, 16, 0, 0), Across = Across.Stretch,
                        Children =
                        [
                            new Row
                            {
                                Style = Panels.Well, Spacing = 14,
                                Children = [.. Fact("امتیاز", new Image("icons/star") { Size = new(48), Tint = Palette.SaffronLight }, Score)],
                            },
                            ConductPlace,
                        ],
                    },
                ],
            },
            AgePrompt, Statistics, RatePrompt,
            new Column
            {
                Style = Panels.Card, Padding = new(20), Spacing = 12,
                Children = [.. buttons.Chunk(3).Select(static line => new Row { Size = new(0, 150), Spacing = 20, Across = Across.Stretch, Children = line })],
            },
        ];
    }

    public Face Face { get; } = new(300, Palette.Brass);
    public Label PlayerName { get; } = new() { Style = Styles.Heading, Side = TextSide.Centre, AsWritten = true, MaxLines = 2 };
    public Button buttonRename { get; } = new() { Name = "Rename", Style = Buttons.Bare with { Padding = new(20), IconSize = 52 }, Icon = "icons/edit" };
    public Image MedalPicture { get; } = new() { Size = new(72) };
    public Label Medal { get; } = new() { Style = Styles.Body with { Colour = Palette.SaffronLight } };
    public UiContentUserGroup Group { get; } = new();
    public Label Score { get; } = new("0") { Style = Styles.Heading };

    public Image Conduct { get; } = new() { Size = new(48) };
    public Label ConductPoints { get; } = new() { Style = Styles.Heading };

    /// <summary>Shows score and behaviour. A touch explains them.</summary>
    public Button ConductPlace { get; } = new() { Name = "Behaviour", Style = LobbyLooks.Fact, Spacing = 14, Active = false };

    public Prompt AgePrompt { get; } = new("کِی به دنیا آمدی؟", "بگو تا سر میز هم‌سن‌های خودت بنشینی.", "می‌گویم", "Birthday");
    public StatisticsCard Statistics { get; } = new();
    public Prompt RatePrompt { get; } = new("خوش می‌گذرد؟", "اگر این‌جا را دوست داری، به ما هم بگو.", "دوستش دارم", "Like", "بعداً");

    static Widget[] Fact(string what, Widget picture, Label value) => [picture, value, new Label(what) { Style = Styles.Small }];
}

/// <summary>A page of the menu. It scrolls if the window is too low.</summary>
public abstract class MenuPage : Panel
{
    readonly Lanes body = new() { MaxSize = LobbyLooks.Spread, Padding = new(36), Spacing = 24 };

    protected MenuPage() => Children = [new ScrollView { Anchor = Anchor.Fill, Children = [body] }];

    protected IEnumerable<Widget> Content
    {
        init
        {
            foreach (var part in value) body.Add(part);
        }
    }
}

/// <summary>Rows of the menu's buttons, far enough apart for a thumb.</summary>
public static class MenuRows
{
    const int InLine = 4;

    public static IEnumerable<Widget> Lines(IEnumerable<MenuButton> buttons)
    {
        MenuButton[] all = [.. buttons];
        var lines = (all.Length + InLine - 1) / InLine;
        return lines == 0
            ? [] : all.Chunk((all.Length + lines - 1) / lines).Select(static line => new Row { Spacing = 20, Across = Across.Stretch, Children = line });
    }
}
