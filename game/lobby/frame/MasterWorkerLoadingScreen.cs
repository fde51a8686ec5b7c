namespace Tarnwick.Lobby;

/// <summary>Covers the screen while a scene loads, if that scene asks for it. Also keeps the phone awake, because players mostly listen.</summary>
public sealed class MasterWorkerLoadingScreen : MasterWorkerAsync
{
    public View view { get; } = new("Loading") { Anchor = Anchor.Fill, Style = LobbyLooks.ScreenBackground };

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
            // Covers the first moments of the new scene.
            await Wait.Seconds(2);
            Hide();
        });
        Process.The<Device>().StaysAwake = true;
        return Task.CompletedTask;
    }

    public void Show() => view.Show();
    public void Hide() => view.Hide();
}
