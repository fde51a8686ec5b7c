namespace Tarnwick.Match.Client;

/// <summary>All that the player can do by night, large enough for a thumb, and what he is asked or has done.</summary>
public sealed class AbilitiesPanel : OwnPanel
{
    readonly Label text = new() { Style = Styles.Body with { Weight = 700 }, Side = TextSide.Centre, SmallestSize = 28 };

    /// <summary>Where icons stand, by the points that abilities name.</summary>
    public readonly IReadOnlyDictionary<string, Row> slots = new Dictionary<string, Row> { ["Primary"] = Slot(), ["Second"] = Slot() };

    /// <summary>Where they stand by day, beside what else he can do while others speak.</summary>
    public readonly Row atHand = new() { Spacing = 16 };

    public readonly Button reset = new("پس می‌گیرم") { Name = "Reset", Icon = "icons/counter-clockwise", Style = ActionsPanel.Small, Active = false };

    public AbilitiesPanel() : base("Abilities")
    {
        Active = false;
        Children = [text, new Row { Spacing = 18, Children = [.. slots.Values, reset] }];
    }

    /// <summary>A text of ours, in which players' names stand out.</summary>
    public string Text
    {
        get;
        set
        {
            if (field == value) return;
            // It shrinks before it takes another line: that would lie over the names of the nearest players.
            (field, text.Spans, text.MaxLines) = (value, Markup.Read(value), value.Count('\n') + 1);
        }
    } = "";

    static Row Slot() => new() { Spacing = 18, Grow = 1 };
}
