using Tarnwick.Match.Client;

namespace Tarnwick.Lobby;

/// <summary>The player's earlier matches, and the result page of each.</summary>
public sealed class HistoryWindow : LobbyWindow
{
    public HistoryWindow() : base("History", "بازی‌های من")
    {
        (Attendant, Body.MaxSize) = (Attendants.Storyteller, LobbyLooks.Spread);
        Body.Add(new ScrollView
        {
            Anchor = Anchor.Fill, Children = [new Column { Padding = new(36, 28), Spacing = 16, Children = [Rows, buttonMore] }.InReach()],
        });
        Details.buttonAgain.Active = false;
        Details.buttonBack.Pressed = Details.Hide;
        Details.buttonBack.Grow = 1;
        Details.ClosedBy = Details.buttonBack;
        Add(Details);
        Add(Scores);
    }

    public Lanes Rows { get; } = new() { Spacing = 16 };
    public Button buttonMore { get; } = new("قدیمی‌ترها") { Name = "More", Style = Buttons.Quiet, Active = false };
    public GameOverView Details { get; } = new(new Panel());
    public UiContentScoreTutorial Scores { get; } = new();
}
