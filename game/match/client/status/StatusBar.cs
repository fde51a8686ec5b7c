namespace Tarnwick.Match.Client;

/// <summary>The head of the screen: what is happening, and in its corner the buttons that are given to it.</summary>
public sealed class StatusBar : Row
{
    public readonly Image statusIcon = new("icons/sun") { Size = new(64), Tint = Palette.SaffronLight };
    public readonly Label statusMessage = new("دور میز می‌نشینند…") { Style = Styles.Body, Grow = 1, MaxLines = 2, SmallestSize = 32 };

    public StatusBar(params Button[] corner) : base("Status")
    {
        (Style, Padding, Spacing, Across) = (Panels.Bar, new(36, 26), 24, Across.Centre);
        Children = [statusIcon, statusMessage, .. corner];
    }
}
