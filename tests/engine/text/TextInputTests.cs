using System.Numerics;

namespace Tarnwick.Tests.Engine;

public class TextInputTests
{
    readonly Stage stage = new();
    readonly List<string> told = [];

    TextInput Show(string text = "", Action<TextInput>? also = null)
    {
        var input = stage.Show(() => new TextInput(text) { Size = new(900, 0) });
        also?.Invoke(input);
        stage.Run(input.Focus);
        return input;
    }

    void Press(Key key, Modifiers modifiers = Modifiers.None, int times = 1) => stage.Run(() =>
    {
        for (; times > 0; times--) stage.Input.KeyDown(key, modifiers);
        stage.Input.KeyUp(key);
    });

    void Type(string text) => stage.Run(() => stage.Input.Type(text));

    [Fact]
    public void ACentredFieldHidesItsPlaceholderWhileItHasTheFocus()
    {
        var input = Show(also: static input => (input.Side, input.Placeholder) = (TextSide.Centre, "۰۹۱۲"));
        bool IsShown() => input.Below<Label>().Any(static label => label.IsActive);
        Assert.False(IsShown());
        stage.Run(() => stage.Input.Focus = null);
        Assert.True(IsShown());
    }

    [Theory]
    [InlineData("سلا", Key.Left, "1 2 3 3")]
    [InlineData("سلام Ali خوب", Key.Left, "1 2 3 4 5 7 6 5 9 10 11 12 12")] // Passes the Latin word from its right end.
    [InlineData("Ali سلام ok", Key.Right, "1 2 3 4 7 6 5 4 9 10 11 11")]
    [InlineData("Ali سلام 👍", Key.Right, "1 2 3 4 7 6 5 4 9 11 11")]
    [InlineData("من 42 ok", Key.Left, "1 2 3 4 3 6 7 6 6")]
    [InlineData("بَ👩‍🚀é", Key.Left, "2 7 7 7")] // Marks and joined emoji count as one letter.
    public void ArrowKeysMoveTheCaretInTheVisibleDirection(string text, Key key, string expected)
    {
        var input = Show(text);
        Press(Key.Home, Modifiers.Control);
        var path = new List<int>();
        foreach (var _ in expected.Split(' '))
        {
            Press(key);
            path.Add(input.CaretIndex);
        }
        Assert.Equal(expected, string.Join(' ', path));
    }

    [Theory]
    [InlineData("سلامَ", Key.Backspace, "سلام")] // Deletes the mark first, then its letter.
    [InlineData("می‌", Key.Backspace, "می")]
    [InlineData("بله 👩‍🚀", Key.Backspace, "بله ")]
    [InlineData("بله 🇮🇷🇮🇷", Key.Backspace, "بله 🇮🇷")]
    [InlineData("é👍🏽!", Key.Delete, "👍🏽!")]
    [InlineData("👍🏽!", Key.Delete, "!")]
    public void AVisibleCharacterIsDeletedAsOne(string text, Key key, string expected)
    {
        var input = Show(text);
        if (key is Key.Delete) Press(Key.Home);
        Press(key);
        Assert.Equal(expected, input.Text);
    }

    [Fact]
    public void TextIsSelectedCopiedCutAndPasted()
    {
        var input = Show("سلام Ali خوب", i => i.IsMultiLine = true);
        Press(Key.Home);
        Press(Key.Left, Modifiers.Shift, 4);
        Assert.Equal("سلام", input.SelectedText);
        Press(Key.X, Modifiers.Control);
        Assert.Equal(" Ali خوب", input.Text);
        Press(Key.End);
        Press(Key.V, Modifiers.Control);
        Assert.Equal(" Ali خوبسلام", input.Text);
        Press(Key.Left, Modifiers.Shift | Modifiers.Control);
        Assert.Equal("خوبسلام", input.SelectedText);
        Type("\n");
        Press(Key.A, Modifiers.Control);
        Press(Key.C, Modifiers.Control);
        Assert.Equal(" Ali \n", stage.Process.The<Clipboard>().Text);

        // Text pasted into a single line loses its line breaks. A secret is never copied.
        var secret = Show("x", i => i.IsSecret = true);
        Press(Key.V, Modifiers.Control);
        Assert.Equal("x Ali ", secret.Text);
        Press(Key.A, Modifiers.Control);
        Press(Key.X, Modifiers.Control);
        Assert.Equal("x Ali ", secret.Text);
        Assert.Equal(" Ali \n", stage.Process.The<Clipboard>().Text);
    }

    [Fact]
    public void ChangesAreUndoneWordByWordAndRedone()
    {
        var input = Show("", i => i.TextChanged = told.Add);
        void Undo(string expected)
        {
            Press(Key.Z, Modifiers.Control);
            Assert.Equal(expected, input.Text);
        }
        void Redo(string expected)
        {
            Press(Key.Y, Modifiers.Control);
            Assert.Equal(expected, input.Text);
        }
        foreach (var letter in "سلام علی") Type($"{letter}");
        Press(Key.A, Modifiers.Control);
        Press(Key.X, Modifiers.Control);
        Type("ن");
        Type("ه");
        Undo("");
        Undo("سلام علی");
        Assert.Equal("سلام علی", input.SelectedText);
        Undo("سلام ");
        Undo("");
        Undo("");
        Redo("سلام ");
        Redo("سلام علی");
        Press(Key.End);
        Press(Key.Backspace, times: 2);
        Redo("سلام ع");
        Undo("سلام علی");
        Assert.Equal("سلام علی", told[^1]);

        // A text set by code, as after sending a message, begins anew.
        stage.Run(() => input.Text = "");
        Undo("");
        Type("!");
        stage.Run(() => input.IsReadOnly = true);
        Undo("!");
    }

