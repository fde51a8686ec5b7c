using System.Numerics;

namespace Tarnwick.Tests.Engine;

public class KeyboardTests
{
    readonly Stage stage = new();
    readonly List<string> told = [];

    void Press(Key key, Modifiers modifiers = Modifiers.None) => stage.Run(() =>
    {
        stage.Input.KeyDown(key, modifiers);
        stage.Input.KeyUp(key);
    });

    [Fact]
    public void TabMovesThroughAFormAndEnterPressesItsMainButton()
    {
        var main = new ButtonStyle { IsMain = true };
        TextInput[] texts = [];
        stage.Run(() => texts = [.. Enumerable.Range(0, 5).Select(static _ => new TextInput())]);
        TextInput Focused() => Assert.Single(texts, static text => text.HasFocus);
        texts[1].IsReadOnly = true;
        stage.Show(() => new Column
        {
            Children =
            [
                new Button("behind") { Style = main, Pressed = () => told.Add("behind") },
                texts[4],
                new View
                {
                    IsVisible = true,
                    Children =
                    [
                        new View { IsVisible = true, Children = [new Column { Children = texts[..3] }, new View { Children = [texts[3]] }] },
                        new Button("beside"),
                        new Button("send") { Style = main, Pressed = () => told.Add("send") },
                    ],
                },
            ],
        });
        stage.Run(texts[0].Focus);
        Press(Key.Tab);
        Assert.Same(texts[2], Focused());
        Press(Key.Tab);
        Assert.Same(texts[0], Focused());
        Press(Key.Tab, Modifiers.Shift);
        Press(Key.Tab, Modifiers.Shift);
        Press(Key.Enter);
        Assert.Same(texts[2], Focused());
        Assert.Empty(told);
        Press(Key.Enter);
        Assert.Equal(["send"], told);
        texts[2].Submitted = told.Add;
        stage.Run(() => stage.Input.Type("word"));
        Press(Key.Enter);
        Assert.Equal(["send", "word"], told);
    }

    [Fact]
    public void EscapeClosesTheTopmostViewIfItMayBeClosed()
    {
        View Window(string name, bool closes = true)
        {
            var view = stage.Show(() => new View(name) { Anchor = Anchor.Fill, Style = new() { Fill = Colour.White }, IsVisible = true });
            if (closes) view.Escaped = () =>
            {
                told.Add(name);
                view.Hide();
            };
            return view;
        }
        Window("first");
        var question = Window("question", closes: false);
        Window("last").Add(new View("a hint") { IsVisible = true });

        // A key held down counts as one press.
        stage.Run(() => stage.Input.KeyDown(Key.Escape));
        Press(Key.Escape);
        Assert.Equal(["last"], told);
        Press(Key.Escape);
        Assert.Equal(["last"], told);
        stage.Run(question.Hide);
        Press(Key.Escape);
        Press(Key.Escape);
        Assert.Equal(["last", "first"], told);
    }

    /// <summary>Otherwise Enter would send the text again that the message complains about.</summary>
    [Fact]
    public void EnterAndEscapeCloseAMessageOverAText()
    {
        var text = stage.Show(() => new TextInput { Submitted = told.Add });
        stage.Run(text.Focus);
        foreach (var key in (Key[])[Key.Enter, Key.Escape])
        {
            var message = stage.Show(() => new View { Anchor = Anchor.Fill, Style = new() { Fill = Colour.White }, IsVisible = true });
            message.Escaped = message.Hide;
            // Long enough to be read.
            stage.Clock.Run(1);
            Press(key);
            stage.Clock.Run(1);
            Assert.Equal(ViewState.Hidden, message.State);
        }
        Assert.Empty(told);
        stage.Run(() => stage.Input.Type("word"));
        Press(Key.Enter);
        Assert.Equal(["word"], told);
    }

    [Fact]
    public void ALongTextScrollsBackToItsCaret()
    {
        var text = stage.Show(() => new TextInput(string.Join('\n', Enumerable.Range(1, 40))) { Size = new(900, 400), IsMultiLine = true });
        string At(float height)
        {
            string found = "";
            stage.Run(() =>
            {
                text.LayoutNow();
                stage.Input.Press(text.OnCanvas.At + new Vector2(text.Rect.Width - 60, height));
                stage.Input.Release(text.OnCanvas.At + new Vector2(text.Rect.Width - 60, height));
                found = text.Text[..text.CaretIndex].Split('\n').Length.ToString();
            });
            stage.Clock.Run(1);
            return found;
        }
        Assert.Equal("1", At(50));
        stage.Run(() => stage.Input.Wheel(text.OnCanvas.Centre, new(0, -4)));
        var scrolled = At(50);
        Assert.NotEqual("1", scrolled);

        // A touch moves the caret, too, and selects nothing.
        stage.Run(() =>
        {
            stage.Input.Press(text.OnCanvas.Centre, 7);
            stage.Input.Move(text.OnCanvas.Centre + new Vector2(0, 2000), 7);
            stage.Input.Release(text.OnCanvas.Centre + new Vector2(0, 2000), 7);
        });
        Assert.Equal("", text.SelectedText);
        Assert.Equal("1", At(50));

        stage.Run(() => stage.Input.Wheel(text.OnCanvas.Centre, new(0, -100)));
        stage.Run(() => stage.Input.Type("0"));
        Assert.Equal("1", At(50));
    }
}
