using System.Numerics;

namespace Tarnwick.Lobby;

/// <summary>A figure behind a counter, with a page on it.</summary>
public sealed class Counter : Column
{
    const float Height = 600, HeightBeside = 1020;

    /// <summary>Smallest width at which the page stands beside the figure.</summary>
    const float LeastWidthBeside = 1700;

    readonly Portrait portrait = new() { Anchor = Anchor.Fill };

    public Counter(params Widget[] things)
    {
        (Anchor, Inset) = (Anchor.AcrossBottom, new(36, 32));
        var person = new Panel { Anchor = Anchor.BottomCentre, Children = [portrait] };
        var place = new Panel { Children = [person] };
        var counter = new Column { Style = Panels.Card, Spacing = 24, Children = things };
        Children = [place, counter];
        this.Shaped((_, isWide) =>
        {
            var isBeside = isWide && Canvas!.Room.X - Taken > LeastWidthBeside;
            var height = isBeside ? HeightBeside : Height;
            Upright = !isBeside;
            LeftToRight = isBeside;
            Across = isBeside ? Across.End : Across.Stretch;
            MaxSize = LobbyLooks.Readable with { X = isBeside ? 1900 : LobbyLooks.Readable.X };
            (person.Size, place.Size) = (new Vector2(.867f, 1.04f) * height, new(isBeside ? .867f * height : 0, height));
            // Slightly lowered, so that the counter or the page hides the figure's lower end.
            (person.Offset, counter.Grow) = (new(0, isBeside ? 42 : 10), isBeside ? 1 : 0);
        });
    }

    /// <summary>Width that other widgets need in a wide window.</summary>
    public float Taken { get; init; }

    public WorkerCustomization Figure => portrait.Figure;
    public OutfitCustom Person { set => Figure.Become(value); }

    /// <summary>Called when the figure is touched.</summary>
    public Action Touched { set => portrait.Add(new Button { Name = "Figure", Style = Buttons.Bare, Anchor = Anchor.Fill, Pressed = value }); }
}
