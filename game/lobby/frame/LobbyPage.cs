namespace Tarnwick.Lobby;

/// <summary>A page of a window, opened by a button at its top.</summary>
public class LobbyPage : View
{
    readonly Badge waiting = new(Anchor.Centre, default);

    public LobbyPage(string name, string text, params Widget[] things) : base(name)
    {
        Anchor = Anchor.Fill;
        Transition = new(0);
        Children = things;
        Opener = new(text) { Name = name, Grow = 1, Style = LobbyLooks.Page };
        Opener.Add(waiting);
        Below.Add(Foot);
    }

    public Button Opener { get; }

    /// <summary>The page's own buttons, at the bottom of the window.</summary>
    public Column Foot { get; } = new() { Spacing = 20 };

    /// <summary>Shown below the page's button while the page is open.</summary>
    internal Column Below { get; } = new() { Active = false };

    /// <summary>The number on the page's badge.</summary>
    public int Waiting { set => waiting.Count = value; }

    /// <summary>A scrolling column. Few widgets stand within easy reach.</summary>
    public static ScrollView Scrolled(params Widget[] things) => new() { Anchor = Anchor.Fill, Children = [Listed(things).InReach()] };

    /// <summary>A scrolling column for widgets that change their height when touched.</summary>
    public static ScrollView FromTop(params Widget[] things) => new() { Anchor = Anchor.Fill, Children = [Listed(things)] };

    static Column Listed(Widget[] things) => new() { Padding = new(36, 28), Spacing = 24, Children = things };

    /// <summary>A scrolling page of independent cards, side by side if there is room.</summary>
    public static ScrollView Spread(params Widget[] cards) => Scrolled(new Lanes { Spacing = 24, Children = cards });

    internal bool IsChosen { set => (Opener.Style, Below.Active) = (value ? LobbyLooks.ChosenPage : LobbyLooks.Page, value); }
}
