namespace Tarnwick.Match.Client;

/// <summary>The head of the screen: the part of the match, what is happening, and some buttons in the corner.</summary>
public sealed class StatusBar : Row
{
    static readonly Dictionary<GameStatusTag, (string Icon, string Name, bool IsHighlighted)> parts = new()
    {
        [GameStatusTag.Speaking] = ("icons/chat", "گفت‌وگو", false),
        [GameStatusTag.Voting] = ("icons/ballot", "رأی‌گیری", false),
        [GameStatusTag.SecondVoting] = ("icons/ballot", "رأی آخر", false),
        [GameStatusTag.Defense] = ("icons/scales", "دفاع", false),
        [GameStatusTag.LastWord] = ("icons/hourglass", "وصیت", false),
        [GameStatusTag.StatusRequest] = ("icons/question", "استعلام شهر", false),
        [GameStatusTag.Night] = ("icons/moon", "شب", false),
        [GameStatusTag.LastOpportunityToUseGuns] = ("icons/gun", "آخرین شلیک", true),
    };

    public readonly Image statusIcon = new("icons/sun") { Size = new(64), Tint = Palette.SaffronLight };
    public readonly Label statusMessage = new("دور میز می‌نشینند…") { Style = Styles.Body, MaxLines = 1, SmallestSize = 28 };
    readonly Label part = new("تارنویک") { Style = Styles.Caption };

    public StatusBar(params Button[] corner) : base("Status")
    {
        (Style, Padding, Spacing, Across) = (Panels.Bar, new(36, 16), 24, Across.Centre);
        // Beside the table there is room for a second line.
        statusMessage.Shaped(static (message, isWide) => message.MaxLines = isWide ? 2 : 1);
        Children = [statusIcon, new Column { Grow = 1, Children = [part, statusMessage] }, .. corner];
    }

    public GameStatusTag Part
    {
        set
        {
            (statusIcon.Picture, part.Text, var isHighlighted) = parts.GetValueOrDefault(value, ("icons/sun", "تارنویک", false));
            Style = isHighlighted ? Panels.Bar with { Border = new(Palette.Saffron, 5) } : Panels.Bar;
            statusIcon.Animate("Beat", 1.4f, 1, .5, scale => statusIcon.Scale = new(scale, scale, 1));
        }
    }

    /// <summary>Shows a text, which may have the name of the match's part in a line of its own.</summary>
    public string Message
    {
        get;
        set
        {
            field = value;
            var lines = value.Split('\n', 2);
            if (lines is [var title, _]) part.Text = title;
            statusMessage.Spans = Markup.Read(lines[^1]);
        }
    } = "";
}
