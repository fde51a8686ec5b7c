namespace Tarnwick.Lobby;

/// <summary>A face in a round frame.</summary>
public sealed class Face : Panel
{
    static readonly PanelStyle frame = new() { Fill = new(Palette.TurquoiseDeep, Palette.Indigo), Radius = 999 };

    readonly Portrait portrait = new() { Anchor = Anchor.TopCentre };

    public Face(float width, Colour ring)
    {
        Clips = true;
        Style = frame with { Border = new(ring, 4) };
        Width = width;
        Add(portrait);
    }

    public float Width
    {
        set
        {
            Size = new(value);
            portrait.Size = new(value * 1.35f, value * 1.62f);
            portrait.Offset = new(0, value * -.3f);
        }
    }

    public WorkerCustomization Figure => portrait.Figure;
    public Likeness Player { set => Figure.Resemble(value).Detach(this); }

    public Colour Ring { set => Style = frame with { Border = new(value, 5) }; }

    public Action Touched { set => Add(new Button { Name = "Face", Style = Buttons.Bare, Anchor = Anchor.Fill, Pressed = value }); }
}
