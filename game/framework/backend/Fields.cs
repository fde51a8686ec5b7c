namespace Tarnwick.Framework;

/// <summary>One text field of a form. Without a value it is not sent.</summary>
public readonly record struct FieldInfo(string FiledName, string? Value);

/// <summary>A file that travels with a form.</summary>
public readonly record struct BinaryFieldInfo(string FieldName, byte[] Contents, string FileName);
