using System.Numerics;

namespace Tarnwick.Tests.Engine;

public class ControlTests
{
    readonly Stage stage = new();
    readonly List<string> told = [];

    [Fact]
    public void AButtonCallsItsListenersInOrderEvenIfTheFirstDestroysIt()
    {
        var button = stage.Show(() => new Button("x") { Pressed = () => told.Add("old") });
        void Second() => told.Add("second");
        button.Pressed = () =>
        {
            told.Add("first");
            button.DestroyNow();
        };
        button.Pressed += Second;
        button.Pressed += () => told.Add("third");
        button.Pressed -= Second;
        button.Pressed += Second;

        stage.Tap(button);
        stage.Clock.Run(1);
        Assert.Equal(["first", "third", "second"], told);
    }

    /// <summary>Otherwise a double click would take back a vote, or answer the next line of a list.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ADoubleClickPressesNothingThatTheFirstClickHasBroughtThere(bool isAnotherButton)
    {
        var vote = stage.Show(() => new Button { Size = new(300) });
        var withdraw = isAnotherButton ? stage.Show(() => new Button { Size = new(300), Active = false }) : vote;
        vote.Pressed = () =>
        {
            told.Add("vote");
            (vote.Active, withdraw.Active) = (false, true);
            withdraw.Pressed = () => told.Add("withdraw");
        };
        stage.Tap(vote);
        stage.Clock.Run(.2);
        stage.Tap(withdraw);
        Assert.Equal(["vote"], told);

        // Later he has read it. The same button can be pressed as fast as he likes.
        stage.Clock.Run(.2);
        stage.Tap(withdraw);
        stage.Clock.Run(.1);
        stage.Tap(withdraw);
        Assert.Equal(["vote", "withdraw", "withdraw"], told);
    }

    [Theory]
    [InlineData(0, 0, "pressed")]
    [InlineData(40, 40, "pressed")] // Outside the button, but close enough for a finger.
    [InlineData(50, 0, "")]
    public void ATouchCloseToASmallButtonPressesIt(float x, float y, string expected)
    {
        var button = stage.Show(() => new Button { Size = new(20), Pressed = () => told.Add("pressed") });
        stage.Tap(button, new(x, y));
        Assert.Equal(expected, string.Join(",", told));
    }

    [Fact]
    public void ButtonsInASmallerPanelArePressedWhereTheyAreSeen()
    {
        Button At(string name, float x) => new() { Size = new(100), Offset = new(x, 0), Pressed = () => told.Add(name) };
        var panel = stage.Show(() => new Panel { Size = new(400), Scale = new(.5f), Children = [At("left", -150), At("right", 150)] });
        foreach (var x in new[] { -75, 75, 150 }) stage.Tap(panel, new(x, 0));
        Assert.Equal(["left", "right"], told);
    }

    [Fact]
    public void AButtonIsPressedOnlyIfTheFingerIsLiftedOnIt()
    {
        var button = stage.Show(() => new Button { Size = new(300), Pressed = () => told.Add("pressed") });
        var (inside, outside) = (new Vector2(540, 1200), new Vector2(540, 1500));
        stage.Run(() =>
        {
            stage.Input.Press(inside);
            stage.Input.Move(outside);
            stage.Input.Release(outside);
            Assert.Empty(told);

            stage.Input.Press(inside);
            stage.Input.Move(outside);
            stage.Input.Move(inside);
            stage.Input.Release(inside);
            Assert.Single(told);

            stage.Input.Press(inside);
            stage.Input.Cancel(0);
            Assert.Single(told);

            button.Interactable = false;
            stage.Input.Tap(inside);
            Assert.Single(told);
            button.Press();
            Assert.Equal(2, told.Count);
        });
    }

    [Fact]
    public void ADropDownReportsOnlyChangesOfItsValue()
    {
        var list = stage.Show(() => new DropDown { Options = ["a", "b", "c"], Changed = at => told.Add($"{at}") });
        stage.Run(() =>
        {
            list.Value = 0;
            list.Value = 2;
            list.Value = 2;
            list.Value = 99;
            list.ClearOptions();
            list.AddOption("d");
            list.AddOption("e");
            list.Value = 0;
            list.Value = 1;
        });
        Assert.Equal(["2", "1"], told);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1200, -1)] // No room below.
    public void ADropDownOpensOnTopAndClosesOnAChoiceOrATouchElsewhere(float down, int side)
    {
        var list = stage.Show(() =>
            new DropDown { Size = new(600, 100), Offset = new(0, down - 100), Options = ["a", "b"], Changed = at => told.Add($"{at}") });
        stage.Show(() => new Button { Anchor = Anchor.Fill, Inset = new(0, 0, 0, 2200), Pressed = () => told.Add("below") });

        Button[] Rows() => [.. stage.Process.Scenes.All<Canvas>().Where(c => c != stage.Canvas).SelectMany(c => c.Below<Button>())];

        stage.Tap(list);
        var rows = Rows();
        Assert.Equal(["a", "b"], rows.Select(r => r.Text));
        stage.Run(() =>
        {
            rows[1].LayoutNow();
            Assert.Equal(side, Math.Sign(rows[1].OnCanvas.Y - list.OnCanvas.Y));
        });
        stage.Tap(rows[1]);
        stage.Clock.Run(1);
        Assert.Equal(["1"], told);
        Assert.Empty(Rows());

        stage.Tap(list);
        stage.Run(() => stage.Input.Tap(new(540, 50)));
        stage.Clock.Run(1);
        Assert.Equal(["1"], told);
        Assert.Empty(Rows());

        stage.Tap(list);
        stage.Run(() => list.Destroy());
        stage.Clock.Run(1);
        Assert.Empty(Rows());
    }

    [Theory]
    [InlineData(70, 0)]
    [InlineData(0, 70)]
    public void ALongDropDownScrollsToTheChosenOrALikelyOption(int value, int likely)
    {
        var list = stage.Show(() => new DropDown
        {
            Size = new(600, 100), Options = [.. Enumerable.Range(0, 99).Select(n => new Option($"{n}"))], Value = value, Likely = likely,
        });
        stage.Tap(list);
        var chosen = stage.Process.Scenes.All<Button>().First(b => b.Text == "70");
        stage.Run(() =>
        {
            chosen.LayoutNow();
            Assert.InRange(chosen.OnCanvas.Y, list.OnCanvas.Bottom, 2400 - chosen.Rect.Height);
        });
        stage.Tap(chosen, new(0, -chosen.Rect.Height - 4));
        Assert.Equal(69, list.Value);
    }

    [Fact]
    public void ASlidersValueGrowsToTheLeftInWholeSteps()
    {
        var slider = stage.Show(() => new Slider { Size = new(500, 100), Min = 1, Max = 5, Whole = true, Changed = value => told.Add($"{value}") });
        Vector2 At(float x) => new(540 + x, 1200);
        stage.Run(() =>
        {
            stage.Canvas.LayoutNow();
            stage.Input.Press(At(240));
            stage.Input.Move(At(100));
            stage.Input.Move(At(90));
            stage.Input.Move(At(-900));
            stage.Input.Release(At(-900));
            stage.Input.Press(At(0));
            stage.Input.Move(At(0) + new Vector2(20, 90)); // A vertical movement scrolls the page.
            stage.Input.Release(At(0) + new Vector2(20, 90));
        });
        Assert.Equal(["2", "5"], told);
    }
}
