using System.Globalization;
using System.Text.RegularExpressions;

namespace Tarnwick.Origin;

public static partial class FilterExtension
{
    /// <summary>Replaces places such as $1 with the fields. Returns an empty text if their numbers differ.</summary>
    public static string FillTemplateString(string? template, string[]? fields) =>
        string.IsNullOrEmpty(template) || fields is not { Length: > 0 } || CountFieldInTemplate(template) != fields.Length
            ? ""
            : Place().Replace(template, place => int.TryParse(place.ValueSpan[1..], CultureInfo.InvariantCulture, out var number)
                ? fields.ElementAtOrDefault(number - 1) ?? place.Value
                : place.Value);

    public static int CountFieldInTemplate(string template) => template.Count(static letter => letter == '$');

    [GeneratedRegex(@"\$[0-9]+")]
    private static partial Regex Place();
}
