using System.Numerics;

namespace Tarnwick.Lobby;

/// <summary>The player's figure in a mirror, and the clothes that he can put on: whole outfits or single pieces.</summary>
public sealed class OutfitPage : LobbyPage
{
    const float Margin = 36, Gap = 20, Between = 8;

    static readonly PanelStyle
        glass = new() { Fill = new(Colour.Of(0x2B4A63), Palette.Indigo), Border = new(Palette.Brass, 6), Radius = 60 },
        reflection = glass with { Picture = "room/day", Tint = Colour.White.Fade(.5f) },
        closet = new() { Fill = Palette.SurfaceSunken.Fade(.8f), Border = new(Palette.Border, 3), Radius = 60, Padding = new(Gap) };

    static readonly ButtonStyle choice = LobbyLooks.Page with { Padding = new(4, 20), Radius = 99 };

    /// <summary>Classes of clothes, with names and colours.</summary>
    public static readonly (string Class, string Name, Colour Colour)[] Classes =
    [
        ("Normal", "ساده", Palette.CreamMuted), ("Rare", "کمیاب", Palette.TurquoiseLight), ("Epic", "نایاب", Palette.PomegranateLight),
        ("Legendary", "افسانه‌ای", Palette.SaffronLight),
    ];

    readonly Row filters, names;
    readonly ScrollView parts;
    readonly Label description = new() { Style = Styles.Small };
    readonly Panel mirror, plate, clothes;
    readonly Column choices, stand;

    /// <summary>Room for the tiles in a wide window.</summary>
    Vector2? closetRoom;

    public OutfitPage() : base("Outfits", "لباس‌ها")
    {
        Filters = [Choice("All", "همه", Palette.Cream), .. Classes.Select(static one => Choice(one.Class, one.Name, one.Colour))];
        Parts = [.. Enum.GetValues<OutfitSlotType>().Select(static part => Choice($"{part}", TranslateToPersian.OutfitSlotTypeToPersian[part], Palette.Cream))];
        foreach (var part in Parts) part.Grow = 0;
        filters = new() { Spacing = Between, Children = Filters };
        names = new() { Spacing = Between, Children = Parts };
        parts = new() { Vertical = false, Children = [names] };
        plate = new() { Active = false, Children = [description] };
        mirror = new() { Clips = true, Children = [Mirror, plate, buttonEdit, buttonRemove] };
        choices = new() { Children = [filters, parts] };
        stand = new() { Spacing = Gap, Children = [mirror, choices] };
        clothes = new() { Grow = 1, Children = [new ScrollView { Anchor = Anchor.Fill, Children = [new Column { Children = [Tiles, Shelf] }] }] };
        Add(new Column { Anchor = Anchor.Fill, Spacing = Gap, Children = [stand, clothes] }.Shaped(Lay));
        ByPiece = false;
    }

    public Portrait Mirror { get; } = new() { Anchor = Anchor.BottomCentre, Offset = new(0, 12) };

    /// <summary>Description of the outfit that was last put on.</summary>
    public string Description { set => (description.Text, plate.Active) = (value, value.Length > 0); }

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
            if (value) Description = "";
        }
    }

    /// <summary>In a wide window the mirror is as high as the page, and the clothes hang beside it.</summary>
    void Lay(Column all, bool isWide)
    {
        var room = Vector2.Min(all.Canvas!.Room - new Vector2(Frame.Side, 0), LobbyLooks.Spread) - new Vector2(2 * Margin);
        var width = isWide ? room.X * .56f : 0;
        // A larger figure would have its widest hair or its highest hat cut off by the mirror.
        var figure = isWide ? Math.Min(width * 1.25f, 1220) : 640;
        all.Upright = !isWide;
        all.Padding = new(Margin, 24, Margin, isWide ? Margin : 0);
        stand.Size = new(width, 0);
        (mirror.Grow, mirror.Size) = (isWide ? 1 : 0, new(0, isWide ? 0 : 620));
        (mirror.Style, choices.Style, clothes.Style) = isWide ? (reflection, LobbyLooks.Pages, closet) : (glass, null, null);
        Mirror.Size = new(figure / 1.2f, figure);
        plate.Style = isWide ? Panels.NamePlate : null;
        (plate.Anchor, plate.Offset) = isWide ? (Anchor.TopCentre, new(0, 28)) : (Anchor.TopRight, new Vector2(-32, 28));
        plate.MaxSize = new(isWide ? width - 64 : 330, 500);
        // A mouse can't show that a row goes on beyond the edge.
        (names.Wraps, parts.Horizontal, parts.Size) = (isWide, !isWide, new(0, isWide ? 0 : 88));
        closetRoom = isWide ? new(room.X - width - 3 * Gap, room.Y - 4 * Gap) : null;
        Fit();
    }

    /// <summary>In a wide window, makes the clothes as large as their number allows, and the lines of parts equally long.</summary>
    public void Fit()
    {
        var inLine = MathF.Ceiling(Parts.Count(static part => part.Active) / (stand.Size.X > 800 ? 2f : 3));
        foreach (var part in Parts)
        {
            part.Size = new(closetRoom is null ? 0 : (stand.Size.X - Between) / inLine - Between, 0);
            part.Style = part.Style with { Padding = new(closetRoom is null ? 28 : 4, 20) };
        }
        DressedImage[] pictures = [.. Tiles.Children.SelectMany(static tile => tile.Children.OfType<DressedImage>())];
        (Tiles.Columns, var size) = (3, new Vector2(Tile.PictureSide));
        if (closetRoom is { } room)
        {
            Tiles.Columns = Math.Clamp((pictures.Length + 2) / 3, 1, room.X > 600 ? 3 : 2);
            var lines = MathF.Ceiling((float)pictures.Length / Tiles.Columns);
            // A tile's padding and name need the rest.
            var width = Math.Min(340, (room.X + Gap) / Tiles.Columns - Gap - 24);
            var height = (room.Y + Gap) / lines - Gap - (filters.Active ? 90 : 34);
            // If there are too many for one page, they keep their size and can be scrolled.
            if (height > 180) width = Math.Min(width, height / 1.2f);
            size = new(width, Math.Clamp(height, width * 1.2f, width * 1.35f));
        }
        foreach (var picture in pictures) picture.Resize(size);
    }

    static Button Choice(string name, string text, Colour colour) => new(text) { Name = name, Grow = 1, Style = choice with { Text = new(32, 700, colour) } };

    public static void Choose(IEnumerable<Button> buttons, string name)
    {
        foreach (var button in buttons) button.Style = button.Style with { Fill = button.Name == name ? LobbyLooks.ChosenPage.Fill : default };
    }
}
