namespace Tarnwick.Engine;

/// <summary>The data that lies beside the program: texts, pictures, fonts, sounds.</summary>
public static class Content
{
    public static string Root { get; } = Path.Combine(AppContext.BaseDirectory, "content");

    public static string PathOf(string name) => Path.Combine(Root, name);
}
