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

    public static void LogError(string tag, string message, Developer developer)
    {
        if (Shows(tag, developer)) GameProcess.Current.Log.Error(tag, message);
    }

    public static void LogWarning(string tag, string message, Developer developer)
    {
        if (Shows(tag, developer)) GameProcess.Current.Log.Warning(tag, message);
    }

    public static void NormalLog(string tag, string message, Developer developer)
    {
        if (Shows(tag, developer)) GameProcess.Current.Log.Info(tag, message);
    }

    static bool Shows(string tag, Developer whose) =>
        !DeActive && !Chosen.IgnoreTags.Contains(tag) && (developer == whose || developer == Developer.All);

    sealed class Choice
    {
        public Developer Developer { get; set; }
        public bool DeActive { get; set; }
        public HashSet<string> IgnoreTags { get; } = [];
    }
}
