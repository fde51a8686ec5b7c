namespace Tarnwick.Match.Client;

/// <summary>A card at the foot of the screen with what the player can do now. It must not cover the names of the two nearest seats.</summary>
public abstract class OwnPanel : Column
{
    protected OwnPanel(string name) : base(name) => (Style, Padding, Spacing, Across) = (Panels.Card, new(40, 20), 8, Across.Stretch);
}
