namespace Tarnwick.Scenes;

// The player's account and how he signs in.
public sealed partial class LobbyScene
{
    void BindAccount()
    {
        var window = new AccountWindow();
        var account = new MasterWorkerCompleteProfile(window) { Links = [new MasterWorkerLinkCompleteProfile()] };
        account.onAccountRecovered.Add(_ => GameProcess.Current.Scenes.Load(RestarterScene.Name).Detach(account));
        huds.Add(account);
        Open(window, () => account.Ask(AuthenticationTabs.AuthSelect).Detach(account));
    }
}
