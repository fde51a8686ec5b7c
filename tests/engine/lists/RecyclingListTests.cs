namespace Tarnwick.Tests.Engine;

public class RecyclingListTests
{
    const int window = 2400, least = 60;

    sealed class Item(int id, int height)
    {
        public int Id => id;
        public int Height { get; set; } = height;
    }

    sealed class Row() : Block(0, 1)
    {
        public Item? Item { get; private set; }

        public void Show(Item item)
        {
            Item = item;
            Size = new(0, item.Height);
        }
    }

    readonly record struct Place(Item Item, int Y, int Height)
    {
        public int Bottom => Y + Height;
    }

    readonly RecyclingList<Item, Row> list;
    readonly Stage stage = new();
    int bound;

    public RecyclingListTests()
    {
        list = new(() => new Row(), (row, item) =>
        {
            bound++;
            row.Show(item);
        })
        {
            Anchor = Anchor.Fill,
        };
        stage.Show(() => list);
    }

    T Ask<T>(Func<T> question)
    {
        var answer = default(T)!;
        stage.Run(() => answer = question());
        return answer;
    }

    /// <summary>The visible rows from top to bottom, with their positions in the window.</summary>
    List<Place> Seen() => Ask(() =>
    {
        list.LayoutNow();
        return list.Children.Cast<Row>().Where(r => r.Active)
            .Select(r => new Place(r.Item!, (int)MathF.Round(r.OnCanvas.Y), r.Item!.Height))
            .Where(r => r.Y < window && r.Bottom > 0).OrderBy(r => r.Y).ToList();
    });

    /// <summary>After any changes and movements, the list shows what a plain list of all rows would show.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    public void ARecyclingListShowsTheSameRowsAsAPlainOne(int seed)
    {
        var random = new Random(seed);
        for (var step = 0; step < 400; step++)
        {
            var before = Seen();
            var (wasAtStart, wasAtEnd, holdEnd) = (AtStart(before), AtEnd(before), random.Next(2) == 0);
            var (what, change) = Act(random, holdEnd);
            var (seen, when) = (Seen(), $"Seed {seed}, step {step}, {what}");
            CheckRows(seen, when);
            if (change is Change.Jump) continue;
            if (change is Change.Data && holdEnd && wasAtEnd) Assert.True(AtEnd(seen), $"{when}: the end was not held.");
            else if (change is Change.Data && !holdEnd && wasAtStart) Assert.True(AtStart(seen), $"{when}: the start was not held.");
            else if (!AtStart(seen) && !AtEnd(seen)) CheckPlace(before, seen, when);
        }
    }

    enum Change { Data, Row, Jump }

    readonly List<Item> items = [];
    int ids;

    Item New(Random random) => new(ids++, random.Next(least, random.Next(10) == 0 ? 3000 : 600));

    (string What, Change Change) Act(Random random, bool holdEnd)
    {
        var at = random.Next(items.Count + 1);
        var count = Math.Min(random.Next(1, random.Next(8) == 0 ? 60 : 5), items.Count - at);
        var seconds = random.Next(2) * .3;
        switch (random.Next(items.Count < 20 ? 4 : 13))
        {
            case 0 or 1 or 2:
                var added = Enumerable.Range(0, random.Next(1, 12)).Select(_ => New(random)).ToArray();
                at = random.Next(3) switch { 0 => 0, 1 => items.Count, _ => at };
                items.InsertRange(at, added);
                stage.Run(() => list.Insert(at, added, holdEnd));
                return ($"insert {added.Length} at {at}", Change.Data);
            case 3 or 4:
                items.RemoveRange(at, count);
                stage.Run(() => list.Remove(at, count, holdEnd));
                return ($"remove {count} at {at}", Change.Data);
            case 5:
                foreach (var item in items) item.Height = random.Next(least, 600);
                stage.Run(() => list.NotifyChanged(holdEnd));
                return ("all change", Change.Data);
            case 6:
                var row = list.Children.Cast<Row>().Where(r => r.Active).MinBy(_ => random.Next())!;
                row.Item!.Height = New(random).Height;
                stage.Run(() => row.Show(row.Item));
                return ("a row in view changes its height by itself", Change.Row);
            case 7 when count > 0:
                items[at] = new(items[at].Id, New(random).Height);
                stage.Run(() => list.Replace(at, items[at]));
                return ($"replace {at}", Change.Row);
            case 8 when count > 0:
                stage.Run(() => list.ScrollTo(at, seconds));
                stage.Clock.Run(.4);
                Assert.True(AtEnd(Seen()) || (Seen()[0].Item == items[at] && Seen()[0].Y == 0), $"{at} is not at the top.");
                return ($"scroll to {at}", Change.Jump);
            case 9 when count > 0:
                stage.Run(() => list.BringIntoView(at, seconds));
                stage.Clock.Run(.4);
                var place = Seen().Single(r => r.Item == items[at]);
                Assert.True(place.Y == 0 || (place.Y > 0 && place.Bottom <= window), $"{at} is not in view.");
                return ($"bring {at} into view", Change.Jump);
            default:
                return Drag(random.Next(50, 2000) * (random.Next(2) * 2 - 1));
        }
    }

    (string, Change) Drag(int by)
    {
        var before = Seen();
        var finger = new Finger(stage);
        finger.Press(500, 1200);
        finger.Move(0, by);
        finger.Release();
        stage.Clock.Run(1);
        var seen = Seen();
        if (!AtStart(seen) && !AtEnd(seen))
            Assert.All(seen, now => Assert.True(before.Find(r => r.Item == now.Item) is not { Item: not null } was || now.Y == was.Y + by));
        return ($"drag by {by}", Change.Jump);
    }

