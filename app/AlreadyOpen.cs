using System.Numerics;
using Tarnwick.Engine;
using Tarnwick.Look;
using Tarnwick.Services;

namespace Tarnwick.App;

/// <summary>Tells a player who starts the game twice. In a window of our own, because not every system's message boxes can show Persian.</summary>
static class AlreadyOpen
{
    static readonly Vector2 size = new(1080, 680);

    /// <summary>Returns when the player has closed the window.</summary>
    public static void Tell()
    {
        var process = new GameProcess("already open");
        using var window = new Window(process, "Tarnwick", (int)size.X / 2, (int)size.Y / 2);
        process.Use(Controls.Theme);
        process.Scenes.Define("Already open", () => [new Canvas { Least = size, Children = [Words(process)] }]);
        process.Run(() =>
        {
            process.The<Screen>().Backdrop = Palette.Indigo;
            process.Scenes.Load("Already open").Detach("Already open");
        });
        window.Run();
    }

    static Column Words(GameProcess process) => new()
    {
        Anchor = Anchor.AcrossMiddle, Inset = new(60, 0), Spacing = 32,
        Children =
        [
            new Label("تارنویک از قبل باز است") { Style = Styles.Heading, Side = TextSide.Centre },
            new Label("به همان پنجره برگرد، یا اول آن را ببند.") { Style = Styles.Body, Side = TextSide.Centre },
            new Label("اگر خودت صاحب قهوه‌خانه‌ای، این‌طور بیا تو:") { Style = Styles.Small, Side = TextSide.Centre },
            new Label($"{(OperatingSystem.IsWindows() ? @".\" : "./")}tarnwick --balancer 127.0.0.1:{ServicePorts.Default}") { Style = Styles.Small, Side = TextSide.Centre, AsWritten = true },
            new Button("باشد") { Style = Buttons.Primary, Pressed = () => process.Quit() },
        ],
    };
}
