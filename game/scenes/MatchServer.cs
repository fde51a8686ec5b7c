namespace Tarnwick.Scenes;

/// <summary>Turns a process into the server of one match, without drawing or sound.</summary>
public static class MatchServer
{
    public const int FramesASecond = 30;

    public static void Begin(GameProcess process, MatchData match)
    {
        process.FramesASecond = FramesASecond;
        process.Use(match);
        MatchScene.Define(process.Scenes);
        process.Run(() =>
        {
            var data = new PublicData { dataHandler = new([new(PublicDataKeys.IsServer, true)]) };
            process.Scenes.Kept.Add(new SceneObject("Blackboard") { Components = [data] });
            process.Scenes.Load(MatchScene.Name).Detach("Match server");
        });
    }
}
