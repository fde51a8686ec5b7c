namespace Tarnwick.Scenes;

/// <summary>Makes a process a player's phone: how it looks, and which scenes it knows.</summary>
public static class Phone
{
    /// <summary>Begins at the start, which goes on to a first scene.</summary>
    /// <param name="company">What else is to live as long as the phone does.</param>
    public static void Begin(GameProcess process, string scene, Func<IEnumerable<Component>>? company = null)
    {
        process.Use(Controls.Theme);
        process.Scenes.Define(StarterScene.Name, () => StarterScene.Compose(scene, company?.Invoke() ?? []));
        process.Scenes.Define(RestarterScene.Name, RestarterScene.Compose);
        process.Scenes.Define(LoginScene.Name, LoginScene.Compose);
        process.Scenes.Define(LobbyScene.Name, LobbyScene.Compose);
        process.Scenes.Define(LastingServices.Wardrobe, CustomScene.Compose);
        MatchScene.Define(process.Scenes);
        process.Run(() =>
        {
            process.The<Screen>().Backdrop = Palette.Indigo;
            process.Scenes.Load(StarterScene.Name).Detach("Phone");
        });
    }
}
