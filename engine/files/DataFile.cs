using System.ComponentModel.DataAnnotations;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Tarnwick.Engine;

/// <summary>Data that can check itself, for rules that an attribute on a single value can't express.</summary>
public interface IChecked
{
    IEnumerable<Fault> Faults();
}

/// <summary>An error, and the members and indexes that lead to its place.</summary>
public readonly record struct Fault(string Reason, params object[] Place)
{
    public static implicit operator Fault(string reason) => new(reason);
}

/// <summary>For classes that are created only by code, never read from a file.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NotInFilesAttribute : Attribute;

/// <summary>Stops reading data that has found errors in itself.</summary>
sealed class FaultyDataException(Fault[] faults) : JsonException(faults[0].Reason)
{
    public Fault[] Faults => faults;
}

/// <summary>
/// Reads JSON under content/ into records. For an invalid file it returns null and logs every error with file, line and reason. For a member of an abstract
/// type, "type" names the class.
/// </summary>
public static class DataFile
{
    internal const string Ending = ".json";

    static readonly JsonSerializerOptions options = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        AllowDuplicateProperties = false,
        AllowOutOfOrderMetadataProperties = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        Converters = { new JsonStringEnumConverter(allowIntegerValues: false), new ColourConverter() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { DropUnsettable, NameTypes, AddRules } },
    };

    /// <summary>Reads a file by its name without extension, such as "roles/Doctor".</summary>
    public static T? Read<T>(string name) where T : class
    {
        var path = Content.PathOf(name + Ending);
        try { return Read<T>(path, File.ReadAllBytes(path)); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Complain(path, File.Exists(path) ? e.Message : "there is no such file");
            return null;
        }
    }

    /// <summary>Reads data from elsewhere, such as an archive.</summary>
    public static T? Read<T>(string path, ReadOnlySpan<byte> json) where T : class
    {
        var data = Parse<T>(path, json);
        (data as Asset)?.NameAfter(path);
        return data;
    }

    /// <summary>Reads all files in a folder and its subfolders, by name.</summary>
    public static IReadOnlyDictionary<string, T> ReadFolder<T>(string folder) where T : class
    {
        var found = new Dictionary<string, T>();
        if (!Directory.Exists(Content.PathOf(folder))) Complain(Content.PathOf(folder), "there is no such folder");
        foreach (var name in Content.Names(folder, Ending))
            if (Read<T>(Path.Combine(folder, name)) is { } data) found[name] = data;
        return found;
    }

    static T? Parse<T>(string path, ReadOnlySpan<byte> json) where T : class
    {
        if (json.StartsWith("\uFEFF"u8)) json = json[3..];
        try { return JsonSerializer.Deserialize<T>(json, options) ?? throw new JsonException(); }
        catch (Exception e) when (e is JsonException or NotSupportedException)
        {
            var faults = new DataInspector(json.ToArray(), options).Inspect(typeof(T));
            if (faults.Count == 0) Complain(path, e.Message);
            foreach (var (line, reason) in faults) Complain($"{path}:{line}", reason);
            return null;
        }
    }

    static void Complain(string where, string reason)
    {
        if (where.StartsWith(AppContext.BaseDirectory, StringComparison.Ordinal)) where = where[AppContext.BaseDirectory.Length..];
        GameProcess.Current.Log.Error("Data", $"{where}: {reason}");
    }

    /// <summary>The validation attributes on the property or the constructor's parameter.</summary>
    internal static IEnumerable<ValidationAttribute> RulesOf(JsonPropertyInfo member) =>
        new[] { member.AttributeProvider, member.AssociatedParameter?.AttributeProvider }
            .SelectMany(static place => place?.GetCustomAttributes(typeof(ValidationAttribute), true) ?? [])
            .Cast<ValidationAttribute>();

    /// <summary>Members that can't be set would be ignored silently. Removing them makes them errors.</summary>
    static void DropUnsettable(JsonTypeInfo info)
    {
        for (var i = info.Properties.Count - 1; i >= 0; i--)
            if (info.Properties[i].Set is null) info.Properties.RemoveAt(i);
    }

    static void NameTypes(JsonTypeInfo info)
    {
        if (info.Kind != JsonTypeInfoKind.Object || !info.Type.IsAbstract || info.PolymorphismOptions is not null) return;
        var home = info.Type.Assembly;
        var types = AppDomain.CurrentDomain.GetAssemblies()
            .Where(a => a == home || a.GetReferencedAssemblies().Any(r => r.FullName == home.FullName))
            // Skips classes that only code creates: most types are such, and each that is examined stays in memory.
            .SelectMany(static a => a.GetExportedTypes())
            .Where(t => t is { IsAbstract: false, IsGenericTypeDefinition: false } && t.IsAssignableTo(info.Type)
                && !t.IsDefined(typeof(NotInFilesAttribute), false))
            .DistinctBy(static t => t.Name);
        info.PolymorphismOptions = new() { TypeDiscriminatorPropertyName = "type" };
        foreach (var type in types) info.PolymorphismOptions.DerivedTypes.Add(new(type, type.Name));
    }

    static void AddRules(JsonTypeInfo info)
    {
        if (info.Kind != JsonTypeInfoKind.Object) return;
        var rules = info.Properties.SelectMany(static member => RulesOf(member).Select(rule => (Value: member.Get!, Rule: rule))).ToArray();
        if (rules.Length == 0 && !info.Type.IsAssignableTo(typeof(IChecked))) return;
        info.OnDeserialized += data =>
        {
            if (!Array.TrueForAll(rules, r => r.Rule.IsValid(r.Value(data)))) throw new JsonException();
            if (data is IChecked own && own.Faults().ToArray() is { Length: > 0 } faults) throw new FaultyDataException(faults);
        };
    }
}
