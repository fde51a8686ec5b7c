namespace Tarnwick.Lobby;

/// <summary>Clothing to choose: its picture and name.</summary>
public sealed class Tile : Button
{
    public const float PictureSide = 250;

    static readonly ButtonStyle usual = LobbyLooks.Line with { Padding = new(12, 14), Radius = 36 };
    readonly ButtonStyle own;

    public Tile(string name, Widget picture, string text, Colour border)
    {
        Name = name;
        IconAbove = true;
        Spacing = 6;
        own = usual with { Border = new(border.Fade(.45f), 3) };
        Style = own;
        Add(picture);
        if (text.Length > 0) Add(new Label(text) { Style = new(32, 700, Palette.Cream), Side = TextSide.Centre, MaxLines = 1, SmallestSize = 28 });
    }

    public bool IsChosen { set => Style = value ? own with { Fill = LobbyLooks.OwnLine.Fill, Border = LobbyLooks.OwnLine.Border } : own; }

    /// <summary>Marks this tile, and unmarks those beside it.</summary>
    public void Choose()
    {
        foreach (var other in Parent!.Children.OfType<Tile>()) other.IsChosen = other == this;
    }
}
