namespace Tarnwick.Lobby;

/// <summary>Somebody who looks over a counter at the foot of the room, and what lies on it.</summary>
public sealed class Counter : Column
{
    const float Height = 600;

    readonly Portrait portrait = new() { Anchor = Anchor.Fill };

    public Counter(params Widget[] things)
    {
        (Anchor, MaxSize, Inset) = (Anchor.AcrossBottom, LobbyLooks.Readable, new(36, 32));
        Children =
        [
            // A little lower than its place, so that the counter hides where the figure ends.
            new Panel
            {
                Size = new(0, Height),
                Children =
                [
                    new Panel { Anchor = Anchor.BottomCentre, Size = new(Height * .867f, Height * 1.04f), Offset = new(0, 10), Children = [portrait] },
                ],
            },
            new Column { Style = Panels.Card, Spacing = 24, Children = things },
        ];
    }

    public WorkerCustomization Figure => portrait.Figure;
    public OutfitCustom Person { set => Figure.Become(value); }

    /// <summary>Told when the figure is touched.</summary>
    public Action Touched { set => portrait.Add(new Button { Name = "Figure", Style = Buttons.Bare, Anchor = Anchor.Fill, Pressed = value }); }
}
