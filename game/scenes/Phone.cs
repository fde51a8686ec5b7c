using Tarnwick.Look;

namespace Tarnwick.Scenes;

/// <summary>Makes a process a player's phone: how it looks, and which scenes it knows.</summary>
public static class Phone
{
    public static void Begin(GameProcess process, string scene)
    {
        process.Use(Controls.Theme);
        process.Scenes.Define(GalleryScene.Name, GalleryScene.Compose);
        process.Run(() =>
        {
            process.The<Screen>().Backdrop = Palette.Indigo;
            process.Scenes.Load(scene).Detach("Phone");
        });
    }
}
