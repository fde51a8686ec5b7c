namespace Tarnwick.Match.Client;

/// <summary>For whoever can act now: what he is asked, the buttons of his actions, and the way back.</summary>
public sealed class ActionsPanel : OwnPanel
{
    readonly Label text = new() { Style = Styles.Body with { Weight = 700 }, Side = TextSide.Centre, MaxLines = 2, SmallestSize = 32 };

    /// <summary>The buttons of actions by their groups.</summary>
    public readonly Row abilities = new() { Spacing = 14, Wraps = true, Along = Along.Centre }, penalties = new() { Spacing = 14, Wraps = true, Along = Along.Centre, Active = false };

    public readonly Button penaltyButton = new("انضباطی")
    {
        Name = "Penalties", Icon = "icons/scales", IconAbove = true, Active = false,
        Style = Buttons.Quiet with { Padding = new(18, 12), IconSize = 56, Text = Styles.Button with { Size = 30, Colour = Palette.Cream } },
    };
    public readonly Button cancelExecutedActions = new("پس می‌گیرم")
    {
        Name = "Withdraw", Icon = "icons/counter-clockwise", Active = false,
        Style = Buttons.Quiet with { Padding = new(28, 16), IconSize = 48, Text = Styles.Button with { Size = 36, Colour = Palette.Cream } },
    };

    public ActionsPanel() : base("Actions")
    {
        Active = false;
        abilities.Add(penaltyButton);
        abilities.Add(cancelExecutedActions);
        Children = [text, penalties, abilities];
    }

    /// <summary>A text of ours, in which players' names stand out.</summary>
    public string Text { set => (text.Spans, text.Active) = (Markup.Read(value), value.Length > 0); }
}
