namespace Tarnwick.Match.Client;

/// <summary>What can be done about another player when the match is over.</summary>
/// <param name="asker">On whose behalf the backend is asked.</param>
/// <param name="where">On which page he was found, for whoever counts it.</param>
public sealed class PlayerOptions(string uniqId, string displayName, Component asker, string where = PlayerOptions.AfterMatch)
{
    public const string AfterMatch = "PostGame";

    /// <summary>Offers them beside itself.</summary>
    public Button Button()
    {
        var button = new Button("نمایه و گزارش") { Name = $"Options {uniqId}", Style = Buttons.Bare, Icon = "icons/more" };
        button.Pressed = () => Offer(button);
        return button;
    }

    /// <param name="place">Beside which the list opens.</param>
    public void Offer(Widget place) => Popups.Offer(place, "InGame", "PostGamePlayerOptions", displayName, ShowProfile, Report).Detach(asker);

    void ShowProfile()
    {
        EventTracerExtensions.AddEvent($"Tap Profile btn in {where}");
        OtherPlayer.ShowProfile(uniqId).Detach(asker);
    }

    void Report() => OtherPlayer.OfferReport(uniqId, 20, "Match_Result").Detach(asker);
}
