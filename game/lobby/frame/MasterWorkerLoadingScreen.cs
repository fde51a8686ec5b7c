namespace Tarnwick.Lobby;

/// <summary>Covers the loading of scenes that ask for it. It also keeps the phone awake: at a table one listens more than one touches.</summary>
public sealed class MasterWorkerLoadingScreen : MasterWorkerAsync
{
    public View view { get; } = new("Loading") { Anchor = Anchor.Fill, Style = LobbyLooks.Wall };

    public override Task ActiveMasterWorker()
    {
        var note = new Note();
        note.Loading();
        view.Add(note);
        Object.Add(new Canvas("Loading") { Order = 30, KeepSafe = true, Children = [view] });
        MasterBroadcast.SubscripBroadcast(this, (SceneLoadingEvent loading) =>
        {
            if (loading.LoadingScreen) Show();
        });
        MasterBroadcast.SubscripBroadcast(this, async (SceneLoadedEvent loaded) =>
        {
            if (!loaded.LoadingScreen) return;
            // The new scene settles behind it.
            await Wait.Seconds(2);
            Hide();
        });
        Process.The<Device>().StaysAwake = true;
        return Task.CompletedTask;
    }

    public void Show() => view.Show();
    public void Hide() => view.Hide();
}
