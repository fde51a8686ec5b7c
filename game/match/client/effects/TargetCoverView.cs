using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>Stands by the player whom the speaker has touched: is he suspected or defended?</summary>
public sealed class TargetCoverView : View
{

    public readonly Button target = new("مشکوک است") { Name = "Target", Icon = "icons/point", Style = Of(Palette.PomegranateLight) };
    public readonly Button cover = new("خودی است") { Name = "Cover", Icon = "icons/shield", Style = Of(Palette.TurquoiseLight) };

    public TargetCoverView() : base("Target and cover")
    {
        Transition = Transition.Pop;
        Children = [new Row { Spacing = 12, Children = [target, cover] }];
    }

    static ButtonStyle Of(Colour colour) => Buttons.Quiet with
    {
        Fill = colour, Radius = 99, Padding = new(26, 16), IconSize = 44, Icon = Palette.Indigo, Text = Styles.Button with { Size = 36 },
    };

    public void ShowAt(SeatView seat) => seat.ShowHere(this, -30);
}
