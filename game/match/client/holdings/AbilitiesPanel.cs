namespace Tarnwick.Match.Client;

/// <summary>The player's abilities by night as large buttons, and a text about his choice.</summary>
public sealed class AbilitiesPanel : OwnPanel
{
    readonly Label text = new() { Style = Styles.Body with { Weight = 700 }, Side = TextSide.Centre, SmallestSize = 28 };

    /// <summary>Rows for the icons, by the points that abilities name.</summary>
    public readonly IReadOnlyDictionary<string, Row> slots = new Dictionary<string, Row> { ["Primary"] = Slot(), ["Second"] = Slot() };

    /// <summary>Row for the icons by day, beside other things that the player can do while others speak.</summary>
    public readonly Row atHand = new() { Spacing = 16 };

    public readonly Button reset = new("پس می‌گیرم") { Name = "Reset", Icon = "icons/counter-clockwise", Style = ActionsPanel.Small, Active = false };

    public AbilitiesPanel() : base("Abilities")
    {
        Active = false;
        Children = [text, new Row { Spacing = 18, Children = [.. slots.Values, reset] }];
    }

    /// <summary>A text with tags, in which players' names are highlighted.</summary>
    public string Text
    {
        get;
        set
        {
            if (field == value) return;
            // Gets smaller instead of wrapping: a second line would cover the names of the nearest players.
            field = value;
            text.Spans = Markup.Read(value);
            text.MaxLines = value.Count('\n') + 1;
        }
    } = "";

    static Row Slot() => new() { Spacing = 18, Grow = 1 };
}
