namespace Tarnwick.Match.Client;

/// <summary>The countdown in the middle of the table: a star that empties around the seconds, and what they are for.</summary>
public sealed class TimerPanel : Panel
{
    const float Star = 360;

    public readonly Image imageProgress = new("ornament/shamseh")
    {
        Size = new(Star), Anchor = Anchor.TopCentre, Tint = Palette.Saffron, FillWay = FillWay.Clockwise, Fill = 0,
    };
    public readonly Label textTimer = new() { Style = Styles.Counter with { Size = 76 } };

    /// <summary>Shown between countdowns.</summary>
    public readonly Image gameObjectTimerLoading = new("icons/hourglass") { Size = new(80), Tint = Palette.CreamMuted };
    public readonly Label textLabel = new()
    {
        Style = Styles.Small with { Colour = Palette.Cream }, Anchor = Anchor.BottomCentre, Side = TextSide.Centre, MaxSize = new(420, 100),
    };

    public TimerPanel() : base("Timer")
    {
        Size = new(400, 480);
        Children =
        [
            new Image("ornament/shamseh") { Size = new(Star), Anchor = Anchor.TopCentre, Tint = Palette.Border },
            imageProgress,
            new Panel
            {
                Style = Panels.NamePlate, Size = new(170), Anchor = Anchor.TopCentre, Offset = new(0, 95),
                Children = [textTimer, gameObjectTimerLoading],
            },
            textLabel,
        ];
    }
}
