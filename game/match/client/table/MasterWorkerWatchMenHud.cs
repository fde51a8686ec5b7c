namespace Tarnwick.Match.Client;

/// <summary>Shows the match's moderators, and whether they are connected.</summary>
public sealed class MasterWorkerWatchMenHud(WatchMenView view) : MasterWorkerAsync
{
    public override Task ActiveMasterWorker()
    {
        view.buttonWatchManShow.Pressed = () =>
        {
            if (view.IsVisible) view.Hide();
            else view.Show();
        };
        MasterBroadcast.SubscripBroadcast(this, (PlayersChangedEvent told) =>
            view.ShowWatchMen(told.PlayerGroups.GetValueOrDefault(PlayerTypeEnum.WatchMan) ?? []));
        return Task.CompletedTask;
    }
}
