using System.Reflection;

namespace Tarnwick.Framework;

/// <summary>The tag by which scripts find a system, if it isn't the class's name with hyphens.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SystemTagAttribute(string tag) : Attribute
{
    public string Tag { get; } = tag;

    public static string Of(Type system) =>
        system.GetCustomAttribute<SystemTagAttribute>()?.Tag ?? system.Name.Replace("MasterWorker", "MasterWorker-", StringComparison.Ordinal);
}
