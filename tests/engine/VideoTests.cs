using SkiaSharp;

namespace Tarnwick.Tests.Engine;

public sealed class VideoTests : IDisposable
{
    readonly string path = Path.GetTempFileName();

    public void Dispose() => File.Delete(path);

    [Fact]
    public void AVideoIsLoadedWhenItBecomesVisibleAndDrawnOnlyWhenItChanges()
    {
        var stage = new Stage();
        stage.Run(() => stage.Process.The<Screen>().Resize(new(540, 1200)));
        var box = stage.Show(() => new Panel { Active = false, Children = [new VideoPlayer { Size = new(400), Clip = new(path) }] });
        stage.Clock.Run(1);
        // Until now the file had no valid video.
        SKBitmap[] frames = [.. new[] { SKColors.Red, SKColors.Lime, SKColors.Blue }.Select(static colour =>
        {
            var frame = new SKBitmap(40, 40);
            frame.Erase(colour);
            return frame;
        })];
        File.WriteAllBytes(path, Video.Write(frames, TimeSpan.FromSeconds(.5), 100));

        stage.Run(() => box.Active = true);
        var (seen, drawn) = (new List<char>(), 0);
        for (var time = 0; time < 40; time++)
        {
            stage.Clock.Run(.05);
            if (!stage.Process.The<Screen>().NeedsDrawing) continue;
            drawn++;
            seen.Add(Colour());
        }
        Assert.Equal("RGBR", new string([.. seen]));
        Assert.Equal(4, drawn);

        stage.Run(() => box.Active = false);
        stage.Clock.Run(.1);
        Colour();
        stage.Clock.Run(1);
        Assert.False(stage.Process.The<Screen>().NeedsDrawing);

        char Colour()
        {
            byte[] png = [];
            stage.Run(() => png = stage.Process.The<Screen>().ToPng());
            using var picture = SKBitmap.Decode(png);
            var pixel = picture.GetPixel(270, 600);
            return pixel.Red > 200 ? 'R' : pixel.Green > 200 ? 'G' : 'B';
        }
    }

    [Fact]
    public void EveryPopupsVideoExists()
    {
        var process = new GameProcess("videos");
        var shown = 0;
        process.Do(() =>
        {
            foreach (var (name, group) in DataFile.ReadFolder<Dictionary<string, PopupMessage>>("popups"))
                foreach (var video in group.Values.SelectMany(static message => message.videoUrls))
                {
                    Assert.True(VellResources.GetVideo(video) is { Frames: > 1 }, $"{name}: {video.Path}");
                    shown++;
                }
        });
        Assert.NotEqual(0, shown);
    }
}
