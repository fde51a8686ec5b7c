using System.Globalization;

namespace Tarnwick.Framework;

/// <summary>List variables of scripts as typed entries, to send them, and back.</summary>
public static class ExtListVariablesToCustomDynamicData
{
    /// <summary>An entry for each item that can be sent, keyed by the item's index: what is left out leaves a gap.</summary>
    public static CustomDynamicData[] ConvertToCustomDynamicData(this ListVariables? list)
    {
        var entries = new List<CustomDynamicData>();
        foreach (var (index, item) in (list ?? []).Index())
            if (ExtNameVariablesToCustomDynamicData.CreateData(index.ToString(CultureInfo.InvariantCulture), item, out var entry))
                entries.Add(entry);
        return [.. entries];
    }

    /// <summary>The non-empty texts; none when there is no list or nothing in it. Anything but texts in it is an error.</summary>
    public static List<string>? ConvertToStringList(this ListVariables? list) =>
        list is null or { Count: 0 } ? null : [.. list.Cast<string?>().OfType<string>().Where(static text => text.Length > 0)];

    /// <summary>Puts the entries' values in place of all that the list holds.</summary>
    public static void SetDynamicVariablesInLocalVariables(this ListVariables list, CustomDynamicData[] entries) =>
        list.Fill([.. entries.Select(static entry => entry.value.Unwrap())]);
}
