namespace Tarnwick.Scenes;

/// <summary>The wardrobe, a scene of its own.</summary>
public static class CustomScene
{
    public static IEnumerable<SceneObject> Compose()
    {
        var window = new WardrobeWindow();
        var mirror = new MasterWorkerApplyCustomization(window.Outfits.Mirror.Figure);
        var screen = new MasterWorkerCustom(window, mirror);
        var unloader = new MasterWorkerSceneUnloader { sceneName = LastingServices.Wardrobe };
        var references = new MasterWorkerCustomizationReferencePoint();
        screen.onInitEvent.Add(references.Init);
        references.onCustomEditByReferenceOpenEvent.Add(screen.StartEdit);
        references.onEmojiCustomByReferenceOpenEvent.Add(() => screen.ChangeTab(CustomTabs.Emoji));
        references.onGiftCodeByReferenceOpenEvent.Add(() => screen.ChangeTab(CustomTabs.GiftCode));
        screen.onUnloadEvent.Add(unloader.UnloadAsyncScene);
        return
        [
            .. WorkerScene.Of([mirror, screen, unloader, references]),
            // The wardrobe has the same order as the lobby's windows, so that a table or deck opened later appears above it.
            new Canvas("Wardrobe") { Order = 10, KeepSafe = true, Children = [window] },
        ];
    }
}
