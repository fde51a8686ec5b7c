using System.Numerics;
using Tarnwick.Look;

namespace Tarnwick.Match.Client;

/// <summary>What is written around one player's figure at the table: his name and number, and what happens to him.</summary>
public sealed class SeatView : Panel
{
    readonly SceneObject figure;
    readonly Row plate;
    readonly Row marks = new() { Anchor = Anchor.TopCentre, Offset = new(0, -34), Spacing = 8 };
    readonly Panel voteMark, awayMark;
    readonly Label votes = new() { Style = Styles.Caption with { Colour = Palette.Indigo } };

    public SeatView(Player player, int number, bool isMine) : base($"Seat {number}")
    {
        Player = player;
        figure = player.Entity.TargetObject;
        Size = new(270, 250);
        plate = new()
        {
            Anchor = Anchor.BottomCentre, Style = isMine ? Panels.NamePlate with { Fill = Palette.SaffronDeep } : Panels.NamePlate, Spacing = 10, MaxSize = new(270, float.PositiveInfinity),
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
        Children = [plate, marks];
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
            if (figure.Child("Light") is Sprite light) light.Animate("Light", light.Tint, Colour.White.Fade(value ? 1 : 0), .2, tint => light.Tint = tint);
            foreach (var grown in new[] { this, figure.Child("Model/Character") }) grown?.ScaleTo(value ? 1.12f : 1, .2);
            if (value) IndexInParent = int.MaxValue;
        }
    }

    public bool IsDead
    {
        get;
        set
        {
            field = value;
            plate.Opacity = value ? .6f : 1;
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

    static Row Mark(Colour colour, params Widget[] what) => new()
    {
        Style = new() { Fill = colour, Radius = 99, Padding = new(14, 4) }, Spacing = 6, Active = false, Children = what,
    };
}
