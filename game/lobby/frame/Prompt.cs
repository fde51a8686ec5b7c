namespace Tarnwick.Lobby;

/// <summary>A question that stays on a page until the player answers it.</summary>
public sealed class Prompt : Row
{
    /// <param name="later">Text of a button that postpones the answer; empty for none.</param>
    public Prompt(string title, string text, string yes, string name, string later = "")
    {
        Style = Panels.Card;
        Spacing = 20;
        Active = false;
        buttonYes = new(yes) { Name = name, Style = Buttons.Second with { Padding = new(32, 16) } };
        buttonLater = new(later) { Name = $"{name} later", Style = Buttons.Bare with { Padding = new(16, 8) }, Active = later.Length > 0 };
        Children =
        [
            new Column { Grow = 1, Children = [new Label(title) { Style = Styles.Body with { Weight = 700 } }, new Label(text) { Style = Styles.Small }] },
            new Column { Spacing = 4, Across = Across.Centre, Children = [buttonYes, buttonLater] },
        ];
    }

    public Button buttonYes { get; }
    public Button buttonLater { get; }
}
