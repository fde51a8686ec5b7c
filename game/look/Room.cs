namespace Tarnwick.Look;

/// <summary>The tea-house behind everything: its wall and floor, the table, and the lamp above it. By night the lamp alone gives light.</summary>
public sealed class Room : Panel
{
    const double Dusk = .3;

    readonly Image day = new("room/day") { Anchor = Anchor.Fill, Fit = Fit.Cover };
    readonly Image night = new("room/night") { Anchor = Anchor.Fill, Fit = Fit.Cover, Opacity = 0 };
    readonly Image carpet = new("room/carpet") { Offset = new(0, 470) };
    readonly Image table = new("room/table") { Offset = new(0, 460) };
    readonly Image light = new("room/lamp-light") { Offset = new(0, 400), Opacity = 0 };
    readonly Image lamp = new("room/lamp") { Anchor = Anchor.TopCentre };
    readonly Image glow = new("room/lamp-glow") { Anchor = Anchor.TopCentre, Offset = new(0, 65), Opacity = 0 };

    public Room() : base("Room")
    {
        Anchor = Anchor.Fill;
        Children = [day, night, carpet, table, light, lamp, glow];
    }

    public bool IsNight
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            var (lit, tint) = value ? (1, Palette.Lamplight) : (0, Palette.Daylight);
            night.FadeTo(lit, Dusk);
            light.FadeTo(lit, Dusk);
            glow.FadeTo(lit, Dusk);
            carpet.Tint = table.Tint = tint;
        }
    }
}
