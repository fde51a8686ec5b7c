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
}
