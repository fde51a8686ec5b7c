namespace Tarnwick.Devtools;

/// <summary>Everything that can be seen and touched in the game, page by page, in the game's room.</summary>
public static class GalleryScene
{
    public const string Name = "Gallery";

    public static IEnumerable<SceneObject> Compose()
    {
        var (room, windows) = (new Room(), new WindowPage());
        return new GalleryFrame(room, night => room.IsNight = night,
            new("Room", "اتاق", "icons/house", TablePage.Compose()),
            new("Texts", "نوشته", "icons/edit", TextPage.Compose()),
            new("Controls", "کلید", "icons/settings", ControlPage.Compose()),
            new("Pictures", "نقش", "icons/mask", PicturePage.Compose()),
            new("Windows", "پنجره", "icons/copy", windows.Compose()),
            new("Chat", "گفت‌وگو", "icons/chat", ChatPage.Compose())).Show(windows.Windows);
    }
}
