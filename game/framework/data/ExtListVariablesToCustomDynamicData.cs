using System.Globalization;

namespace Tarnwick.Framework;

/// <summary>Converts scripts' list variables to typed entries for sending, and back.</summary>
public static class ExtListVariablesToCustomDynamicData
{
    /// <summary>An entry for each item that can be sent, with its index as key. Other items leave gaps.</summary>
    public static CustomDynamicData[] ConvertToCustomDynamicData(this ListVariables? list)
    {
        var entries = new List<CustomDynamicData>();
        foreach (var (index, item) in (list ?? []).Index())
            if (ExtNameVariablesToCustomDynamicData.CreateData(index.ToString(CultureInfo.InvariantCulture), item, out var entry))
                entries.Add(entry);
        return [.. entries];
    }

    /// <summary>The non-empty texts in the list; null if the list is missing or empty. Throws for anything but texts.</summary>
    public static List<string>? ConvertToStringList(this ListVariables? list) =>
        list is null or { Count: 0 } ? null : [.. list.Cast<string?>().OfType<string>().Where(static text => text.Length > 0)];

    /// <summary>Replaces the list's contents with the entries' values.</summary>
    public static void SetDynamicVariablesInLocalVariables(this ListVariables list, CustomDynamicData[] entries) =>
        list.Fill([.. entries.Select(static entry => entry.value.Unwrap())]);
}
