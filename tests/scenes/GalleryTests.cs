using Tarnwick.Devtools;
using Tarnwick.Scenes;
using static SDL.SDL3;

namespace Tarnwick.Tests.Scenes;

[Collection("Windows")]
public class GalleryTests
{
    [Fact]
    public void ARealWindowShowsEveryPage()
    {
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,dummy"u8);
        var process = new GameProcess("gallery");
        var (errors, seen) = (new List<string>(), new List<string>());
        process.Log.Written.Add(entry => errors.Add(entry.Text));
        DeveloperScenes.Define(process);
        Phone.Begin(process, GalleryScene.Name);
        process.Run(() => LookAround().Detach("test"));

        using (var window = new Window(process, "Test", 450, 1000)) window.Run();

        Assert.Empty(errors);
        Assert.Equal(["Texts", "Controls", "Pictures", "Chat", "Room", "Windows", "Popup"], seen);

        async Task LookAround()
        {
            try
            {
                await Wait.NextFrame();
                string[] buttons = ["TextsTab", "ControlsTab", "PicturesTab", "ChatTab", "Light", "RoomTab", "WindowsTab", "OpenPopup", "ClosePopup"];
                foreach (var button in buttons)
                {
                    var before = Views();
                    process.The<Input>().TapOn(process.Scenes.All<Button>().First(b => b.Name == button));
                    seen.AddRange(Views().Except(before));
                    await Wait.Seconds(.05);
                }
            }
            finally { process.Quit(); }
        }

        List<string> Views() => [.. process.Scenes.All<View>().Where(static v => v.IsVisible && v.Name != "Shade").Select(static v => v.Name)];
    }
}
