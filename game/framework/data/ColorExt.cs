using System.Text.Json;

namespace Tarnwick.Framework;

/// <summary>Colours in the backend's format: JSON with r, g, b and a from 0 to 1. Missing values are 0.</summary>
public static class ColorExt
{
    public static string ToText(this Colour colour) =>
        JsonSerializer.Serialize(new Channels(colour.Red / 255f, colour.Green / 255f, colour.Blue / 255f, colour.Alpha / 255f));

    public static Colour ToColor(this string text)
    {
        var (r, g, b, a) = JsonSerializer.Deserialize<Channels>(text);
        return new(Byte(r), Byte(g), Byte(b), Byte(a));

        static byte Byte(float channel) => (byte)MathF.Round(Math.Clamp(channel, 0, 1) * 255);
    }

    readonly record struct Channels(float r, float g, float b, float a);
}
