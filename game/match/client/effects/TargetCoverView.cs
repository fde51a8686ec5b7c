namespace Tarnwick.Match.Client;

/// <summary>Appears beside a player whom the speaker has touched, to accuse or defend him.</summary>
public sealed class TargetCoverView : View
{
    public readonly Button target = Opinion("Target", "مشکوک است", StatusEffectsData.TARGET);
    public readonly Button cover = Opinion("Cover", "خودی است", StatusEffectsData.COVER);
    public readonly Button close = new() { Name = "Close opinions", Icon = "icons/close", Style = Buttons.Round with { Padding = new(20), IconSize = 44 } };

    public TargetCoverView() : base("Target and cover")
    {
        Transition = Transition.Pop;
        ClosedBy = close;
        Children = [new Row { Spacing = 12, Across = Across.Centre, Children = [target, cover, close] }];
    }

    static Button Opinion(string name, string text, string opinion) => new(text)
    {
        Name = name, Icon = OpinionButtons.IconOf(opinion),
        Style = Buttons.Quiet with
        {
            Fill = OpinionButtons.ColourOf(opinion),
            Radius = 99,
            Padding = new(26, 16),
            IconSize = 44,
            Icon = Palette.Indigo,
            Text = Styles.Button with { Size = 36 },
        },
    };

    public void ShowAt(SeatView seat) => seat.ShowHere(this, -30);
}
