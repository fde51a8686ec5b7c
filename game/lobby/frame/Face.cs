namespace Tarnwick.Lobby;

/// <summary>A face in a round frame.</summary>
public sealed class Face : Panel
{
    readonly Portrait portrait = new();
    readonly PanelStyle frame;

    public Face(float size, Colour ring)
    {
        (Size, Clips, Style) = (new(size), true, frame = new() { Fill = new(Palette.TurquoiseDeep, Palette.Indigo), Border = new(ring, 4), Radius = size / 2 });
        (portrait.Anchor, portrait.Size, portrait.Offset) = (Anchor.TopCentre, new(size * 1.35f, size * 1.62f), new(0, size * -.3f));
        Add(portrait);
    }

    public WorkerCustomization Figure => portrait.Figure;
    public Likeness Player { set => Figure.Resemble(value).Detach(this); }

    public Colour Ring { set => Style = frame with { Border = new(value, 5) }; }

    public Action Touched { set => Add(new Button { Name = "Face", Style = Buttons.Bare, Anchor = Anchor.Fill, Pressed = value }); }
}
