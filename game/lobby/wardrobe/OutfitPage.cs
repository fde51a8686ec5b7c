namespace Tarnwick.Lobby;

/// <summary>The player's figure, and below it the clothes that he can put on: whole outfits or single pieces.</summary>
public sealed class OutfitPage : LobbyPage
{
    const float MirrorHeight = 620;

    static readonly PanelStyle glass = new() { Fill = new(Colour.Of(0x2B4A63), Palette.Indigo), Border = new(Palette.Brass, 6), Radius = 60 };
    static readonly ButtonStyle choice = LobbyLooks.Page with { Padding = new(4, 20), Radius = 99 };

    /// <summary>Classes of clothes, with names and colours.</summary>
    public static readonly (string Class, string Name, Colour Colour)[] Classes =
    [
        ("Normal", "ساده", Palette.CreamMuted), ("Rare", "کمیاب", Palette.TurquoiseLight), ("Epic", "نایاب", Palette.PomegranateLight),
        ("Legendary", "افسانه‌ای", Palette.SaffronLight),
    ];

    readonly Row filters;
    readonly ScrollView parts;

    public OutfitPage() : base("Outfits", "لباس‌ها")
    {
        Filters = [Choice("All", "همه", Palette.Cream), .. Classes.Select(static one => Choice(one.Class, one.Name, one.Colour))];
        Parts = [.. Enum.GetValues<OutfitSlotType>().Select(static part => Choice($"{part}", TranslateToPersian.OutfitSlotTypeToPersian[part], Palette.Cream))];
        foreach (var part in Parts) (part.Grow, part.Style) = (0, part.Style with { Padding = new(28, 20) });
        filters = new() { Spacing = 8, Children = Filters };
        parts = new() { Vertical = false, Horizontal = true, Size = new(0, 88), Children = [new Row { Spacing = 8, Children = Parts }] };
        var mirror = new Panel
        {
            Style = glass, Clips = true,
            Children = [new Panel { Anchor = Anchor.BottomCentre, Size = new(640), Offset = new(0, 12), Children = [Mirror] }, Description, buttonEdit, buttonRemove],
        };
        Add(new Column
        {
            Anchor = Anchor.Fill, Padding = new(36, 24, 36, 0), Spacing = 20,
            Children = [mirror, new Column { Grow = 1, Spacing = 20,
                Children = [filters, parts, new ScrollView { Grow = 1, Children = [new Column { Children = [Tiles, Shelf] }] }] }],
        }.Shaped((all, _) =>
        {
            var isBeside = LobbyLooks.HasRoomForTwo(all);
            all.Upright = !isBeside;
            all.Across = isBeside ? Across.Start : Across.Stretch;
            mirror.Size = new(isBeside ? 640 : 0, MirrorHeight);
        }));
        ByPiece = false;
    }

    public DressedImage Mirror { get; } = new(640);

    /// <summary>Description of the outfit that was last put on.</summary>
    public Label Description { get; } = new() { Anchor = Anchor.TopRight, Offset = new(-32, 28), MaxSize = new(330, 500), Style = Styles.Small, Active = false };

    public Button buttonEdit { get; } = new()
    {
        Name = "Edit", Anchor = Anchor.BottomLeft, Offset = new(24, -24), Icon = "icons/edit", Style = Buttons.Quiet with { Padding = new(28, 16) },
    };

    public Button buttonRemove { get; } = new("درش بیاور")
    {
        Name = "Remove", Anchor = Anchor.BottomRight, Offset = new(-24, -24), Style = Buttons.Quiet with { Padding = new(28, 16) },
    };

    public Button[] Filters { get; }

    /// <summary>Buttons for the parts of the body, by their numbers.</summary>
    public Button[] Parts { get; }
    public Grid Tiles { get; } = new() { Columns = 3, Spacing = 20, Padding = new(0, 0, 0, 24) };

    /// <summary>Shows that there is nothing of the chosen class.</summary>
    public Note Shelf { get; } = new() { Inset = default };

    public bool ByPiece
    {
        set
        {
            filters.Active = !value;
            parts.Active = value;
            buttonRemove.Active = value;
            buttonEdit.Text = value ? "یک‌جا" : "تکه‌تکه";
            if (value) Description.Active = false;
        }
    }

    static Button Choice(string name, string text, Colour colour) => new(text) { Name = name, Grow = 1, Style = choice with { Text = new(32, 700, colour) } };

    public static void Choose(IEnumerable<Button> buttons, string name)
    {
        foreach (var button in buttons) button.Style = button.Style with { Fill = button.Name == name ? LobbyLooks.ChosenPage.Fill : default };
    }
}
