namespace Tarnwick.Match.Client;

/// <summary>A list to choose from, above the table.</summary>
public sealed class IndicatorView : View
{
    public readonly Row listIndicatorParent = new() { Spacing = 18, Wraps = true, Along = Along.Centre };
    public readonly Button closeButton = new("بی‌خیال") { Name = "Close list", Style = Buttons.Quiet };

    public IndicatorView() : base("Indicator")
    {
        Anchor = Anchor.Fill;
        Style = Panels.Curtain;
        Transition = Transition.Pop;
        ClosedBy = closeButton;
        Children =
        [
            new Column
            {
                Style = Panels.Popup, Size = new(960, 0), Spacing = 40,
                Children =
                [
                    new Label("کدام نقش را حدس می‌زنی؟")
                    {
                        Style = Styles.Heading with { Colour = Palette.PomegranateLight }, Side = TextSide.Centre,
                    },
                    listIndicatorParent, closeButton,
                ],
            },
        ];
    }
}
