namespace Tarnwick.Match.Client;

/// <summary>The buttons of the player's actions, and a text about what he has to choose.</summary>
public sealed class ActionsPanel : OwnPanel
{
    /// <summary>For a button in a row with others.</summary>
    public static readonly ButtonStyle Small = Buttons.Quiet with
    {
        Padding = new(20, 14),
        IconSize = 50,
        Text = Styles.Button with { Size = 36, Colour = Palette.Cream },
    };

    /// <summary>For night actions, large enough for a thumb.</summary>
    public static readonly ButtonStyle Large = Buttons.Quiet with
    {
        Padding = new(20, 16),
        IconSize = 56,
        Text = Styles.Button with { Colour = Palette.Cream },
    };

    readonly Label text = new() { Style = Styles.Body with { Weight = 700 }, Side = TextSide.Centre, MaxLines = 2, SmallestSize = 32, Grow = 1 };

    public readonly Row abilities = new() { Spacing = 14, Wraps = true };

    /// <summary>By day, a gun's button is shown here, beside the other things that the player can do while others speak.</summary>
    public readonly Row dayActions = new() { Spacing = 16 };

    public readonly Button cancelSelectedAction = new()
    {
        Name = "Unselect", Icon = "icons/close", Style = Buttons.Round with { Padding = new(20), IconSize = 48 }, Active = false,
    };

    /// <summary>Appears away from the last touch and ignores touches at first, because they may still belong to the choice.</summary>
    public readonly Button cancelExecutedActions = new("پس می‌گیرم")
    {
        Name = "Withdraw", Icon = "icons/counter-clockwise", Style = Small, Active = false, Components = [new DeafAtFirst(1)],
    };

    /// <summary>Contains the button to withdraw a choice, above the panel.</summary>
    public readonly Row withdrawRow;

    public ActionsPanel() : base("Actions")
    {
        Active = false;
        withdrawRow = new() { Along = Along.End, Children = [cancelExecutedActions] };
        Children = [new Row { Spacing = 14, Across = Across.Centre, Children = [text, cancelSelectedAction] }, abilities];
    }

    /// <summary>A text with tags, in which players' names are highlighted.</summary>
    public string Text { set => (text.Spans, text.Active) = (Markup.Read(value), value.Length > 0); }
}
