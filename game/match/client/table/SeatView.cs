using System.Numerics;
using Tarnwick.Look;

namespace Tarnwick.Match.Client;

/// <summary>One player at the table: his figure, his name and number, and what happens to him.</summary>
public sealed class SeatView : Panel
{
    static readonly Vector2 figureSize = new(176);

    readonly Panel halo, figure;
    readonly Row plate;
    readonly Row marks = new() { Anchor = Anchor.TopCentre, Offset = new(0, -34), Spacing = 8 };
    readonly Panel voteMark, awayMark;
    readonly Label votes = new() { Style = Styles.Caption with { Colour = Palette.Indigo } };
    readonly Image dead = new("icons/skull") { Size = new(84), Tint = Palette.CreamMuted, Active = false };

    public SeatView(Player player, int number, bool isMine) : base($"Seat {number}")
    {
        Player = player;
        Size = new(300, 250);
        halo = new("Halo") { Anchor = Anchor.TopCentre, Size = figureSize + new Vector2(28), Offset = new(0, -14), Opacity = 0, Style = Halo(Palette.Saffron) };
        figure = new("Figure") { Anchor = Anchor.TopCentre, Size = figureSize, Style = Face(number), Children = [new Label(Initial(player.DisplayName)) { Style = new(76, 900, Palette.Cream), AsWritten = true }, dead] };
        plate = new()
        {
            Anchor = Anchor.BottomCentre, Style = isMine ? Panels.NamePlate with { Fill = Palette.SaffronDeep } : Panels.NamePlate, Spacing = 10, MaxSize = new(300, float.PositiveInfinity),
            Children =
            [
                new Label($"{number}") { Style = Styles.NamePlate with { Colour = isMine ? Palette.Cream : Palette.SaffronLight } },
                new Label(player.DisplayName) { Style = Styles.NamePlate, AsWritten = true, MaxLines = 1, Grow = 1 },
            ],
        };
        voteMark = Mark(Palette.PomegranateLight, new Image("icons/vote") { Size = new(40), Tint = Palette.Indigo }, votes);
        awayMark = Mark(Palette.CreamMuted, new Image("icons/wifi-off") { Size = new(40), Tint = Palette.Indigo });
        marks.Add(voteMark);
        marks.Add(awayMark);
        Children = [halo, figure, plate, marks];
    }

    public Player Player { get; }

    /// <summary>He has the floor, or is voted on.</summary>
    public bool IsInFocus
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            halo.FadeTo(value ? 1 : 0, .2);
            this.ScaleTo(value ? 1.16f : 1, .2);
            if (value) IndexInParent = int.MaxValue;
        }
    }

    public bool IsDead
    {
        get => dead.Active;
        set
        {
            dead.Active = value;
            Opacity = value ? .55f : 1;
        }
    }

    public bool IsAway { set => awayMark.Active = value; }

    public int Votes
    {
        set
        {
            voteMark.Active = value > 0;
            votes.Text = $"{value}";
        }
    }

    /// <summary>Puts something beside his marks, such as a request that can be tapped.</summary>
    public void Mark(Widget mark) => marks.Add(mark);

    static PanelStyle Halo(Colour colour) => new() { Fill = colour.Fade(.35f), Border = new(colour, 8), Radius = 999 };

    static PanelStyle Face(int number) => new() { Fill = new(Palette.SurfaceRaised, faces[number % faces.Length]), Border = new(Palette.Brass, 4), Radius = 999 };

    static readonly Colour[] faces = [Palette.TurquoiseDeep, Palette.PomegranateDeep, Palette.SaffronDeep, Palette.SurfaceRaised];

    static Row Mark(Colour colour, params Widget[] what) => new()
    {
        Style = new() { Fill = colour, Radius = 99, Padding = new(14, 4) }, Spacing = 6, Active = false, Children = what,
    };

    static string Initial(string name) => name.Length > 0 ? System.Globalization.StringInfo.GetNextTextElement(name) : "؟";
}
