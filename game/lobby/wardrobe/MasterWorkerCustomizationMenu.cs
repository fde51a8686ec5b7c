namespace Tarnwick.Lobby;

/// <summary>The menu's buttons that open the wardrobe.</summary>
public sealed class MasterWorkerCustomizationMenu : MasterWorkerAsync
{
    public readonly Signal onGotoCustomization = new();

    bool loadingScene;

    public required MasterWorkerSceneAdditiveLoader sceneAdditiveLoader { get; init; }

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    /// <summary>Opens only one wardrobe, however often it is pressed.</summary>
    public void GotoCustomization()
    {
        if (!loadingScene) Load().Detach(this);
    }

    async Task Load()
    {
        loadingScene = true;
        try
        {
            onGotoCustomization.Raise();
            if (await sceneAdditiveLoader.LoadScene()) EventTracerExtensions.AddEvent("Tap Customization btn in Main Menu");
        }
        finally { loadingScene = false; }
    }
}
