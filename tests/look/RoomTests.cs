using SkiaSharp;
using Tarnwick.Look;

namespace Tarnwick.Tests.Look;

public class RoomTests
{
    /// <summary>Each change redraws the whole screen; a lamp isn't worth that sixty times a second.</summary>
    [Theory]
    [InlineData(true, 20, 60)]
    [InlineData(false, 0, 0)]
    public void TheLampFlickersOnlyByNightAndNotInEveryFrame(bool isNight, int least, int most)
    {
        var (clock, process) = (new HandClock(), new GameProcess("room"));
        clock.Add(process);
        process.Use(Controls.Theme);
        process.Run(() =>
        {
            process.The<Screen>().Resize(new(450, 1000));
            process.Scenes.Define("Room", () => [new Canvas("Room") { Children = [new Room { IsNight = isNight }] }]);
            process.Scenes.Load("Room").Detach("test");
        });
        using var surface = SKSurface.Create(new SKImageInfo(450, 1000));
        var drawn = 0;
        void Look(double seconds)
        {
            drawn = 0;
            for (var end = clock.Time + seconds; clock.Time < end; clock.Run(1.0 / 60))
                process.Do(() =>
                {
                    if (!process.The<Screen>().NeedsDrawing) return;
                    process.The<Screen>().Draw(surface.Canvas);
                    drawn++;
                });
        }

        Look(2);
        Look(60);
        Assert.InRange(drawn, least, most);
    }
}