    void CheckRows(List<Place> seen, string when)
    {
        Assert.Equal(items.Count, list.Count);
        Assert.InRange(list.Children.Count, 0, window / least + 2);
        var first = seen.Count > 0 ? items.IndexOf(seen[0].Item) : 0;
        Assert.True(seen.Select(r => r.Item).SequenceEqual(items.Skip(first).Take(seen.Count)), $"{when}: other rows than in the list.");
        for (var i = 1; i < seen.Count; i++) Assert.True(seen[i].Y == seen[i - 1].Bottom, $"{when}: a gap or an overlap.");
        Assert.True(seen.Count == items.Count || (seen[0].Y <= 0 && seen[^1].Bottom >= window), $"{when}: the window is not full.");
        Assert.True(seen.Count < items.Count || items.Count == 0 || seen[0].Y <= 0, $"{when}: it begins too low.");
    }

    void CheckPlace(List<Place> before, List<Place> seen, string when)
    {
        var reader = before.Find(r => items.Exists(i => i.Id == r.Item.Id));
        if (reader.Item is null) return;
        var kept = items.Find(i => i.Id == reader.Item.Id)!;
        // A row that changes its height keeps its top. It keeps its bottom if the reader looks at the rows below it, or if it would otherwise leave the window.
        var byEnd = reader.Y < 0 && (reader.Bottom < 88 || reader.Y + kept.Height <= 0);
        var place = !byEnd ? reader.Y : reader.Bottom < window ? reader.Bottom - kept.Height : 0;
        Assert.True(seen.Find(r => r.Item == kept) is { Item: not null } now && now.Y == place, $"{when}: the reader's place was {place}.");
    }

    bool AtStart(List<Place> seen) => items.Count == 0 || (seen[0].Item == items[0] && seen[0].Y == 0);

    bool AtEnd(List<Place> seen) => items.Count == 0 || (seen[^1].Item == items[^1] && seen[^1].Bottom <= window);

    static Item[] Items(int count) => [.. Enumerable.Range(0, count).Select(i => new Item(i, 100 + i * 37 % 400))];

    [Fact]
    public void AChatStaysAtTheNewestMessageAndRequestsOlderOnesInTime()
    {
        var (asked, told) = (0, -1f);
        list.StartNear.Add(() => asked++);
        list.Moved.Add(position => told = position);
        foreach (var item in Items(200)) stage.Run(() => list.AddAtEnd(item, holdEnd: true));
        Assert.Equal((199, window), (Seen()[^1].Item.Id, Seen()[^1].Bottom));

        // A keyboard covers the lower part.
        stage.Run(() => list.Inset = new(0, 0, 0, 1000));
        Assert.Equal(window - 1000, Seen()[^1].Bottom);
        stage.Clock.Run(.1);
        Assert.Equal((0, 0), (asked, told));

        stage.Run(() => list.ScrollTo(2, .5));
        stage.Clock.Run(1);
        Assert.Equal((1, 2, 0), (asked, Seen()[0].Item.Id, Seen()[0].Y));
        Assert.InRange(told, .95, .999);
        stage.Run(() => list.Insert(0, Items(50), holdEnd: true));
        stage.Clock.Run(.1);
        Assert.Equal((1, 2, 0), (asked, Seen()[0].Item.Id, Seen()[0].Y));
        stage.Run(() => list.NormalisedPosition = 1);
        stage.Clock.Run(.1);
        Assert.Equal((2, 1), (asked, told));
    }

    [Fact]
    public void ScrollingFarFillsFewRows()
    {
        stage.Run(() => list.SetAll(Items(10000)));
        Seen();
        bound = 0;
        stage.Run(() => list.ScrollTo(9999, .5));
        stage.Clock.Run(.4);
        Assert.InRange(Ask(() => list.NormalisedPosition), .00001, .01);
        stage.Clock.Run(.15);
        Assert.Equal((9999, window), (Seen()[^1].Item.Id, Seen()[^1].Bottom));
        Assert.InRange(bound, 10, 80);
    }

    [Fact]
    public void AGridFillsItsLinesFromTheRightAndALineIsAsHighAsItsHighestItem()
    {
        Item[] items = [new(0, 100), new(1, 300), new(2, 200), new(3, 150)];
        stage.Run(() => list.Lane = 360);
        stage.Run(() => list.SetAll(items));
        stage.Run(() => list.Insert(0, [new Item(4, 100)]));
        Seen();
        Assert.Equal([(4, 720, 0), (0, 360, 0), (1, 0, 0), (2, 720, 300), (3, 360, 300)],
            Ask(() => list.Children.Cast<Row>().Select(r => (r.Item!.Id, (int)r.OnCanvas.X, (int)r.OnCanvas.Y))
                .OrderBy(r => (r.Item3, -r.Item2)).ToArray()));
    }

    [Fact]
    public void AProcessWithoutAScreenCreatesNoRows()
    {
        var clock = new HandClock();
        var server = new GameProcess("server");
        clock.Add(server);
        var (made, unseen) = (0, default(RecyclingList<Item>)!);
        server.Scenes.Define("match", () =>
        [
            new Canvas { Children = [unseen = new(() => new Block(++made, 1), (_, _) => { }) { Anchor = Anchor.Fill }] },
        ]);
        server.Run(() => server.Scenes.Load("match").Detach("test"));
        clock.Run(.1);
        var position = -1f;
        server.Run(() =>
        {
            unseen.Initialise();
            unseen.SetAll(Items(100));
            unseen.ScrollTo(50, .5);
            unseen.NormalisedPosition = 0;
            position = unseen.NormalisedPosition;
        });
        clock.Run(1);
        Assert.Equal((0, true, 100, 0, false), (position, unseen.IsInitialised, unseen.Count, made, server.Has<Screen>(out _)));
    }
}
