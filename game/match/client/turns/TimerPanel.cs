namespace Tarnwick.Match.Client;

/// <summary>The countdown in the middle of the table: a star that empties around the seconds, and their purpose.</summary>
public sealed class TimerPanel : Panel
{
    const float StarSize = 360, PlateSize = 170, LabelHeight = 60;

    public readonly Image imageProgress = new("ornament/shamseh")
    {
        Size = new(StarSize), Anchor = Anchor.TopCentre, Tint = Palette.Saffron, FillWay = FillWay.Clockwise, Fill = 0,
    };
    public readonly Label textTimer = new() { Style = Styles.Counter with { Size = 76 } };

    /// <summary>Shown between countdowns.</summary>
    public readonly Image gameObjectTimerLoading = new("icons/hourglass") { Size = new(80), Tint = Palette.CreamMuted };
    readonly Label textLabel = new() { Style = Styles.Small with { Colour = Palette.Cream }, Side = TextSide.Centre };
    readonly Panel label;

    public TimerPanel() : base("Timer")
    {
        Size = new(400, 480);
        Children =
        [
            new Image("ornament/shamseh") { Size = new(StarSize), Anchor = Anchor.TopCentre, Tint = Palette.Border },
            imageProgress,
            new Panel
            {
                Style = Panels.NamePlate, Size = new(PlateSize), Anchor = Anchor.TopCentre, Offset = new(0, (StarSize - PlateSize) / 2),
                Children = [textTimer, gameObjectTimerLoading],
            },
            label = new Panel
            {
                Anchor = Anchor.BottomCentre, Style = Panels.NamePlate, MaxSize = new(440, 110), Active = false, Children = [textLabel],
            },
        ];
    }

    /// <summary>Where the seconds and their purpose are, from the middle of the table.</summary>
    public Rect[] Texts =>
    [
        FromMiddle(new((Size.X - PlateSize) / 2, (StarSize - PlateSize) / 2, PlateSize, PlateSize)),
        FromMiddle(new(0, Size.Y - LabelHeight, Size.X, LabelHeight)),
    ];

    Rect FromMiddle(Rect part) => new(Offset + (part.At - Size / 2) * Scale.X, part.Size * Scale.X);

    /// <summary>The countdown's purpose.</summary>
    public string Text
    {
        set
        {
            textLabel.Spans = Markup.Read(value);
            label.Active = value.Length > 0;
        }
    }
}
