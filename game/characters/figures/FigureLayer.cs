namespace Tarnwick.Characters;

/// <summary>A layer of a figure, such as the hair behind its head: a picture in a colour.</summary>
public sealed class FigureLayer(bool isSkin)
{
    internal Signal Changed { get; } = new();

    /// <summary>Whether the layer takes the colour of the face instead of its own.</summary>
    public bool IsSkin => isSkin;

    public VellResourcesImage? Sprite { get; private set; }
    public Colour Color { get; private set; } = Colour.White;

    public void Show(VellResourcesImage? sprite, Colour? color = null)
    {
        (Sprite, Color) = (sprite, color ?? Color);
        Changed.Raise();
    }
}
