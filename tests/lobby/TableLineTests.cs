using Tarnwick.Lobby;
using Tarnwick.Tests.Engine;

namespace Tarnwick.Tests.Lobby;

public class TableLineTests
{
    [Fact]
    public void ALongNameLeavesRoomForTheTablesMarks()
    {
        const string name = "مافیابازهای_حرفه‌ای_محله‌ی_بالا_و_پایین";
        var stage = new Stage();
        var line = stage.Show(static () => new UiContentMatchInfo { Size = new(900, 0) });
        stage.Run(() =>
        {
            line.Show(new(
                new(name, "id", "", 0, "", "بابک", 1, 1, 0, 4, 12, 5, 2, 0, HavePassword: true, HaveGroupLimit: true, "", "Classic", "{}"),
                new("دست", [], default, []), SetupInfoDisplayHud.All[0], null, static () => { }, static () => { }, static _ => { }));
            stage.Canvas.LayoutNow();
        });

        var count = line.Below<Label>().Single(static label => label.Text == "5 از 12");
        foreach (var mark in line.Below<Image>().Where(static image => image.Picture is "icons/lock" or "icons/group"))
            Assert.True(mark.OnCanvas.X >= count.OnCanvas.Right, $"{mark.Picture} covers the number of players.");
    }
}
