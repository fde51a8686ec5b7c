using System.Globalization;
using System.Reflection;
using System.Text.Json;
using FieldInfo = Tarnwick.Framework.FieldInfo;

namespace Tarnwick.Backend;

/// <summary>
/// Reads replies into records and writes jobs as forms, by the names of their members: UniqId is "unique_id". What a record's
/// constructor takes must be in the reply, unless it may be null or has a default; a public field may be absent.
/// </summary>
static class Records
{
    /// <summary>Reads a value as a type; null for what isn't there.</summary>
    public static object? Read(object? value, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (value is null) return null;
        var text = Convert.ToString(value, CultureInfo.InvariantCulture)!;
        if (type == typeof(string)) return text;
        if (type == typeof(int)) return text.ToInt();
        if (type == typeof(float)) return text.ToFloat();
        if (type == typeof(bool)) return text.ToBool();
        if (type == typeof(Date)) return Date.Read(text);
        if (type.IsEnum) return Enum.TryParse(type, text, out var named) ? named : throw new JsonException($"No such {type.Name} is known.");
        // An object or array may also come as a text that holds it.
        value = value is string ? VellSimpleJson.DeserializeObject(text) : value;
        if (type.IsInstanceOfType(value)) return value;
        return value switch
        {
            JsonArray items when type.IsArray => Items(items, type.GetElementType()!),
            JsonObject members when type == typeof(Dictionary<string, string>) =>
                members.ToDictionary(static member => member.Key, static member => (string?)Read(member.Value, typeof(string)) ?? ""),
            JsonObject members when !type.IsArray => Record(members, type),
            _ => throw new JsonException($"The reply holds no {type.Name} where one is expected."),
        };
    }

    /// <summary>The answer to a job: whether it went well, why not, and what the reply brought. A refusal seldom brings anything.</summary>
    public static TCallback Answer<TCallback>(VellErrorCode error, object? response) where TCallback : IMasterJobCallback =>
        (TCallback)Make(typeof(TCallback), part =>
        {
            if (part.ParameterType == typeof(VellErrorCode)) return error;
            if (part.Name is "Success" or "Successful") return error == VellErrorCode.Ok;
            try { return Member(response, part, part.HasDefaultValue); }
            catch (Exception) when (error != VellErrorCode.Ok) { return Nothing(part); }
        });

    public static IEnumerable<FieldInfo> Form(object job) =>
        Parts(job.GetType()).Select(part => new FieldInfo(
            KeyOf(part, part.Name!), Convert.ToString(job.GetType().GetProperty(part.Name!)!.GetValue(job), CultureInfo.InvariantCulture)));

    public static bool Find(object? value, string key, out object? found)
    {
        found = value;
        foreach (var step in key.Split('.', StringSplitOptions.RemoveEmptyEntries))
        {
            if (found is string text) found = VellSimpleJson.DeserializeObject(text);
            if (found is not JsonObject members) return false;
            // Records of matches keep the names that the game gave their members.
            if (!members.TryGetValue(step, out found) && !members.TryGetValue(
                members.Keys.FirstOrDefault(name =>
                    Plain(name).Equals(Plain(step), StringComparison.OrdinalIgnoreCase), ""), out found)) return false;
        }
        return true;

        static string Plain(string name) => name.Replace("_", "", StringComparison.Ordinal).ToUpperInvariant();
    }

    static Array Items(JsonArray items, Type type)
    {
        var read = Array.CreateInstance(type, items.Count);
        for (var i = 0; i < items.Count; i++) read.SetValue(Read(items[i], type), i);
        return read;
    }

    static object Record(JsonObject members, Type type)
    {
        var record = Make(type, part => Member(members, part, part.HasDefaultValue || MayBeNull(part)));
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
            if (Find(members, KeyOf(field, field.Name), out var value) && value is not null) field.SetValue(record, Read(value, field.FieldType));
        return record;
    }

    static object? Member(object? members, ParameterInfo part, bool mayMiss)
    {
        var key = KeyOf(part, part.Name!);
        if (Find(members, key, out var value) && value is not null)
            return part.IsDefined(typeof(OneAttribute)) ? Read(value, typeof(int)) is 1 : Read(value, part.ParameterType);
        return mayMiss ? Nothing(part) : throw new JsonException($"The reply lacks \"{key}\".");
    }

    static object? Nothing(ParameterInfo part) =>
        part.HasDefaultValue ? part.DefaultValue
        : MayBeNull(part) ? null
        : part.ParameterType == typeof(string) ? ""
        : part.ParameterType.IsArray ? Array.CreateInstance(part.ParameterType.GetElementType()!, 0)
        : Make(part.ParameterType, Nothing);

    static bool MayBeNull(ParameterInfo part) => new NullabilityInfoContext().Create(part).WriteState == NullabilityState.Nullable;

    static object Make(Type type, Func<ParameterInfo, object?> fill) =>
        Parts(type) is { Length: > 0 } parts
            ? ((ConstructorInfo)parts[0].Member).Invoke(BindingFlags.DoNotWrapExceptions, null, [.. parts.Select(fill)], null)
            : Activator.CreateInstance(type)!;

    static ParameterInfo[] Parts(Type type) =>
        type.GetConstructors().Select(static constructor => constructor.GetParameters()).MaxBy(static parts => parts.Length) ?? [];

    static string KeyOf(ICustomAttributeProvider member, string name) =>
        member.GetCustomAttributes(typeof(KeyAttribute), false) is [KeyAttribute told]
            ? told.Key
            : JsonNamingPolicy.SnakeCaseLower.ConvertName(name).Replace("uniq_id", "unique_id", StringComparison.Ordinal);
}
