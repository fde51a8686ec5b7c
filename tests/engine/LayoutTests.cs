using System.Globalization;
using System.Numerics;

namespace Tarnwick.Tests.Engine;

public class LayoutTests
{
    static Widget Box(float width, float height, float grow = 0) => new() { Size = new(width, height), Grow = grow };

    /// <summary>A widget of a given width that doubles its height if it gets less.</summary>
    sealed class Text : Widget
    {
        readonly float width;

        public Text(float width, float grow = 0) => (this.width, Grow) = (width, grow);

        protected override Vector2 MeasureContent(Vector2 room) => room.X < width ? new(room.X, 40) : new(width, 20);
    }

    static readonly Dictionary<string, (Widget Parent, string Children)> cases = new()
    {
        ["the first of a row is at the right"] = (
            new Row { Spacing = 10, Children = [Box(50, 20), Box(30, 40)] },
            "250 40 50 20, 210 30 30 40"),
        ["a row can begin at the left"] = (
            new Row { LeftToRight = true, Spacing = 10, Children = [Box(50, 20), Box(30, 40)] },
            "0 40 50 20, 60 30 30 40"),
        ["hidden children take no room"] = (
            new Row { Spacing = 10, Children = [Box(50, 20), new Widget { Size = new(99), Active = false }, Box(30, 20)] },
            "250 40 50 20, 210 40 30 20"),
        ["insets and padding keep their sides"] = (
            new Row { Padding = new(1, 2, 3, 4), Across = Across.Start, Children = [new Widget { Size = new(50, 20), Inset = new(5, 6, 7, 8) }, Box(30, 20)] },
            "240 8 50 20, 205 2 30 20"),
        ["what is left over lies at the start"] = (
            new Row { Along = Along.End, Across = Across.End, Children = [Box(50, 20), Box(30, 20)] },
            "30 80 50 20, 0 80 30 20"),
        ["or is spread"] = (
            new Row { Along = Along.Spread, Across = Across.Stretch, Children = [Box(50, 0), Box(50, 20), Box(50, 0)] },
            "250 0 50 100, 125 40 50 20, 0 0 50 100"),
        ["growing children share what others leave"] = (
            new Row { Spacing = 10, Children = [Box(0, 20, 1), Box(80, 20), Box(0, 20, 2)] },
            "233.3 40 66.7 20, 143.3 40 80 20, 0 40 133.3 20"),
        ["a text gets more than its share while others can spare it"] = (
            new Row { Children = [new Text(200, 1), new Text(20, 1), new Text(20, 1)] },
            "100 40 200 20, 50 40 50 20, 0 40 50 20"),
        ["and short texts stay whole where there is too little room"] = (
            new Row { Children = [new Text(400, 1), new Text(50, 1)] },
            "50 30 250 40, 0 40 50 20"),
        ["a row wraps downwards"] = (
            new Row { Wraps = true, Spacing = 10, Children = [Box(150, 20), Box(140, 30), Box(150, 20)] },
            "150 5 150 20, 0 0 140 30, 150 40 150 20"),
        ["a column stretches what has no width"] = (
            new Column { Spacing = 10, Children = [Box(0, 20), Box(50, 20), Box(0, 0, 1)] },
            "0 0 300 20, 125 30 50 20, 0 60 300 40"),
        ["the start of a line is the right"] = (
            new Column { Across = Across.Start, Along = Along.Centre, Children = [Box(50, 20)] },
            "250 40 50 20"),
        ["a grid shares its width"] = (
            new Grid { Columns = 3, Spacing = 15, Children = [Box(0, 20), Box(0, 30), Box(20, 10), Box(0, 0)] },
            "210 5 90 20, 105 0 90 30, 35 10 20 10, 210 45 90 0"),
        ["a grid takes as many cells as fit"] = (
            new Grid { Cell = new(90, 40), Spacing = 10, Along = Along.Centre, Children = [Box(0, 0), Box(0, 0), Box(0, 0), Box(0, 0)] },
            "205 0 90 40, 105 0 90 40, 5 0 90 40, 205 50 90 40"),
        ["a panel anchors within its padding"] = (
            new Panel { Padding = new(10), Children = [new Widget { Anchor = Anchor.BottomRight, Size = new(50, 20) }, new Widget { Anchor = Anchor.Fill }] },
            "240 70 50 20, 10 10 280 80"),
    };

    public static TheoryData<string> Cases => [.. cases.Keys];

    [Theory, MemberData(nameof(Cases))]
    public void ContainersPlaceTheirChildren(string name)
    {
        var (parent, expected) = cases[name];
        parent.Place(new(0, 0, 300, 100));
        Assert.Equal(expected, string.Join(", ", parent.Children.OfType<Widget>().Where(c => c.Active).Select(c => string.Create(
            CultureInfo.InvariantCulture, $"{c.Rect.X:0.#} {c.Rect.Y:0.#} {c.Rect.Width:0.#} {c.Rect.Height:0.#}"))));
    }

    [Fact]
    public void AParentIsAsLargeAsItsChildrenNeed()
    {
        var card = new Column
        {
            Padding = new(10), Spacing = 5,
            Children = [new Text(200), new Row { Spacing = 5, Children = [new Text(80, 1), Box(30, 50)] }],
        };
        Assert.Equal(new(220, 95), card.Measure(new(1000)));
        Assert.Equal(new(90, 115), card.Measure(new(90, 1000)));
    }
}
