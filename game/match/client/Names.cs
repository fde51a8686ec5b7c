namespace Tarnwick.Match.Client;

static class Names
{
    /// <summary>Joins names for use in a sentence: «الف، ب و پ».</summary>
    public static string Of(IEnumerable<string> names) =>
        names.ToArray() is [.. var first, _, var last] all ? $"{string.Join("، ", first.Append(all[^2]))} و {last}" : string.Concat(names);
}
