using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Tarnwick.Engine;

/// <summary>Finds all errors in a data file, with their lines, after reading it has failed. Needn't be fast.</summary>
sealed class DataInspector(byte[] json, JsonSerializerOptions options)
{
    readonly List<(int Line, string Reason)> faults = [];

    public IReadOnlyList<(int Line, string Reason)> Inspect(Type type)
    {
        var reader = new Utf8JsonReader(json, new JsonReaderOptions
        {
            CommentHandling = options.ReadCommentHandling,
            AllowTrailingCommas = options.AllowTrailingCommas,
        });
        try
        {
            reader.Read();
            Value(ref reader, type);
            reader.Read();
        }
        catch (JsonException e) { Add((int)(e.LineNumber ?? 0) + 1, Reason(e)); }
        return faults;
    }

    void Value(ref Utf8JsonReader reader, Type type)
    {
        var info = options.GetTypeInfo(Nullable.GetUnderlyingType(type) ?? type);
        switch (info.Kind, reader.TokenType)
        {
            case (JsonTypeInfoKind.Object, JsonTokenType.StartObject):
                Thing(ref reader, info);
                break;
            case (JsonTypeInfoKind.Dictionary, JsonTokenType.StartObject):
                while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
                {
                    reader.Read();
                    Value(ref reader, info.ElementType!);
                }
                break;
            case (JsonTypeInfoKind.Enumerable, JsonTokenType.StartArray):
                while (reader.Read() && reader.TokenType != JsonTokenType.EndArray) Value(ref reader, info.ElementType!);
                break;
            default:
                if (info.Kind != JsonTypeInfoKind.None || Trouble(reader, info.Type) is not null)
                    Add(LineOf(reader), $"{Found(reader)} stands where {Wanted(info)} belongs");
                reader.Skip();
                break;
        }
    }

    void Thing(ref Utf8JsonReader reader, JsonTypeInfo info)
    {
        var (line, before) = (LineOf(reader), faults.Count);
        var whole = reader;
        var known = info.PolymorphismOptions is { } kinds ? KindOf(reader, kinds, line) : info;
        if (known is null)
        {
            reader.Skip();
            return;
        }
        var given = new HashSet<string>();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var (name, at) = (reader.GetString()!, LineOf(reader));
            var member = known.Properties.FirstOrDefault(p => p.Name == name);
            if (!given.Add(name)) Add(at, $"\"{name}\" is given twice");
            else if (member is null && name != info.PolymorphismOptions?.TypeDiscriminatorPropertyName)
                Add(at, $"unknown member \"{name}\"; known are {string.Join(", ", known.Properties.Select(static p => p.Name))}");
            reader.Read();
            if (member is null) reader.Skip();
            else Member(ref reader, member);
        }
        foreach (var member in known.Properties)
            if (member.IsRequired && !given.Contains(member.Name)) Add(line, $"\"{member.Name}\" is missing");
        if (faults.Count > before) return;
        var trouble = Trouble(whole, info.Type);
        if (trouble is FaultyDataException own)
            foreach (var (reason, place) in own.Faults) Add(LineOf(whole, place), reason);
        else if (trouble is not null) Add(line, Reason(trouble));
    }

    JsonTypeInfo? KindOf(Utf8JsonReader reader, JsonPolymorphismOptions kinds, int line)
    {
        var names = string.Join(", ", kinds.DerivedTypes.Select(static d => d.TypeDiscriminator));
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var sought = reader.ValueTextEquals(kinds.TypeDiscriminatorPropertyName);
            reader.Read();
            if (!sought)
            {
                reader.Skip();
                continue;
            }
            foreach (var kind in kinds.DerivedTypes)
                if (reader.TokenType == JsonTokenType.String && reader.ValueTextEquals(kind.TypeDiscriminator as string))
                    return options.GetTypeInfo(kind.DerivedType);
            Add(LineOf(reader), $"unknown type {Found(reader)}; known are {names}");
            return null;
        }
        Add(line, $"\"{kinds.TypeDiscriminatorPropertyName}\" is missing; known are {names}");
        return null;
    }

    void Member(ref Utf8JsonReader reader, JsonPropertyInfo member)
    {
        var (line, before) = (LineOf(reader), faults.Count);
        if (reader.TokenType == JsonTokenType.Null)
        {
            if (!member.IsSetNullable) Add(line, $"\"{member.Name}\" can't be null");
            return;
        }
        if (member.CustomConverter is not null)
        {
            reader.Skip();
            return;
        }
        var whole = reader;
        Value(ref reader, member.PropertyType);
        if (faults.Count > before || !DataFile.RulesOf(member).Any()) return;
        var value = JsonSerializer.Deserialize(ref whole, member.PropertyType, options);
        foreach (var rule in DataFile.RulesOf(member))
            if (!rule.IsValid(value)) Add(line, rule.FormatErrorMessage(member.Name));
    }

    JsonException? Trouble(Utf8JsonReader reader, Type type)
    {
        try
        {
            JsonSerializer.Deserialize(ref reader, type, options);
            return null;
        }
        catch (JsonException e) { return e; }
    }

    static string Reason(JsonException e) => e.Message.Split(" Path:")[0].Split(" LineNumber:")[0];

    void Add(int line, string reason) => faults.Add((line, reason));

    int LineOf(in Utf8JsonReader reader) => 1 + json.AsSpan(0, (int)reader.TokenStartIndex).Count((byte)'\n');

    /// <summary>The line of a part of the value at the reader's position.</summary>
    int LineOf(Utf8JsonReader reader, object[] place)
    {
        foreach (var step in place)
        {
            reader.Read();
            if (step is not int index)
            {
                var name = options.PropertyNamingPolicy!.ConvertName((string)step);
                while (reader.TokenType == JsonTokenType.PropertyName && !reader.ValueTextEquals(name)) Next(ref reader);
                reader.Read();
            }
            else
                for (; index > 0; index--) Next(ref reader);
        }
        return LineOf(reader);

        static void Next(ref Utf8JsonReader reader)
        {
            reader.Skip();
            reader.Read();
        }
    }

    static string Found(in Utf8JsonReader reader) => reader.TokenType switch
    {
        JsonTokenType.StartObject => "an object",
        JsonTokenType.StartArray => "a list",
        JsonTokenType.String => $"\"{reader.GetString()}\"",
        _ => Encoding.UTF8.GetString(reader.ValueSpan),
    };

    static string Wanted(JsonTypeInfo info) => info.Kind switch
    {
        JsonTypeInfoKind.Enumerable => "a list",
        JsonTypeInfoKind.Object or JsonTypeInfoKind.Dictionary => "an object",
        _ when info.Type == typeof(Colour) => "a colour such as \"#F2A541\"",
        _ when info.Type.IsEnum => $"one of {string.Join(", ", Enum.GetNames(info.Type))}",
        _ => Type.GetTypeCode(info.Type) switch
        {
            TypeCode.String => "a text",
            TypeCode.Boolean => "true or false",
            TypeCode.Single or TypeCode.Double or TypeCode.Decimal => "a number",
            >= TypeCode.SByte and <= TypeCode.UInt64 => "a fitting whole number",
            _ => info.Type.Name,
        },
    };
}
