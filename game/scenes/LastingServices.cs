namespace Tarnwick.Scenes;

/// <summary>What answers behind the screens of all scenes, from the first to the last.</summary>
static class LastingServices
{
    public const string Wardrobe = "Custom";

    public static IEnumerable<MasterWorkerAsync> All() =>
    [
        new MasterWorkerErrorHandler(),
        new MasterWorkerEventTraceManager(),
        new MasterWorkerGlobalLink(),
        new MasterWorkerAuthorizationManager(),
        new MasterWorkerTutorialManager(),
        new MasterWorkerLoadingScreen(),
        new MasterWorkerNotification(),
        new MasterWorkerReferenceManager
        {
            _references =
            [
                .. new[] { ReferenceTag.EmojiCustom, ReferenceTag.OutfitBundleCustom, ReferenceTag.OutfitEditCustom, ReferenceTag.GiftCode }
                    .Select(static tag => new ReferenceData(tag, Wardrobe, SceneLoadMode.Additive)),
            ],
        },
    ];
}
