namespace Tarnwick.Scenes;

/// <summary>Turns a process into a player's phone, with its look and its scenes.</summary>
public static class Phone
{
    /// <summary>Opens the start scene, which leads on to the first one.</summary>
    /// <param name="company">Further components that live as long as the phone.</param>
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
