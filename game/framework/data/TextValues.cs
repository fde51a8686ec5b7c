using System.Globalization;

namespace Tarnwick.Framework;

// Reads numbers and flags from texts of the backend, links or forms. Unreadable ones count as 0 or false.

public static class IntExt
{
    public static int ToInt(this string? txt) =>
        int.TryParse(txt, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : 0;
}

public static class FloatExt
{
    public static float ToFloat(this string? text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value) ? value : 0;
}

public static class BoolExt
{
    /// <summary>Whether the text contains "true", in any case.</summary>
    public static bool ToBool(this string? text) => text?.Contains("true", StringComparison.OrdinalIgnoreCase) ?? false;
}
