namespace Tarnwick.Framework;

/// <summary>A text field of a form. Without a value it isn't sent.</summary>
public readonly record struct FieldInfo(string FiledName, string? Value);

/// <summary>A file sent with a form.</summary>
public readonly record struct BinaryFieldInfo(string FieldName, byte[] Contents, string FileName);
