using Tarnwick.Lobby;
using Tarnwick.Tests.Engine;

namespace Tarnwick.Tests.Lobby;

public class PersonLineTests
{
    /// <summary>Broken into two lines, 1224 reads as 122.</summary>
    [Fact]
    public void APlaceAboveAThousandStaysInOneLine()
    {
        var stage = new Stage();
        var line = stage.Show(static () => new PersonLine { Size = new(900, 0) });
        float HeightOf(int place)
        {
            stage.Run(() =>
            {
                line.Show(place, default, "مهسا", "", 35, isOwn: true);
                stage.Canvas.LayoutNow();
            });
            return line.Below<Label>().Single(label => label.Text == $"{place}").Rect.Height;
        }
        Assert.InRange(HeightOf(1224), 1, HeightOf(12));
    }

    /// <summary>In a wide window, the line of the player's own place is narrow.</summary>
    [Fact]
    public void TheWayToTheNextPlaceIsToldInFull()
    {
        const string told = "37 امتیاز تا رتبه‌ی 23";
        var stage = new Stage();
        var line = stage.Show(static () => new PersonLine { Size = new(560, 0) });
        stage.Run(() =>
        {
            line.Show(24, default, "مهسا", told, 35, isOwn: true);
            stage.Canvas.LayoutNow();
        });
        var (name, way) = (line.Below<Label>().Single(static label => label.Text == "مهسا"), line.Below<Label>().Single(static label => label.Text == told));
        Assert.True(way.Rect.Height > name.Rect.Height, "It has one line, and ends before the place.");
    }
}
