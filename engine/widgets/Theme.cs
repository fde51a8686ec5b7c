namespace Tarnwick.Engine;

/// <summary>
/// Default styles for widgets. A game can set its own before it loads scenes: a few colours are enough, and any single style can be replaced.
/// </summary>
public sealed record Theme
{
    /// <summary>For texts and marks.</summary>
    public Colour Ink { get; init; } = Colour.Of(0xEDEFF2);

    /// <summary>For buttons and things that are switched on.</summary>
    public Colour Accent { get; init; } = Colour.Of(0x5B7FDB);
    public Colour OnAccent { get; init; } = Colour.White;

    /// <summary>For lists and tracks.</summary>
    public Colour Surface { get; init; } = Colour.Of(0x30343C);

    public float TextSize { get; init; } = 44;

    /// <summary>Called whenever a finger presses a button, for instance to play a sound.</summary>
    public Action? Pressed { get; init; }

    public ButtonStyle Button
    {
        get => field ?? new()
        {
            Fill = Accent,
            Radius = 28,
            Padding = new(48, 22),
            Text = new(TextSize, 700, OnAccent),
        };
        init;
    }

    public ToggleStyle Toggle
    {
        get => field ?? new() { On = Accent, Off = Colour.Mix(Surface, Ink, .25f), Knob = OnAccent, CheckMark = OnAccent, Text = new(TextSize, 400, Ink) };
        init;
    }

    public SliderStyle Slider { get => field ?? new() { Full = Accent, Empty = Colour.Mix(Surface, Ink, .25f) }; init; }

    public DropDownStyle DropDown
    {
        get => field ?? new()
        {
            Fill = Surface,
            Border = new(Ink.Fade(.2f)),
            Radius = 28,
            Padding = new(36, 22),
            Text = new(TextSize, 400, Ink),
            List = new()
            {
                Fill = Surface, Border = new(Ink.Fade(.2f)), Radius = 28, Padding = new(12), Shadow = new(Colour.Of(0, .45f), 48, 16),
            },
            Option = new() { Radius = 20, Padding = new(24, 20), Text = new(TextSize, 400, Ink) },
            Chosen = new() { Fill = Accent.Fade(.3f), Radius = 20, Padding = new(24, 20), Text = new(TextSize, 700, Ink) },
        };
        init;
    }

    public TextInputStyle TextInput
    {
        get => field ?? new()
        {
            Fill = Surface,
            Border = new(Ink.Fade(.2f)),
            Focus = new(Accent, 5),
            Radius = 28,
            Padding = new(36, 22),
            Text = new(TextSize, 400, Ink),
            Caret = Accent,
            Selection = Accent.Fade(.4f),
        };
        init;
    }

    internal static Theme Now => GameProcess.Current.The<Theme>();
}