    [Fact]
    public void ClicksSelectUpToAPlaceAWordOrEverything()
    {
        var input = Show("سلام دنیا");
        stage.Run(stage.Canvas.LayoutNow);
        var (start, end) = (input.OnCanvas.Centre + new Vector2(400, 0), input.OnCanvas.Centre - new Vector2(400, 0));
        string Click(Vector2 at, Modifiers modifiers = Modifiers.None)
        {
            stage.Run(() =>
            {
                stage.Input.Press(at, modifiers: modifiers);
                stage.Input.Release(at);
            });
            return input.SelectedText;
        }
        Assert.Equal("", Click(start));
        Assert.Equal("سلام دنیا", Click(end, Modifiers.Shift));
        stage.Clock.Run(1);
        Assert.Equal(["", "سلام", "سلام دنیا"], [Click(start), Click(start), Click(start)]);
    }

    [Fact]
    public void EachChangeOfTheTextIsReportedOnce()
    {
        var input = Show("", i => i.TextChanged = told.Add);
        stage.Run(() => input.Text = "a");
        stage.Run(() => input.Text = "a");
        Type("b");
        Press(Key.Left);
        Press(Key.Delete);
        Press(Key.Delete);
        Assert.Equal(["a", "ab", "a"], told);

        // A listener may correct the text during typing.
        input.TextChanged = text => input.Text = text.Replace("<", "&lt;");
        Press(Key.Home);
        Type("<");
        Type("c");
        Assert.Equal("&lt;ca", input.Text);
    }

    [Fact]
    public void AnInputTakesOnlyAllowedCharactersUpToItsLimit()
    {
        var digits = Show("", i => (i.Accepts, i.MaxLength) = (char.IsDigit, 4));
        Type("0a9");
        Type("۱23");
        Assert.Equal("09۱2", digits.Text);
        Press(Key.A, Modifiers.Control);
        Type("x");
        Assert.Equal("09۱2", digits.Text);
        Type("7");
        Assert.Equal("7", digits.Text);

        var emoji = Show("", i => i.MaxLength = 4);
        Type("ab👩‍🚀");
        Assert.Equal("ab", emoji.Text);
        stage.Run(() => emoji.IsReadOnly = true);
        Type("c");
        Press(Key.Backspace);
        Assert.Equal("ab", emoji.Text);
    }

    [Fact]
    public void AComposedWordIsEnteredWhenTheFocusIsLost()
    {
        var input = Show("من ", i => (i.TextChanged, i.Deselected) = (told.Add, text => told.Add($"deselected {text}")));
        stage.Run(() => stage.Input.Compose("خوب", 3));
        Press(Key.Backspace);
        Assert.Equal("من ", input.Text);
        stage.Run(() => stage.Input.Press(new(5, 5)));
        Assert.Equal(["من خوب", "deselected من خوب"], told);
    }

    [Fact]
    public void ATapBesideAComposedWordEntersItFirst()
    {
        var input = Show("من ");
        stage.Run(() => stage.Input.Compose("خوب", 3));
        stage.Tap(input, new(-400, 0));
        Type("!");
        Assert.Equal("من خوب!", input.Text);
    }

    [Fact]
    public void KeysTypedIntoAnInputAreNoShortcutsAndEscapeLeavesIt()
    {
        var input = Show("", i => (i.Submitted, i.Deselected) = (_ => told.Add("submitted"), _ => told.Add("deselected")));
        Press(Key.R);
        Assert.False(stage.Input.WentDown(Key.R));
        Press(Key.Enter);
        Press(Key.Escape);
        Assert.False(stage.Input.WentDown(Key.Escape));
        Assert.Equal(["submitted", "deselected"], told);
        Press(Key.R);
        Assert.True(stage.Input.WentDown(Key.R));

        stage.Run(input.Focus);
        stage.Run(() => input.Active = false);
        Assert.Null(stage.Input.Focus);
    }

    [Fact]
    public void DraggingSelectsTextWithAMouseButNotWithAFinger()
    {
        var input = stage.Show(() => new TextInput("سلام دنیا") { Size = new(900, 0) });
        stage.Run(stage.Canvas.LayoutNow);
        var (right, left) = (input.OnCanvas.Centre + new Vector2(400, 0), input.OnCanvas.Centre - new Vector2(400, 0));
        stage.Run(() => stage.Input.Press(right, 1));
        Assert.False(input.HasFocus);
        stage.Run(() => stage.Input.Release(right, 1));
        Assert.Equal((true, 0), (input.HasFocus, input.CaretIndex));

        stage.Run(() =>
        {
            stage.Input.Press(right);
            stage.Input.Move(left);
            stage.Input.Release(left);
        });
        Assert.Equal("سلام دنیا", input.SelectedText);
        stage.Clock.Run(1);
        stage.Run(() => stage.Input.Tap(right));
        stage.Run(() => stage.Input.Tap(right));
        Assert.Equal("سلام", input.SelectedText);
    }
}
