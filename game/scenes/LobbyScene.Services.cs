namespace Tarnwick.Scenes;

// What works behind the screens, and what guides a new player through them.
public sealed partial class LobbyScene
{
    void BindServices()
    {
        huds.AddRange(
        [
            new MasterWorkerInternetController(),
            new MasterWorkerIpController(),
        ]);
    }
}
