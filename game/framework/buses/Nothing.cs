using System.Collections;
using System.Reflection;

namespace Tarnwick.Framework;

/// <summary>The answer to a job without a handler: numbers are 0, lists exist and are empty.</summary>
static class Nothing
{
    public static TCallback Of<TCallback>()
    {
        var made = typeof(TCallback).GetConstructors().MaxBy(static constructor => constructor.GetParameters().Length);
        if (made is null || !Array.Exists(made.GetParameters(), static part => IsList(part.ParameterType))) return default!;
        return (TCallback)made.Invoke([.. made.GetParameters().Select(Empty)]);
    }

    static bool IsList(Type type) => type != typeof(string) && type.IsAssignableTo(typeof(IEnumerable));

    static object? Empty(ParameterInfo part)
    {
        var type = part.ParameterType;
        if (type.IsArray) return Array.CreateInstance(type.GetElementType()!, 0);
        if (IsList(type) && !type.IsInterface && type.GetConstructor([]) is { } made) return made.Invoke([]);
        if (IsList(type) && type is { IsInterface: true, IsGenericType: true } && type.GetGenericArguments() is [var element])
            return Array.CreateInstance(element, 0);
        return type.IsValueType ? Activator.CreateInstance(type) : null;
    }
}
