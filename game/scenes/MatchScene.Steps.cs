namespace Tarnwick.Scenes;

// Hints for a player's first matches.
public sealed partial class MatchScene
{
    Canvas Steps()
    {
        var canvas = new Canvas("Steps") { Order = 13, KeepSafe = true };
        // Which hints a player has seen is stored with his account.
        if (VellApi.UniqueId.Length > 0) huds.Add(new TutorialManager(canvas) { steps = DataFile.Read<TutorialStep[]>("tutorials/Steps") ?? [] });
        return canvas;
    }
}
