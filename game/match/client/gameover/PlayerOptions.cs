using System.Numerics;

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
    public void Offer(Widget place)
    {
        var at = place.Canvas?.ToScreen(place.OnCanvas.Centre) ?? Vector2.Zero;
        MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "InGame", "PostGamePlayerOptions", PopupGroupName.ListBox, BackgroundButton: true, [() => ShowProfile().Detach(asker), Report], [displayName],
            CustomDynamicData: [new("Position-x", at.X), new("Position-y", at.Y)])).Detach(asker);
    }

    async Task ShowProfile()
    {
        EventTracerExtensions.AddEvent("Tap Profile btn in PostGame");
        if (await VellApi.GetOtherProfile(uniqId) is { Success: true, ProfileInfo: { } profile }) await MasterJobManager.DoJob(new MasterJobShowOtherProfileHistory(profile));
    }

    void Report() => MasterJobManager.DoJob(new MasterJobAddPopupMaster("Report", "DoYouWantReport", PopupGroupName.Message, BackgroundButton: false,
        [null, () => VellApi.AddPlayerReport("Player", uniqId, 20, "Match_Result").Detach(asker)])).Detach(asker);
}
