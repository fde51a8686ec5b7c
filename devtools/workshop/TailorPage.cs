using static Tarnwick.Devtools.GalleryPage;

namespace Tarnwick.Devtools;

/// <summary>Tries the pictures under pictures/figures on, and exports the result.</summary>
sealed class TailorPage
{
    static readonly ButtonStyle chip = LobbyLooks.Line with { Padding = new(28, 18), Radius = 36, Text = new(36, 700, Palette.Cream) };
    static readonly ButtonStyle chosenChip = chip with { Fill = LobbyLooks.OwnLine.Fill, Border = LobbyLooks.OwnLine.Border };

    readonly Character character = new();
    readonly Label name = new() { Style = Styles.Heading, Grow = 1, Side = TextSide.Centre, MaxLines = 1 };
    readonly Row folders = new("Folders") { Wraps = true, Spacing = 14 };
    readonly Row colours = new("Colours") { Wraps = true, Spacing = 14 };
    readonly Grid pieces = new("Pieces") { Columns = 5, Spacing = 14 };

    public Widget Compose()
    {
        foreach (var folder in character.Folders) folders.Add(new Button(folder) { Name = folder, Style = chip, Pressed = () => Open(folder) });
        Become(0);
        Open("hair");
        return Scrolled(
            new Column
            {
                Style = Panels.Card, Spacing = 20, Across = Across.Centre,
                Children =
                [
                    new Row
                    {
                        Spacing = 16,
                        Children =
                        [
                            new Button { Name = "Before", Style = Buttons.Round, Icon = "icons/back", Pressed = () => Become(-1) }, name,
                            new Button { Name = "After", Style = Buttons.Round, Icon = "icons/forward", Pressed = () => Become(1) },
                        ],
                    },
                    new FigureImage(character.Figure) { Size = new(0, 560) },
                    new Row
                    {
                        Spacing = 16, Wraps = true, Along = Along.Centre,
                        Children =
                        [
                            new Button("رونوشت برای content/outfits") { Name = "CopyOutfit", Style = Buttons.Quiet, Icon = "icons/copy",
                                Pressed = () => GameProcess.Current.The<Clipboard>().Text = character.ToOutfit() },
                            new Button("همه را درآور") { Name = "ResetEquipment", Style = Buttons.Quiet, Pressed = ResetEquipment },
                        ],
                    },
                ],
            },
            new Column { Style = Panels.Card, Spacing = 24, Children = [folders, colours, pieces] });
    }

    void Become(int next)
    {
        name.Text = character.Become(next);
        Mark();
    }

    void ResetEquipment()
    {
        character.ResetEquipment();
        Mark();
    }

    void Open(string folder)
    {
        foreach (var button in folders.Children.OfType<Button>()) button.Style = button.Name == folder ? chosenChip : chip;
        var part = character.PartOf(folder);
        pieces.DestroyChildrenNow();
        foreach (var piece in character.PiecesIn(folder)) pieces.Add(Tile(piece, part));
        Mark();
        colours.DestroyChildrenNow();
        colours.Active = Character.Coloured.Contains(part);
        if (!colours.Active) return;
        foreach (var colour in character.ColoursOf(part))
            colours.Add(new Button
            {
                Name = $"{colour}", Size = new(88), Style = new() { Fill = colour, Radius = 99, Border = new(Palette.Border, 4) },
                Pressed = () => character.SetColor(colour, part),
            });
    }

    Button Tile(string piece, OutfitSlotType part)
    {
        const float size = 160;
        var picture = new Image(piece);
        DressedImage.ZoomTo(picture, size, part);
        var tile = new Button
        {
            Name = piece, Style = chip with { Padding = new(4) },
            Pressed = () =>
            {
                character.Equip(piece);
                Mark();
            },
        };
        tile.Add(new Panel { Size = new(size), Clips = true, Children = [picture] });
        return tile;
    }

    /// <summary>Marks the pieces that are worn.</summary>
    void Mark()
    {
        foreach (var button in pieces.Children.OfType<Button>())
            button.Style = button.Style with
            {
                Fill = character.Wears(button.Name) ? chosenChip.Fill : chip.Fill,
                Border = character.Wears(button.Name) ? chosenChip.Border : chip.Border,
            };
    }
}
