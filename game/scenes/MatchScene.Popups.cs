using Tarnwick.Lobby;

namespace Tarnwick.Scenes;

// What is told to the player in so many words, and what he is asked.
public sealed partial class MatchScene
{
    readonly MasterWorkerPopup popups = new() { Links = [new MasterWorkerLinkPopup()] };
    readonly MasterWorkerNetworkPopup networkPopups = new() { Links = [new MasterWorkerLinkNetworkPopup()] };
    readonly MasterWorkerLinkPopupNetwork popupNetwork = new();

    void BindPopups()
    {
        popups.onCreateCustomPopupEvent.Add(popupNetwork.CreateCustomPopupCallback);
        popups.onCreateCustomPopupForPlayerEvent.Add(popupNetwork.CreateCustomPopupForPlayerCallback);
        networkPopups.eventAddPopupRequest.Add(popupNetwork.OnPopUpRequestCallback);
    }

    Canvas Popups()
    {
        PopupGroup[] groups =
        [
            PopupWindows.Narration(PopupGroupName.RulingMessageCitizen, "ui/emblem-city", Palette.TurquoiseLight),
            PopupWindows.Narration(PopupGroupName.RulingMessageMafia, "ui/emblem-mafia", Palette.PomegranateLight),
            PopupWindows.Narration(PopupGroupName.RulingMessageGlobal, "ui/emblem", Palette.SaffronLight),
            PopupWindows.Narration(PopupGroupName.RoleNarration, "ui/emblem", Palette.SaffronLight),
            .. PopupWindows.Usual(), LimitPopups.Access(),
        ];
        var narrator = new MasterWorkerCoreGamePopupHud();
        // Whatever the narrator had to say, the end of the match says more.
        gameOver.onGameOverEvent.Add(_ => narrator.Off().Detach(narrator));
        var disconnect = new MasterWorkerDisconnect();
        // Who comes back sits down anew, and is told everything that he has missed.
        disconnect.OnReconnectToMainServerEvent.Add(() => GoTo(Name, disconnect));
        disconnect.OnLeaveGameEvent.Add(() => GoToLobby(disconnect));
        huds.AddRange([new MasterWorkerPopupHud { groups = groups }, narrator, new MasterWorkerNetworkPopupHud(), disconnect, new MasterWorkerPermissionManager(), new MasterWorkerSyncData()]);
        // What he has been told is kept with his account.
        if (VellApi.UniqueId.Length > 0)
            huds.Add(new MasterWorkerSimpleTutorial
            {
                simpleTutorials = DataFile.Read<SimpleTutorialData[]>("tutorials/Match") ?? [], Links = [new MasterWorkerLinkSimpleTutorialInGame()],
            });
        return PopupWindows.Show(groups);
    }
}
