using System.Reflection;

namespace Tarnwick.Tests.Framework;

/// <summary>All message classes of the game, from every layer.</summary>
static class Messages
{
    public static readonly Type[] All = Find();

    static Type[] Find()
    {
        HashSet<Assembly> layers = [];
        Add(typeof(Messages).Assembly);
        Type[] messages = [.. layers.SelectMany(static layer => layer.GetTypes())
            .Where(static type => type.GetCustomAttribute<MessageAttribute>() is not null)];
        return messages.Length > 100 ? messages : throw new InvalidOperationException($"Only {messages.Length} messages were found.");

        void Add(Assembly layer)
        {
            if (!layers.Add(layer)) return;
            foreach (var below in layer.GetReferencedAssemblies())
                if (below.Name!.StartsWith("tarnwick", StringComparison.OrdinalIgnoreCase)) Add(Assembly.Load(below));
        }
    }
}
