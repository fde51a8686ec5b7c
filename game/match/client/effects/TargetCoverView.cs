using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>Stands by the player whom the speaker has touched: is he suspected or defended?</summary>
public sealed class TargetCoverView : View
{
    static readonly ButtonStyle word = Buttons.Quiet with { Radius = 99, Padding = new(26, 16), IconSize = 44, Text = Styles.Button with { Size = 36 } };

    public readonly Button target = new("مشکوک است") { Name = "Target", Icon = "icons/point", Style = Of(Palette.PomegranateLight) };
    public readonly Button cover = new("خودی است") { Name = "Cover", Icon = "icons/shield", Style = Of(Palette.TurquoiseLight) };

    public TargetCoverView() : base("Target and cover")
    {
        Transition = Transition.Pop;
        Children = [new Row { Spacing = 12, LeftToRight = false, Children = [target, cover] }];
    }

    static ButtonStyle Of(Colour colour) => word with { Fill = colour, Icon = Palette.Indigo, Text = word.Text with { Colour = Palette.Indigo } };

    public void ShowAt(SeatView seat)
    {
        HideNow();
        IndexInParent = int.MaxValue;
        var room = Math.Max(0, (Canvas!.Room.X - Measure(Canvas.Room).X) / 2 - 20);
        Offset = seat.Offset + new Vector2(0, -30);
        Offset = Offset with { X = Math.Clamp(Offset.X, -room, room) };
        Show();
    }
}
