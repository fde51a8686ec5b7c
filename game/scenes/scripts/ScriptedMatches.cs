namespace Tarnwick.Scenes.Scripts;

/// <summary>The variants of the game that are scripted.</summary>
public static class ScriptedMatches
{
    public static MatchScripts? Find(string setup) => setup == "Hybird" ? HybirdMatch.Scripts : null;

    /// <summary>The scripts of this process's match. They can be replaced by others.</summary>
    public static MatchScripts? Current
    {
        get
        {
            var process = GameProcess.Current;
            if (process.Has<MatchScripts>(out var given)) return given;
            return Find(process.Has<MatchData>(out var match) ? match.SetupName : PublicData.Instance.dataHandler.Text(PublicDataKeys.SetupId));
        }
    }
}
