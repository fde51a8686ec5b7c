namespace Tarnwick.Match.Client;

/// <summary>For whoever can act now: what he is asked, the buttons of his actions, and the way back.</summary>
public sealed class ActionsPanel : OwnPanel
{
    /// <summary>A button beside which others stand.</summary>
    public static readonly ButtonStyle Small = Buttons.Quiet with
    {
        Padding = new(20, 14), IconSize = 50, Text = Styles.Button with { Size = 36, Colour = Palette.Cream },
    };

    readonly Label text = new() { Style = Styles.Body with { Weight = 700 }, Side = TextSide.Centre, MaxLines = 2, SmallestSize = 32 };

    public readonly Row abilities = new() { Spacing = 14, Wraps = true, Along = Along.Centre };

    /// <summary>A gun by day, which lies beside what else he can do while others speak.</summary>
    public readonly Row atHand = new() { Spacing = 16 };

    public readonly Button cancelExecutedActions = new("پس می‌گیرم") { Name = "Withdraw", Icon = "icons/counter-clockwise", Style = Small, Active = false };

    public ActionsPanel() : base("Actions")
    {
        Active = false;
        abilities.Add(cancelExecutedActions);
        // A short text and a button or two stand beside each other.
        Children = [new Row { Spacing = 20, Wraps = true, Along = Along.Centre, Children = [text, abilities] }];
    }

    /// <summary>A text of ours, in which players' names stand out.</summary>
    public string Text { set => (text.Spans, text.Active) = (Markup.Read(value), value.Length > 0); }
}
