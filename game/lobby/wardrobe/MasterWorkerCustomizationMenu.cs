namespace Tarnwick.Lobby;

/// <summary>The menu's way into the wardrobe.</summary>
public sealed class MasterWorkerCustomizationMenu : MasterWorkerAsync
{
    public readonly Signal onGotoCustomization = new();

    bool loadingScene;

    public required MasterWorkerSceneAdditiveLoader sceneAdditiveLoader { get; init; }

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    /// <summary>However often it is pressed, one wardrobe opens.</summary>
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
