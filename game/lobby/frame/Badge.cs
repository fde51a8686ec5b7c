using System.Numerics;

namespace Tarnwick.Lobby;

/// <summary>A count at a widget's upper edge; hidden at 0.</summary>
public sealed class Badge : Panel
{
    readonly Label count = new() { Style = new(28, 700, Palette.Cream) };

    public Badge(Anchor anchor, Vector2 offset)
    {
        Anchor = anchor;
        Offset = offset;
        Active = false;
        TouchPasses = true;
        Children = [count];
        Style = new() { Fill = Palette.Pomegranate, Radius = 99, Padding = new(14, 0) };
    }

    public int Count
    {
        set
        {
            Active = value > 0;
            count.Text = $"{value}";
        }
    }
}
