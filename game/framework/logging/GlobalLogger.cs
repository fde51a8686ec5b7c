namespace Tarnwick.Framework;

public enum Developer { Orlo, Vemb, All }

/// <summary>Log entries for a single developer. They are only written if he, or everybody, is selected.</summary>
public static class GlobalLogger
{
    static Choice Chosen => GameProcess.Current.The<Choice>();

    public static Developer developer
    {
        get => Chosen.Developer;
        set => Chosen.Developer = value;
    }

    /// <summary>Switches all of these entries off.</summary>
    public static bool DeActive
    {
        get => Chosen.DeActive;
        set => Chosen.DeActive = value;
    }

    public static void DisableSpecificTag(string tag) => Chosen.IgnoreTags.Add(tag);

    public static void LogError(string tag, object? message, Developer developer) => Write(LogKind.Error, tag, message, developer);
    public static void LogWarning(string tag, object? message, Developer developer) => Write(LogKind.Warning, tag, message, developer);
    public static void NormalLog(string tag, object? message, Developer developer) => Write(LogKind.Info, tag, message, developer);

    public static void LogError(string tag, string message, object? value, Developer developer) => LogError(tag, Typed(message, value), developer);
    public static void LogWarning(string tag, string message, object? value, Developer developer) => LogWarning(tag, Typed(message, value), developer);
    public static void NormalLog(string tag, string message, object? value, Developer developer) => NormalLog(tag, Typed(message, value), developer);

    static string Typed(string message, object? value) => $"{message}\nType: {value}";

    static void Write(LogKind kind, string tag, object? message, Developer whose)
    {
        if (!DeActive && !Chosen.IgnoreTags.Contains(tag) && (developer == whose || developer == Developer.All))
            GameProcess.Current.Log.Write(kind, tag, $"{message}");
    }

    sealed class Choice
    {
        public Developer Developer { get; set; }
        public bool DeActive { get; set; }
        public HashSet<string> IgnoreTags { get; } = [];
    }
}
