namespace Tarnwick.Scenes;

// Messages and questions for the player.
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

    Canvas Popups(MasterWorkerPlayersHud seats)
    {
        PopupGroup[] groups =
        [
            PopupWindows.Narration(PopupGroupName.RulingMessageCitizen, "ui/emblem-city", Palette.TurquoiseLight, hidesHead: true),
            PopupWindows.Narration(PopupGroupName.RulingMessageMafia, "ui/emblem-mafia", Palette.PomegranateLight, hidesHead: true),
            PopupWindows.Narration(PopupGroupName.RulingMessageGlobal, "ui/emblem", Palette.SaffronLight, hidesHead: true),
            PopupWindows.Narration(PopupGroupName.RoleNarration, "ui/emblem", Palette.SaffronLight, hidesHead: true),
            .. PopupWindows.Usual(), LimitPopups.Access(),
        ];
        var (windows, narrator) = (new MasterWorkerPopupHud { groups = groups }, new MasterWorkerCoreGamePopupHud());
        // His text could cover what the touch opens at the seat.
        seats.onEntityTouch.Add(_ => windows.EndTalk());
        // At the end of the match the narrator's waiting texts are dropped.
        gameOver.onGameOverEvent.Add(_ => narrator.Off().Detach(narrator));
        var disconnect = new MasterWorkerDisconnect { Silence = static () => Connection.SilenceTexts, ClosedWay = static () => Connection.ClosedWayTexts };
        // After a lost connection the scene is loaded again, and the server sends everything that was missed.
        disconnect.OnReconnectToMainServerEvent.Add(() => GoTo(Name, disconnect));
        disconnect.OnLeaveGameEvent.Add(() => GoToLobby(disconnect));
        huds.AddRange(
        [
            windows, narrator, new MasterWorkerNetworkPopupHud(), disconnect, new MasterWorkerPermissionManager(),
            new MasterWorkerSyncData(),
        ]);
        // Which hints a player has seen is stored with his account.
        if (VellApi.UniqueId.Length > 0)
            huds.Add(new MasterWorkerSimpleTutorial
            {
                simpleTutorials = DataFile.Read<SimpleTutorialData[]>("tutorials/Match") ?? [], Links = [new MasterWorkerLinkSimpleTutorialInGame()],
            });
        return PopupWindows.Show(groups);
    }
}
