using System.Globalization;
using System.Text.Json;

namespace Tarnwick.Devtools;

/// <summary>Saves a widget's layout or look as a JSON list of texts, and restores it.</summary>
static class ComponentHelper
{
    public static string SerializeRectTransform(Widget place) => Write(
        Text("F2", place.Offset.X, place.Offset.Y), Text("F5", place.Rotation.X, place.Rotation.Y, place.Rotation.Z, place.Rotation.W),
        Text("F2", (place.Pivot ?? place.Anchor.Middle).X, (place.Pivot ?? place.Anchor.Middle).Y), Text("F2", place.Anchor.Left, place.Anchor.Top),
        Text("F2", place.Anchor.Right, place.Anchor.Bottom), Text("F2", place.Size.X, place.Size.Y), Text("F2", place.Scale.X, place.Scale.Y, place.Scale.Z));

    public static void DeserializeRectTransform(Widget place, string snapshot)
    {
        var told = Read(snapshot);
        var (turn, from, to, scale) = (Numbers(told[1], 4), Numbers(told[3], 2), Numbers(told[4], 2), Numbers(told[6], 3));
        place.Offset = new(Numbers(told[0], 2));
        place.Rotation = new(turn[0], turn[1], turn[2], turn[3]);
        place.Pivot = new(Numbers(told[2], 2));
        place.Anchor = new(from[0], from[1], to[0], to[1]);
        place.Size = new(Numbers(told[5], 2));
        place.Scale = new(scale);
    }

    /// <summary>Labels have no spacing of their own for letters, words and paragraphs: those entries are 0.</summary>
    public static string SerializeTextLabel(Label label) => Write(
        label.Text, Text(label.Style.Size), $"{label.Size == default}", Text(label.SmallestSize), Text(label.Style.Size), Text((int)label.Side), "0",
        Text(label.Style.LineHeight), "0", "0", (label.Colour ?? label.Style.Colour ?? Colour.White).ToText(), $"{label.Active}");

    public static void DeserializeTextLabel(Label label, string snapshot)
    {
        var told = Read(snapshot);
        label.Text = told[0];
        label.Style = label.Style with { Size = told[1].ToFloat(), LineHeight = told[7].ToFloat() };
        label.SmallestSize = told[3].ToFloat();
        label.Side = (TextSide)told[5].ToInt();
        label.Colour = told[10].ToColor();
        label.Active = told[11].ToBool();
    }

    public static string SerializeImage(Image image) => Write(image.Tint.ToText(), $"{image.Active}");

    public static void DeserializeImage(Image image, string snapshot)
    {
        var told = Read(snapshot);
        (image.Tint, image.Active) = (told[0].ToColor(), told[1].ToBool());
    }

    static string Write(params string[] entries) => JsonSerializer.Serialize(entries);
    static string[] Read(string snapshot) => JsonSerializer.Deserialize<string[]>(snapshot)!;

    static string Text(float number) => number.ToString(CultureInfo.InvariantCulture);
    static string Text(string format, params float[] numbers) =>
        $"({string.Join(", ", numbers.Select(number => number.ToString(format, CultureInfo.InvariantCulture)))})";

    /// <summary>All 0 if the text holds another count of numbers.</summary>
    static float[] Numbers(string text, int count) =>
        text[1..^1].Split(',') is var parts && parts.Length == count
            ? [.. parts.Select(static part => float.Parse(part, CultureInfo.InvariantCulture))]
            : new float[count];
}
