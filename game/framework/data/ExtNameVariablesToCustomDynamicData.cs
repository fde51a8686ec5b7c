using System.Diagnostics.CodeAnalysis;

namespace Tarnwick.Framework;

/// <summary>Converts scripts' name variables to typed entries for sending, and back.</summary>
public static class ExtNameVariablesToCustomDynamicData
{
    /// <summary>An entry for each variable that can be sent and isn't ignored, in the variables' order.</summary>
    public static CustomDynamicData[] ConvertToCustomDynamicData(this NameVariables? variables, params IEnumerable<string> ignored)
    {
        var entries = new List<CustomDynamicData>();
        foreach (var (name, value) in variables ?? [])
            if (!ignored.Contains(name) && CreateData(name, value, out var entry)) entries.Add(entry);
        return [.. entries];
    }

    public static void SetDynamicVariablesInLocalVariables(this NameVariables variables, CustomDynamicData[] entries)
    {
        foreach (var entry in entries) variables.Set(entry.key, entry.value.Unwrap());
    }

    /// <summary>False for values that can't be sent, such as null, objects and vectors.</summary>
    public static bool CreateData(string name, object? value, [NotNullWhen(true)] out CustomDynamicData? entry)
    {
        DynamicVariable? variable = value switch
        {
            decimal number => new((float)number),
            double number => new((float)number),
            float number => new(number),
            int number => new(number),
            bool flag => new(flag),
            string text => new(text),
            _ => null,
        };
        entry = variable is null ? null : new(name, variable);
        return entry is not null;
    }

    internal static object Unwrap(this DynamicVariable variable) => variable.type switch
    {
        DynamicVariableType.Int => variable.intValue,
        DynamicVariableType.String => variable.stringValue,
        DynamicVariableType.Float => variable.floatValue,
        DynamicVariableType.Bool => variable.boolValue,
        DynamicVariableType.Vector3 => variable.vector3Value,
        DynamicVariableType.Quaternion => variable.quaternionValue,
        _ => throw new ArgumentOutOfRangeException(nameof(variable), variable.type, "There is no such type of value."),
    };
}
