using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>The head of the screen: the part of the match, and what is happening.</summary>
public sealed class StatusBar : Row
{
    /// <summary>In an upright window.</summary>
    public const float Height = 150;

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

    PanelStyle surface = Panels.Bar;
    bool isHighlighted;

    public StatusBar() : base("Status")
    {
        Padding = new(36, 16);
        Spacing = 24;
        Across = Across.Centre;
        Children = [statusIcon, new Column { Grow = 1, Children = [part, statusMessage] }];
        // Beside the table there is always room for a second line, so that nothing below it moves.
        this.Shaped(static (bar, isWide) =>
        {
            (bar.Size, bar.surface) = isWide ? (new Vector2(0, 196), Panels.Card) : (default, Panels.Bar);
            (bar.statusMessage.MaxLines, bar.statusMessage.Style) = isWide ? (2, Styles.Body with { Size = 38 }) : (1, Styles.Body);
            bar.Highlight(bar.isHighlighted);
        });
    }

    public GameStatusTag Part
    {
        set
        {
            (statusIcon.Picture, part.Text, var isUrgent) = parts.GetValueOrDefault(value, ("icons/sun", "تارنویک", false));
            Highlight(isUrgent);
            statusIcon.Animate("Beat", 1.4f, 1, .5, scale => statusIcon.Scale = new(scale, scale, 1));
        }
    }

    void Highlight(bool on)
    {
        isHighlighted = on;
        Style = on ? surface with { Border = new(Palette.Saffron, 5) } : surface;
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
