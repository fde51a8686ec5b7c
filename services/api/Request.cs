using System.Globalization;

namespace Tarnwick.Services.Api;

/// <param name="Host">By which name and port the phone reached us.</param>
/// <param name="From">Where it came from.</param>
public sealed record Request(string Path, IReadOnlyDictionary<string, string> Form, string Host = "", string From = "")
{
    /// <summary>The file that came with the form; phones send one at a time.</summary>
    public (string Name, byte[] Body)? File { get; init; }

    /// <summary>The cookie by which a browser shows that it was let in before.</summary>
    public string Pass { get; init; } = "";

    /// <summary>Whether somebody has sent a form, and not only followed a link.</summary>
    public bool IsPost { get; init; }

    /// <summary>Whether it comes from this machine, as everything does that comes through a proxy.</summary>
    public bool IsFromHere => From is "127.0.0.1" or "0.0.0.1";

    /// <summary>A field's value; empty where the form lacks it.</summary>
    public string this[string field] => Form.GetValueOrDefault(field) ?? "";

    public int Int(string field) => int.TryParse(this[field], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>The address of something that is served here.</summary>
    public string Link(string path) => $"http://{Host}/api/{path}";

    // A form holds secrets, and so may the end of a path.
    public override string ToString() => Backend.NameOf(Path);
}

/// <param name="Location">Where the browser is to go on.</param>
public sealed record Reply(byte[] Body, string Type = "application/json", int Status = 200, string? Location = null)
{
    public (string Name, string Value)[] Headers { get; init; } = [];

    public static Reply Missing { get; } = new([], Status: 404);

    public static Reply Page(string html) => new(System.Text.Encoding.UTF8.GetBytes(html), "text/html; charset=utf-8");
}
