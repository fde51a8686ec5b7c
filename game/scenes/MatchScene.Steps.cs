namespace Tarnwick.Scenes;

// What leads a new player through his first matches.
public sealed partial class MatchScene
{
    Canvas Steps()
    {
        var canvas = new Canvas("Steps") { Order = 13, KeepSafe = true };
        // What he knows is kept with his account.
        if (VellApi.UniqueId.Length > 0) huds.Add(new TutorialManager(canvas) { steps = DataFile.Read<TutorialStep[]>("tutorials/Steps") ?? [] });
        return canvas;
    }
}
