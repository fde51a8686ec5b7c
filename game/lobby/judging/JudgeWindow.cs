namespace Tarnwick.Lobby;

/// <summary>The window in which players judge reports, and see the results of their own and of those against them.</summary>
public sealed class JudgeWindow : LobbyWindow
{
    public JudgeWindow() : this(new Button { Name = "Judging information", Style = Buttons.Round, Icon = "icons/info" }) { }

    JudgeWindow(Button information) : base("ReportPool", "داوری", information)
    {
        (buttonInformation, Attendant) = (information, Attendants.Inspector);
        Pages = [Review, History, Received];
    }

    public Button buttonInformation { get; }
    public ReviewPage Review { get; } = new();
    public ReportPage History { get; } = new("Judged reports", "گزارش‌هایم");
    public ReportPage Received { get; } = new("Own cases", "پرونده‌ام");
}

/// <summary>A page that is empty until its data are loaded: a column of widgets, with buttons below.</summary>
public class ReportPage : LobbyPage
{
    public ReportPage(string name, string text) : base(name, text)
    {
        List = new() { Anchor = Anchor.Fill, Children = [Things.InReach()] };
        Foot.Active = false;
        Add(List);
        Add(Nothing);
    }

    public Column Things { get; } = new() { Padding = new(36, 28), Spacing = 20, Active = false };
    public ScrollView List { get; }
    public Note Nothing { get; } = new();

    /// <summary>A row of numbers with their labels.</summary>
    internal static Row Numbers(params (string What, Label Value)[] all) => new()
    {
        Spacing = 12, Across = Across.Stretch,
        Children = [.. all.Select(static one => new Column
        {
            Grow = 1, Style = Panels.Well, Across = Across.Centre, Children = [one.Value, new Label(one.What) { Style = Styles.Small, Side = TextSide.Centre }],
        })],
    };

    internal static Label Number() => new("0") { Style = Styles.Heading };
}
