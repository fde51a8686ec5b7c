namespace Tarnwick.Lobby;

/// <summary>A page of a window, with its button in the window's head.</summary>
public class LobbyPage : View
{
    readonly Badge waiting = new(Anchor.Centre, default);

    public LobbyPage(string name, string text, params Widget[] things) : base(name)
    {
        (Anchor, Transition, Children) = (Anchor.Fill, new(0), things);
        Way = new(text) { Name = name, Grow = 1, Style = LobbyLooks.Page };
        Way.Add(waiting);
        Below.Add(Foot);
    }

    public Button Way { get; }

    /// <summary>The page's own buttons, at the foot of the window.</summary>
    public Column Foot { get; } = new() { Spacing = 20 };

    /// <summary>Shown below the page's button while the page is open.</summary>
    internal Column Below { get; } = new() { Active = false };

    /// <summary>The number on the page's badge.</summary>
    public int Waiting { set => waiting.Count = value; }

    /// <summary>Things below each other, of which there may be more than the page is high. Where they are few, they stand at its foot, near the thumb.</summary>
    public static ScrollView Scrolled(params Widget[] things) => Scrolled(Along.End, things);

    /// <param name="where">Things that change their height under the finger stand at the start.</param>
    public static ScrollView Scrolled(Along where, params Widget[] things) => new()
    {
        Anchor = Anchor.Fill, Children = [new Column { Padding = new(36, 28), Spacing = 24, Along = where, Children = things }],
    };

    /// <summary>Cards that stand each for itself, and beside each other where there is room.</summary>
    public static ScrollView Spread(params Widget[] cards) => Scrolled(new Lanes { Spacing = 24, Children = cards });

    internal bool IsChosen { set => (Way.Style, Below.Active) = (value ? LobbyLooks.ChosenPage : LobbyLooks.Page, value); }
}
