using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Tarnwick.Engine;

/// <summary>The types of values that variables can hold, and their conversions.</summary>
static partial class ScriptValue
{
    public static SceneObject? IfAlive(this SceneObject? thing) => thing is { IsDestroyed: false } ? thing : null;

    /// <summary>Returns a value that variables can hold. Throws for any other, as it would be lost silently later.</summary>
    public static object? Held(object? value) => value is null
        or bool or int or float or double or decimal or string or Colour or Vector2 or Vector3 or Quaternion
        or SceneObject or Template or Asset or Picture or List<string>
            ? value
            : throw new ArgumentException($"A variable can't hold a {value.GetType().Name}.", nameof(value));

    /// <summary>Converts between numbers; anything that doesn't fit gives the type's empty value.</summary>
    public static T As<T>(object? value)
    {
        if (value is T fits) return fits;
        object? other = default(T) switch
        {
            double => Number(value),
            float => (float)Number(value),
            int => (int)Number(value),
            _ when typeof(T) == typeof(string) => "",
            _ when typeof(T) == typeof(List<string>) => new List<string>(),
            _ => null,
        };
        return other is T made ? made : default!;
    }

    static double Number(object? value) => value switch
    {
        int number => number,
        float number => number,
        double number => number,
        decimal number => (double)number,
        _ => 0,
    };

    public static string Describe(object? value) => value switch
    {
        null => "(none)",
        List<string> texts => string.Join(", ", texts),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
    };

    /// <summary>Splits a type's name into words: "InstructionSetTimer" becomes "Instruction Set Timer".</summary>
    public static string InWords(this Type type) => WordBoundary().Replace(type.Name.Split('`')[0], " ");

    [GeneratedRegex("(?<=[a-z0-9])(?=[A-Z])|(?<=[A-Z])(?=[A-Z][a-z])")]
    private static partial Regex WordBoundary();
}
