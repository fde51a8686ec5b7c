namespace Tarnwick.Framework;

/// <summary>A text field of a form, not sent without a value.</summary>
public readonly record struct FieldInfo(string FiledName, string? Value);

/// <summary>A file that travels with a form.</summary>
public readonly record struct BinaryFieldInfo(string FieldName, byte[] Contents, string FileName);
