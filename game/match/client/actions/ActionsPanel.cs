namespace Tarnwick.Match.Client;

/// <summary>For whoever can act now: what he is asked, and the buttons of his actions.</summary>
public sealed class ActionsPanel : OwnPanel
{
    /// <summary>A button beside which others stand.</summary>
    public static readonly ButtonStyle Small = Buttons.Quiet with
    {
        Padding = new(20, 14), IconSize = 50, Text = Styles.Button with { Size = 36, Colour = Palette.Cream },
    };

    /// <summary>What the player is there for by night, for a thumb.</summary>
    public static readonly ButtonStyle Large = Buttons.Quiet with
    {
        Padding = new(20, 16), IconSize = 56, Text = Styles.Button with { Colour = Palette.Cream },
    };

    readonly Label text = new() { Style = Styles.Body with { Weight = 700 }, Side = TextSide.Centre, MaxLines = 2, SmallestSize = 32, Grow = 1 };

    public readonly Row abilities = new() { Spacing = 14, Wraps = true };

    /// <summary>A gun by day, which lies beside what else he can do while others speak.</summary>
    public readonly Row atHand = new() { Spacing = 16 };

    public readonly Button cancelSelectedAction = new()
    {
        Name = "Unselect", Icon = "icons/close", Style = Buttons.Round with { Padding = new(20), IconSize = 48 }, Active = false,
    };

    /// <summary>Comes where nobody has just touched anything, and takes no touch at first: the choice itself may still be meant.</summary>
    public readonly Button cancelExecutedActions = new("پس می‌گیرم")
    {
        Name = "Withdraw", Icon = "icons/counter-clockwise", Style = Small, Active = false, Components = [new DeafAtFirst(1)],
    };

    /// <summary>Holds the way back, above the panel.</summary>
    public readonly Row back;

    public ActionsPanel() : base("Actions")
    {
        Active = false;
        back = new() { Along = Along.End, Children = [cancelExecutedActions] };
        Children = [new Row { Spacing = 14, Across = Across.Centre, Children = [text, cancelSelectedAction] }, abilities];
    }

    /// <summary>A text of ours, in which players' names stand out.</summary>
    public string Text { set => (text.Spans, text.Active) = (Markup.Read(value), value.Length > 0); }
}
