using System.Numerics;
using SkiaSharp;

namespace Tarnwick.Devtools;

/// <summary>Three players at a table, and what happens to them at night. Each frame is laid out again.</summary>
sealed class Stage
{
    const float SeatDistance = 300, FigureSize = 300;

    static readonly string[] people = ["Heydar", "Shirin", "Akbar"];

    readonly GameProcess process = new("stage");
    readonly Portrait[] players;
    readonly FigureImage[] figures;
    readonly Panel darkness, signs = new() { Anchor = Anchor.Fill };
    readonly Image memorial = new() { Size = new(FigureSize, FigureSize * 1.2f), Active = false };

    public Stage(Vector2 pixels)
    {
        (players, figures, darkness) = ([], [], new());
        Portrait[] made = [];
        Panel? dark = null;
        process.Run(() =>
        {
            process.The<Screen>().Resize(pixels);
            var known = new AssetBundle(Content.Root).People;
            made = [.. people.Select((name, seat) => new Portrait { Size = new(FigureSize, FigureSize * 1.2f), Offset = new((seat - 1) * SeatDistance, 20) })];
            foreach (var (portrait, name) in made.Zip(people)) portrait.Figure.Become(known.First(person => person.Name == name));
            dark = new() { Anchor = Anchor.Fill, Style = new() { Fill = Palette.Indigo } };
            process.Scenes.Kept.Add(new Canvas
            {
                Least = new(960, 540),
                Children =
                [
                    new Panel { Anchor = Anchor.Fill, Style = new() { Fill = new(Palette.TurquoiseDeep, Palette.Indigo) } }, .. made, memorial,
                    new Panel { Anchor = Anchor.AcrossBottom, Size = new(0, 130),
                        Style = new() { Fill = Palette.SaffronDeep, Border = new(Palette.Brass, 6), Radius = 60 }, Inset = new(-60, 0, -60, -50) },
                    dark, signs,
                ],
            });
        });
        (players, darkness) = (made, dark!);
        figures = [.. made.Select(static portrait => portrait.Below<FigureImage>().First())];
    }

    /// <summary>From 0 for day to 1 for night, when everybody sleeps.</summary>
    public float Night
    {
        set
        {
            darkness.Opacity = value * .55f;
            foreach (var figure in figures) figure.Figure.Pose = value > .5f ? Pose.Sleeps : Pose.Sits;
        }
    }

    static Vector2 Seat(int? seat) => seat is { } at ? new((at - 1) * SeatDistance + 90, -120) : new(0, -330);

    /// <summary>Shows an action's icon on its way from one player to another.</summary>
    public void ShowIcon(string icon, Colour colour, float way, int? from, int to) => Put(icon, colour, Vector2.Lerp(Seat(from), Seat(to), way), 110);

    /// <summary>Shows a result above a player's head.</summary>
    public void Answer(string icon, Colour colour, int seat, float shown)
    {
        if (shown > 0) Put(icon, colour, Seat(seat) + new Vector2(-90, -70), 120 * shown);
    }

    void Put(string icon, Colour colour, Vector2 at, float size) => signs.Add(new Panel
    {
        Offset = at, Size = new(size), Style = new() { Fill = colour, Border = new(Palette.Indigo, 6), Radius = 999 },
        Children = [new Image(icon) { Size = new(size * .64f), Tint = Palette.Indigo }],
    });

    /// <summary>Shows a player as dead.</summary>
    public void ShowDead(int seat)
    {
        (players[seat].Active, memorial.Active) = (false, true);
        (memorial.RuntimePicture, memorial.Offset) = (figures[seat].Figure.Memorial, players[seat].Offset);
    }

    public SKBitmap Draw(Action play)
    {
        byte[] png = [];
        process.Run(() =>
        {
            signs.DestroyChildrenNow();
            foreach (var player in players) player.Active = true;
            memorial.Active = false;
            play();
            png = process.The<Screen>().ToPng();
        });
        return SKBitmap.Decode(png);
    }
}
