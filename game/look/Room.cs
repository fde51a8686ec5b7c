namespace Tarnwick.Look;

/// <summary>The tea-house behind everything: its wall and floor, the table, and the lamp above it. By night the lamp alone gives light.</summary>
public sealed class Room : Panel
{
    const double Dusk = .3;

    /// <summary>Too little to be seen, but drawn with the first frame, so that night falls without a pause.</summary>
    const float Unseen = .001f;

    /// <summary>The pictures of a night, in the order in which they are asked for.</summary>
    public static readonly string[] NightPictures = ["room/carpet", "room/table", "room/lamp-light", "room/lamp", "room/lamp-glow", "room/night"];

    readonly Image[] day, night;

    public Room() : base("Room")
    {
        Anchor = Anchor.Fill;
        var (walls, carpet, table) = (Walls("room/night"), Carpet(Palette.Lamplight), Table(Palette.Lamplight));
        var light = new Image("room/lamp-light") { Offset = new(0, 360), Tint = Colour.White.Fade(.7f) };
        var glow = new Image("room/lamp-glow") { Anchor = Anchor.TopCentre, Offset = new(0, 65) };
        day = [Walls("room/day"), Carpet(Palette.Daylight), Table(Palette.Daylight)];
        night = [walls, carpet, table, light, glow];
        foreach (var image in night) image.Opacity = Unseen;
        Children =
        [
            day[0], walls, day[1], carpet, day[2], table, light,
            new Image("room/lamp") { Anchor = Anchor.TopCentre }, glow,
        ];
    }

    public bool IsNight
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            foreach (var image in day) image.Opacity = 1;
            Tween[] falling = [.. night.Select(image => image.FadeTo(value ? 1 : Unseen, Dusk))];
            if (value) CoverDay(falling[0]).Detach(this);
        }
    }

    /// <summary>What the whole night covers is not drawn.</summary>
    async Task CoverDay(Tween fall)
    {
        if (!await fall.End) return;
        foreach (var image in day) image.Opacity = 0;
    }

    static Image Walls(string picture) => new(picture) { Anchor = Anchor.Fill, Fit = Fit.Cover };

    static Image Carpet(Colour tint) => new("room/carpet") { Offset = new(0, 470), Tint = tint };

    static Image Table(Colour tint) => new("room/table") { Offset = new(0, 460), Tint = tint };
}
