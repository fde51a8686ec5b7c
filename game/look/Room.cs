using System.Numerics;

namespace Tarnwick.Look;

/// <summary>The background of all scenes: the tea-house with its wall, floor, table and lamp, by day or by night.</summary>
public sealed class Room : Panel
{
    const double Dusk = .3;

    /// <summary>Invisible, but high enough to be drawn with the first frame, so that nightfall doesn't stutter.</summary>
    const float Unseen = .001f;

    /// <summary>Pictures of the night, in the order in which they are needed.</summary>
    public static readonly string[] NightPictures = ["room/carpet", "room/bench", "room/table", "room/lamp-light", "room/lamp", "room/lamp-glow", "room/night"];

    static readonly Vector2 carpetPlace = new(0, 470), tablePlace = new(0, 460);

    readonly Panel day, night;
    readonly Image[] carpets, tables;
    readonly Image light, glow;

    public Room() : base("Room")
    {
        Anchor = Anchor.Fill;
        Components = [new Flicker(this)];
        carpets = [Carpet(Palette.Daylight), Carpet(Palette.Lamplight)];
        tables = [Table(Palette.Daylight), Table(Palette.Lamplight)];
        // The benches are only visible in a wide window.
        day = Layer([Walls("room/day"), carpets[0], .. Benches(Palette.Daylight), tables[0]]);
        night = Layer([Walls("room/night"), carpets[1], .. Benches(Palette.Lamplight), tables[1]]);
        light = new Image("room/lamp-light") { Offset = new(0, 360) };
        glow = new Image("room/lamp-glow") { Anchor = Anchor.TopCentre, Offset = new(0, 65) };
        Flame = 1;
        foreach (var widget in OfNight) widget.Opacity = Unseen;
        Children = [day, night, light, new Image("room/lamp") { Anchor = Anchor.TopCentre }, glow];
    }

    Widget[] OfNight => [night, light, glow];

    public bool IsNight
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            day.Opacity = 1;
            Tween[] falling = [.. OfNight.Select(widget => widget.FadeTo(value ? 1 : Unseen, Dusk))];
            if (value) CoverDay(falling[0]).Detach(this);
        }
    }

    /// <summary>Whether the table's long sides are in front and behind, on a wider carpet.</summary>
    public bool HasLyingTable
    {
        set
        {
            foreach (var carpet in carpets) (carpet.Size, carpet.Offset) = value ? (new Vector2(1340, 960), new Vector2(0, 405)) : (default, carpetPlace);
            foreach (var table in tables) (table.Picture, table.Offset) = value ? ("room/table-lying", new Vector2(0, 415)) : ("room/table", tablePlace);
        }
    }

    /// <summary>Brightness of the lamp, from 0 to 1.</summary>
    float Flame { set => (glow.Tint, light.Tint) = (Colour.White.Fade(value), Colour.White.Fade(.7f * value)); }

    /// <summary>Stops drawing the day's pictures once the night covers them.</summary>
    async Task CoverDay(Tween fall)
    {
        if (await fall.End) day.Opacity = 0;
    }

    static Panel Layer(Widget[] pictures) => new() { Anchor = Anchor.Fill, Children = [new Still { Anchor = Anchor.Fill, Children = pictures }] };

    static Image Walls(string picture) => new(picture) { Anchor = Anchor.Fill, Fit = Fit.Cover };

    static Image Carpet(Colour tint) => new("room/carpet") { Offset = carpetPlace, Fit = Fit.Stretch, Tint = tint };

    static IEnumerable<Image> Benches(Colour tint) =>
        new[] { -1, 1 }.Select(side => new Image("room/bench") { Offset = new(side * 960, 250), Tint = tint });

    static Image Table(Colour tint) => new("room/table") { Offset = tablePlace, Tint = tint };

    /// <summary>Lets the lamp flicker now and then by night. Only rarely, because each change redraws the whole screen.</summary>
    sealed class Flicker(Room room) : Component
    {
        const double FlickerTime = .11;

        static readonly double[] pauses = [5, 9, 6.5, 8];
        static readonly float[] flickerLevels = [.9f, .8f, .92f, .84f, .95f, 1];

        protected override void OnEnabled() => Run(async me =>
        {
            for (var gust = 0; ; gust++)
            {
                await me.Seconds(pauses[gust % pauses.Length]);
                foreach (var flame in flickerLevels)
                {
                    if (room.IsNight) room.Flame = flame;
                    await me.Seconds(FlickerTime);
                }
            }
        });
    }
}
