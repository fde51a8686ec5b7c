namespace Tarnwick.Match.Client;

/// <summary>Opens below a player's place in the result and tells what that is made of.</summary>
public abstract class ResultDetail : Column
{
    protected ResultDetail()
    {
        (Style, Padding, Spacing, Active) = (Panels.Well, new(24, 12), 8, false);
        Children = [Lines];
    }

    protected Column Lines { get; } = new();

    public bool IsEmpty => Children is [_] && Lines.Children is [];

    /// <summary>In the list of others, what can be done about this player.</summary>
    public Widget? Foot { init { if (value is not null) Add(value); } }
}
