using System.Numerics;
using Tarnwick.Tests.Engine;

namespace Tarnwick.Tests.Framework;

public class HudTests
{
    readonly Stage stage = new();

    sealed class UiContentSeat : BaseUiContent<int, string>
    {
        int seat;

        public override void Setup(int args, Action<string>? clickCallback = null)
        {
            base.Setup(args, clickCallback);
            seat = args;
        }

        protected override void OnContentClicked() => ClickedCallback($"seat {seat}");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ClicksGoToTheHandlerOfTheLastSetup(bool isButton)
    {
        var heard = new List<string>();
        var content = new UiContentSeat();
        var widget = stage.Show(() =>
        {
            Widget made = isButton ? new Button() : new Panel { TouchPasses = false };
            made.Size = new(200);
            made.Add(content);
            return made;
        });
        stage.Tap(widget);
        stage.Run(() => content.Setup(1, clicked => heard.Add($"first {clicked}")));
        stage.Run(() => content.Setup(2, clicked => heard.Add($"second {clicked}")));
        stage.Tap(widget);
        Assert.Equal(["second seat 2"], heard);
    }

    [Theory]
    [InlineData(1080, 2400)]
    [InlineData(1200, 900)]
    public void AWidgetIsPlacedOverAnObjectOfTheWorld(int width, int height) => stage.Run(() =>
    {
        var bubble = new Panel { Size = new(80) };
        stage.Process.Scenes.Active!.Add(new Canvas { KeepSafe = true, Children = [bubble] });
        stage.Process.The<Screen>().Resize(new(width, height), safe: new(0, 100, width, height - 100));
        var head = new SceneObject { Position = new(2, 3, 0), Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI) };
        bubble.RectToWorld(null, head);
        Assert.Equal(Vector2.Zero, bubble.Offset);

        var camera = new Camera { Position = new(1, 0, 0) };
        bubble.RectToWorld(camera, head, new(0, 1, 0));
        bubble.LayoutNow();
        var seen = bubble.Canvas!.ToScreen(bubble.OnCanvas.Centre);
        Assert.True(Vector2.Distance(camera.ToScreen(new(2, 2, 0)), seen) < .1f);
    });
}
