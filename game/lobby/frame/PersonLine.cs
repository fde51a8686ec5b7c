namespace Tarnwick.Lobby;

/// <summary>A player in a list: rank, face, name, further information, and one number.</summary>
public sealed class PersonLine : Button
{
    static readonly Colour[] medals = [Palette.SaffronLight, Colour.Of(0xDCE2F0), Colour.Of(0xE09A62)];

    static readonly TextStyle usual = Styles.Body with { Weight = 700 }, best = Styles.Heading;

    readonly Label place = new() { Style = new(40, 900, Palette.CreamMuted), Side = TextSide.Centre, MaxLines = 1, SmallestSize = 28, Size = new(70, 0) };
    readonly Face face = new(112, Palette.Border);
    readonly Label name = new() { AsWritten = true, MaxLines = 1 };
    readonly Label about = new() { Style = Styles.Small, MaxLines = 2 };
    readonly Label value = new() { Style = new(44, 900, Palette.SaffronLight) };

    public PersonLine()
    {
        Along = Along.Start;
        Spacing = 22;
        Style = LobbyLooks.Line;
        foreach (var part in new Widget[] { place, face, new Column { Grow = 1, Children = [name, about] }, value }) Add(part);
    }

    /// <summary>Colour for the first three ranks; null for others.</summary>
    public static Colour? MedalOf(int rank) => rank <= medals.Length ? medals[rank - 1] : null;

    public void Show(int rank, Likeness player, string who, string told, int score, bool isOwn)
    {
        place.Text = $"{rank}";
        name.Text = who;
        about.Text = told;
        value.Text = $"{score}";
        // The best three stand out.
        var medal = MedalOf(rank);
        place.Colour = medal;
        face.Ring = medal ?? Palette.Border;
        face.Width = medal is null ? 112 : 168;
        name.Style = medal is null ? usual : best;
        face.Player = player;
        Style =
            isOwn ? LobbyLooks.OwnLine
            : medal is { } metal ? LobbyLooks.Line with { Border = new(metal.Fade(.6f), 3) }
            : LobbyLooks.Line;
    }
}
