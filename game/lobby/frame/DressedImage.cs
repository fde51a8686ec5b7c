using System.Numerics;

namespace Tarnwick.Lobby;

/// <summary>A figure that wears a piece of clothing, enlarged to show it.</summary>
public sealed class DressedImage : Panel
{
    /// <summary>For each part of the body: the enlargement, and the height on the figure where the picture begins.</summary>
    static readonly Dictionary<OutfitSlotType, (float Scale, float From)> near = new()
    {
        [OutfitSlotType.Head] = (1.5f, .1f), [OutfitSlotType.Hair] = (1.2f, 0), [OutfitSlotType.Eyebrows] = (2.4f, .28f), [OutfitSlotType.Eye] = (2.4f, .3f),
        [OutfitSlotType.Glass] = (2.2f, .27f), [OutfitSlotType.Ear] = (1.8f, .28f), [OutfitSlotType.Earrings] = (1.8f, .32f),
        [OutfitSlotType.Mouth] = (2.4f, .42f), [OutfitSlotType.Beard] = (1.8f, .33f), [OutfitSlotType.Mask] = (1.6f, .2f), [OutfitSlotType.Helmet] = (1.35f, 0),
    };

    readonly Portrait portrait = new();
    readonly OutfitSlotType? part;

    /// <param name="part">The part to show; null for the whole figure.</param>
    public DressedImage(float side, OutfitSlotType? part = null)
    {
        this.part = part;
        Clips = true;
        Resize(new(side));
        Add(portrait);
    }

    /// <summary>Gives the picture another size. A higher one shows more below the part.</summary>
    public void Resize(Vector2 size)
    {
        Size = size;
        ZoomTo(portrait, size.X, part);
        if (portrait.Size.Y < size.Y) ZoomTo(portrait, size.Y, null);
    }

    public WorkerCustomization Figure => portrait.Figure;

    /// <summary>Scales and moves a figure, or one of its layers, so that a clipped square of this size shows the part.</summary>
    public static void ZoomTo(Widget figure, float size, OutfitSlotType? part)
    {
        var (scale, from) = part is { } seen && near.TryGetValue(seen, out var found) ? found : (1, 0);
        var height = size * scale;
        figure.Anchor = Anchor.TopCentre;
        figure.Size = new(height / 1.2f, height);
        figure.Offset = new(0, -height * from);
    }
}
