using System.Numerics;

namespace Tarnwick.Framework;

public enum DynamicVariableType { Int, String, Float, Bool, Vector3, Quaternion }

/// <summary>A value of one of six types. Read as another type, it is that type's zero value.</summary>
public sealed record DynamicVariable
{
    public DynamicVariable(int value) => (type, intValue) = (DynamicVariableType.Int, value);
    public DynamicVariable(string? value) => (type, stringValue) = (DynamicVariableType.String, value ?? "");
    public DynamicVariable(float value) => (type, floatValue) = (DynamicVariableType.Float, value);
    public DynamicVariable(bool value) => (type, boolValue) = (DynamicVariableType.Bool, value);
    public DynamicVariable(Vector3 value) => (type, vector3Value) = (DynamicVariableType.Vector3, value);
    public DynamicVariable(Quaternion value) => (type, quaternionValue) = (DynamicVariableType.Quaternion, value);

    public DynamicVariableType type { get; }
    public int intValue { get; }
    public string stringValue { get; } = "";
    public float floatValue { get; }
    public bool boolValue { get; }
    public Vector3 vector3Value { get; }
    public Quaternion quaternionValue { get; }

    public static implicit operator DynamicVariable(int value) => new(value);
    public static implicit operator DynamicVariable(string? value) => new(value);
    public static implicit operator DynamicVariable(float value) => new(value);
    public static implicit operator DynamicVariable(bool value) => new(value);
    public static implicit operator DynamicVariable(Vector3 value) => new(value);
    public static implicit operator DynamicVariable(Quaternion value) => new(value);
}

/// <summary>An entry with a key. Several stores can share it, so a change is visible in all of them.</summary>
public sealed class CustomDynamicData(string key, DynamicVariable value)
{
    public string key { get; } = key;
    public DynamicVariable value { get; set; } = value;
}

/// <summary>An ordered store of typed values by key. It announces changes.</summary>
public sealed class CustomDynamicDataHandler
{
    /// <summary>The entries themselves. Changes made here aren't announced.</summary>
    public List<CustomDynamicData> data { get; } = [];

    /// <summary>Raised when a value was set or removed; an empty key means that all were removed.</summary>
    public event Action<CustomDynamicDataHandler, string>? OnChanged;

    public CustomDynamicDataHandler() { }

    public CustomDynamicDataHandler(IEnumerable<CustomDynamicData> entries) => data.AddRange(entries);

    public CustomDynamicData? Find(string key) => data.Find(entry => entry.key == key);

    public void Add(string key, DynamicVariable value)
    {
        if (Find(key) is { } known) known.value = value;
        else data.Add(new(key, value));
        OnChanged?.Invoke(this, key);
    }

    /// <summary>Replaces all entries. If a key occurs twice, the last value is used.</summary>
    public void Replace(CustomDynamicData[] entries)
    {
        data.Clear();
        var known = new Dictionary<string, CustomDynamicData>(entries.Length);
        foreach (var entry in entries)
        {
            if (known.TryAdd(entry.key, entry)) data.Add(entry);
            else known[entry.key].value = entry.value;
            OnChanged?.Invoke(this, entry.key);
        }
    }

    public bool Remove(string key)
    {
        if (Find(key) is not { } known) return false;
        data.Remove(known);
        OnChanged?.Invoke(this, key);
        return true;
    }

    public void Clear()
    {
        data.Clear();
        OnChanged?.Invoke(this, "");
    }

    public bool GetValue(string key, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out DynamicVariable? value) =>
        (value = Find(key)?.value) is not null;

    public CustomDynamicData[] GetRange(int startIndex, int count) => [.. data.GetRange(startIndex, count)];

    // The value, or the type's zero value if it is missing.

    public string Text(string key) => Find(key)?.value.stringValue ?? "";
    public int Int(string key) => Find(key)?.value.intValue ?? 0;
    public float Float(string key) => Find(key)?.value.floatValue ?? 0;
    public bool Bool(string key) => Find(key)?.value.boolValue ?? false;
}

public static class CustomDynamicDataHandlerExtensions
{
    public static CustomDynamicData? GetData(this CustomDynamicData[] entries, string key) => Array.Find(entries, entry => entry.key == key);
}
