namespace Tarnwick.Match.Client;

/// <summary>What can be done about another player when the match is over.</summary>
/// <param name="asker">On whose behalf the backend is asked.</param>
public sealed class PlayerOptions(string uniqId, string displayName, Component asker)
{
    /// <summary>Offers them beside itself.</summary>
    public Button Button()
    {
        var button = new Button("نمایه و گزارش") { Name = $"Options {uniqId}", Style = Buttons.Bare, Icon = "icons/menu" };
        button.Pressed = () => Offer(button);
        return button;
    }

    /// <param name="place">Beside which the list opens.</param>
    public void Offer(Widget place) => Popups.Offer(place, "InGame", "PostGamePlayerOptions", displayName, ShowProfile, Report).Detach(asker);

    void ShowProfile()
    {
        EventTracerExtensions.AddEvent("Tap Profile btn in PostGame");
        OtherPlayer.ShowProfile(uniqId).Detach(asker);
    }

    void Report() => OtherPlayer.OfferReport(uniqId, 20, "Match_Result").Detach(asker);
}
