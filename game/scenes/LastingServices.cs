namespace Tarnwick.Scenes;

/// <summary>Systems that live from the start of the program to its end, for all scenes.</summary>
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
