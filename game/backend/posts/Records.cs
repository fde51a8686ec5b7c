using System.Globalization;
using System.Reflection;
using System.Text.Json;
using FieldInfo = Tarnwick.Framework.FieldInfo;

namespace Tarnwick.Backend;

/// <summary>
/// Reads replies into records and writes jobs as forms. Names are converted: UniqId is "unique_id". Parameters of a record's constructor must be in the reply,
/// unless they can be null or have a default; public fields can be missing.
/// </summary>
static class Records
{
    /// <summary>Reads a value as a type; null if it is missing.</summary>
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
        if (type == typeof(Colour)) return text.Length > 0 ? text.ToColor() : default;
        if (type == typeof(byte[])) return Convert.FromBase64String(text);
        if (type.IsEnum) return Enum.TryParse(type, text, out var named) ? named : throw new JsonException($"No such {type.Name} is known.");
        if (type.IsArray && text.Length == 0) return Array.CreateInstance(type.GetElementType()!, 0);
        // Objects and arrays can also be wrapped in a text.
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

    /// <summary>The readable items; others are logged.</summary>
    public static IEnumerable<T> Readable<T>(JsonArray items)
    {
        foreach (var item in items)
        {
            object? read = null;
            try { read = Read(item, typeof(T)); }
            catch (JsonException e) { GameProcess.Current.Log.Error(typeof(T).Name, $"An entry is left out: {e.Message}"); }
            if (read is not null) yield return (T)read;
        }
    }

    /// <summary>A job's answer: success or an error code, and the data from the reply. Refusals seldom have any.</summary>
    public static object Answer(Type kind, VellErrorCode error, object? response) =>
        Make(kind, part =>
        {
            if (part.Type == typeof(VellErrorCode)) return error;
            if (part.Name == "Success") return error == VellErrorCode.Ok;
            try { return Member(response, part, mayMiss: part.HasDefault); }
            catch (Exception) when (error != VellErrorCode.Ok) { return Nothing(part); }
        });

    /// <summary>A job as the fields of a form, without its files.</summary>
    public static IEnumerable<FieldInfo> Form(object job) =>
        Members(job, static type => type != typeof(BinaryFieldInfo))
            .Select(static member => new FieldInfo(member.Key, Convert.ToString(member.Value, CultureInfo.InvariantCulture)));

    public static BinaryFieldInfo[] Files(object job) =>
        [.. Members(job, static type => type == typeof(BinaryFieldInfo)).Select(static member => member.Value).OfType<BinaryFieldInfo>()];

    static IEnumerable<(string Key, object? Value)> Members(object job, Func<Type, bool> which) =>
        Parameters(job.GetType()).Where(part => which(Nullable.GetUnderlyingType(part.Type) ?? part.Type))
            .Select(part => (part.Key, job.GetType().GetProperty(part.Name)!.GetValue(job)));

    public static bool Find(object? value, string key, out object? found)
    {
        found = value;
        foreach (var step in key.Split('.', StringSplitOptions.RemoveEmptyEntries))
        {
            if (found is string text) found = VellSimpleJson.DeserializeObject(text);
            if (found is not JsonObject members) return false;
            if (members.TryGetValue(step, out found)) continue;
            // Members of a match's records keep their own names in the reply.
            var plain = Plain(step);
            var other = members.Keys.FirstOrDefault(name => Plain(name).Equals(plain, StringComparison.OrdinalIgnoreCase));
            if (other is null) return false;
            found = members[other];
        }
        return true;

        static string Plain(string name) => name.Replace("_", "", StringComparison.Ordinal);
    }

    static Array Items(JsonArray items, Type type)
    {
        var read = Array.CreateInstance(type, items.Count);
        for (var i = 0; i < items.Count; i++) read.SetValue(Read(items[i], type), i);
        return read;
    }

    static object Record(JsonObject members, Type type)
    {
        var record = Make(type, part => Member(members, part, mayMiss: part.HasDefault || part.MayBeNull));
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
            if (Find(members, KeyOf(field, field.Name), out var value) && value is not null) field.SetValue(record, Read(value, field.FieldType));
        return record;
    }

    static object? Member(object? members, Parameter part, bool mayMiss)
    {
        var isThere = Find(members, part.Key, out var value);
        if (value is not null) return part.IsOne ? Read(value, typeof(int)) is 1 : Read(value, part.Type);
        // A list can be null in the reply, which is not the same as missing.
        if (isThere && members is not null && part is { MayBeNull: true, Type.IsArray: true }) return null;
        return mayMiss ? Nothing(part) : throw new JsonException($"The reply lacks \"{part.Key}\".");
    }

    static object? Nothing(Parameter part) =>
        part.HasDefault ? part.Default
        : part.MayBeNull ? null
        : part.Type == typeof(string) ? ""
        : part.Type.IsArray ? Array.CreateInstance(part.Type.GetElementType()!, 0)
        : Make(part.Type, Nothing);

    static object Make(Type type, Func<Parameter, object?> fill) =>
        Parameters(type) is { Length: > 0 } parts
            ? parts[0].Constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, [.. parts.Select(fill)], null)
            : Activator.CreateInstance(type)!;

    /// <summary>The constructor's parameters of a type, cached.</summary>
    static Parameter[] Parameters(Type type)
    {
        var known = GameProcess.Current.The<Known>();
        if (known.TryGetValue(type, out var parts)) return parts;
        var fullest = type.GetConstructors().Select(static constructor => constructor.GetParameters()).MaxBy(static taken => taken.Length);
        return known[type] = [.. (fullest ?? []).Select(Parameter.Of)];
    }

    static string KeyOf(ICustomAttributeProvider member, string name) =>
        member.GetCustomAttributes(typeof(KeyAttribute), false) is [KeyAttribute told]
            ? told.Key
            : JsonNamingPolicy.SnakeCaseLower.ConvertName(name).Replace("uniq_id", "unique_id", StringComparison.Ordinal);

    sealed class Known : Dictionary<Type, Parameter[]>;

    sealed record Parameter(
        ConstructorInfo Constructor, string Name, Type Type, string Key, bool IsOne, bool HasDefault, object? Default, bool MayBeNull)
    {
        public static Parameter Of(ParameterInfo taken) => new(
            (ConstructorInfo)taken.Member, taken.Name!, taken.ParameterType, KeyOf(taken, taken.Name!), taken.IsDefined(typeof(OneAttribute)),
            taken.HasDefaultValue, taken.HasDefaultValue ? taken.DefaultValue : null,
            new NullabilityInfoContext().Create(taken).WriteState == NullabilityState.Nullable);
    }
}
