using System.Globalization;

namespace Tarnwick.Services.Api;

/// <param name="Host">Name and port by which the phone reached the services.</param>
/// <param name="From">The sender's IP address.</param>
public sealed record Request(string Path, IReadOnlyDictionary<string, string> Form, string Host = "", string From = "")
{
    /// <summary>The uploaded file. Phones send one at a time.</summary>
    public (string Name, byte[] Body)? File { get; init; }

    /// <summary>Cookie of a browser that was let in before.</summary>
    public string Pass { get; init; } = "";

    /// <summary>Whether a form was submitted, not just a link followed.</summary>
    public bool IsPost { get; init; }

    /// <summary>Whether the request comes from this machine, as all do behind a proxy.</summary>
    public bool IsFromHere { get; init; }

    /// <summary>A field's value; empty if the form lacks it.</summary>
    public string this[string field] => Form.GetValueOrDefault(field) ?? "";

    public int Int(string field) => int.TryParse(this[field], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>Address of a path that these services serve.</summary>
    public string Link(string path) => $"http://{Host}/api/{path}";

    // The form holds secrets, and the end of a path may, too.
    public override string ToString() => Backend.NameOf(Path);
}

/// <param name="Location">Address to which the browser is redirected.</param>
public sealed record Reply(byte[] Body, string Type = "application/json", int Status = 200, string? Location = null)
{
    public (string Name, string Value)[] Headers { get; init; } = [];

    public static Reply Missing { get; } = new([], Status: 404);

    public static Reply Page(string html) => new(System.Text.Encoding.UTF8.GetBytes(html), "text/html; charset=utf-8");
}
