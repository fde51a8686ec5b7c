namespace Tarnwick.Match.Client;

/// <summary>Actions on another player after the match.</summary>
/// <param name="asker">Owner of the requests to the backend.</param>
/// <param name="where">The page that shows him, for statistics.</param>
public sealed class PlayerOptions(string uniqId, string displayName, Component asker, string where = PlayerOptions.AfterMatch)
{
    public const string AfterMatch = "PostGame";

    /// <summary>A button that opens the list of options.</summary>
    public Button Button()
    {
        var button = new Button("نمایه و گزارش") { Name = $"Options {uniqId}", Style = Buttons.Bare, Icon = "icons/more" };
        button.Pressed = () => Offer(button);
        return button;
    }

    /// <param name="place">The list opens beside this widget.</param>
    public void Offer(Widget place) => Popups.Offer(place, "InGame", "PostGamePlayerOptions", displayName, ShowProfile, Report).Detach(asker);

    void ShowProfile()
    {
        EventTracerExtensions.AddEvent($"Tap Profile btn in {where}");
        OtherPlayer.ShowProfile(uniqId).Detach(asker);
    }

    void Report() => OtherPlayer.OfferReport(uniqId, (int)ReportId.گفتو_گو_نامناسب, "Match_Result").Detach(asker);
}
