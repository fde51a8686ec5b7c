
namespace Tarnwick.Match.Client;

/// <summary>Tells who moderates the match and whether he is there, and opens the way out to those who are no longer needed.</summary>
public sealed class MasterWorkerWatchMenHud(WatchMenView view) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    public readonly Signal onBackToLobby = new();

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        view.buttonWatchManShow.Pressed = () =>
        {
            if (view.IsVisible) view.Hide();
            else view.Show();
        };
        view.backToLobbyButton.Pressed = onBackToLobby.Raise;
        MasterBroadcast.SubscripBroadcast(this, (PlayersChangedEvent told) =>
            view.Tell(told.PlayerGroups.GetValueOrDefault(PlayerTypeEnum.WatchMan) ?? []));
        MasterBroadcast.SubscripBroadcast(this, (PlayerAddedEvent told) =>
        {
            if (told.PlayerType == PlayerTypeEnum.WatchMan && told.Player.UniqId == OwnerId) ShowLeaveGameHud();
        });
        MasterBroadcast.SubscripBroadcast(this, (Tarnwick.Match.Systems.PlayerDeadEvent dead) =>
        {
            if (dead.ControllerID == OwnerId) ShowLeaveGameHud();
        });
        return Task.CompletedTask;
    }

    public void ShowLeaveGameHud() => view.backToLobbyButton.Active = true;
}
