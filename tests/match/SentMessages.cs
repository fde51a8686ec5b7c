using System.Collections.Concurrent;
using System.Numerics;
using System.Reflection;
using Tarnwick.Tests.Framework;

namespace Tarnwick.Tests.Match;

/// <summary>Reads what a match server sends to phones.</summary>
static class SentMessages
{
    const BindingFlags Open = BindingFlags.Public | BindingFlags.Instance;

    static readonly Dictionary<ulong, Type> messages = Messages.All
        .Where(static type => type.GetCustomAttribute<MessageAttribute>()!.Direction == Direction.ToPhone)
        .ToDictionary(static type => MessageManager.WireId(type.GetCustomAttribute<MessageAttribute>()!.WireName));

    static readonly ConcurrentDictionary<Type, Func<object, object?>[]> members = [];

    public static IEnumerable<Message> Read(byte[] bytes)
    {
        var wire = Wire.Reader(bytes, 0, bytes.Length);
        while (wire.Left > 0)
        {
            var id = 0ul;
            wire.Id(ref id);
            var message = (Message)Activator.CreateInstance(messages[id])!;
            message.Travel(wire);
            yield return message;
        }
    }

    /// <summary>A line of the log, with the names of messages in place of their numbers.</summary>
    public static string Named(string line) =>
        messages.Aggregate(line, static (text, message) => text.Replace($"{message.Key:x16}", message.Value.Name, StringComparison.Ordinal));

    /// <summary>All values in a message, at any depth.</summary>
    public static IEnumerable<object> Leaves(object? value) => value switch
    {
        null => [],
        string or Enum => [value],
        System.Collections.IEnumerable values => values.Cast<object?>().SelectMany(Leaves),
        // Positions and rotations are left out: they are many, and hold no secrets.
        Vector3 or Quaternion => [],
        _ when value.GetType().IsPrimitive => [value],
        _ => Members(value).SelectMany(Leaves),
    };

    static IEnumerable<object?> Members(object value) => members.GetOrAdd(value.GetType(), static type =>
        [
            .. type.GetFields(Open).Select(static field => (Func<object, object?>)field.GetValue),
            .. type.GetProperties(Open).Where(static property => property.GetIndexParameters().Length == 0)
                .Select(static property => (Func<object, object?>)property.GetValue),
        ]).Select(member => member(value));
}
