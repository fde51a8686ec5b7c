namespace Tarnwick.Scenes.Scripts;

/// <summary>The variants of the game whose matches are made of scripts.</summary>
public static class ScriptedMatches
{
    public static MatchScripts? Find(string setup) => setup == "Hybird" ? HybirdMatch.Scripts : null;

    /// <summary>Those of the match that this process serves or plays. A process may have been given others.</summary>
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
