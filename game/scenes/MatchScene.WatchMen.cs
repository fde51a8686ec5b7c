
namespace Tarnwick.Scenes;

// Who moderates the match, and the way out of it.
public sealed partial class MatchScene
{
    static readonly ButtonStyle corner = Buttons.Bare with { Padding = new(10, 0), IconSize = 60 };

    readonly Button watchMenButton = new() { Name = "Moderators", Style = corner, Spacing = 8, Active = false };
    readonly Button leaveButton = new() { Name = "Leave", Style = corner, Icon = "icons/leave", Active = false };

    View WatchMen()
    {
        Column list;
        var view = new View("Moderators")
        {
            Anchor = Anchor.TopLeft, Inset = new(24, 140, 24, 0), Size = new(620, 0), Style = Panels.Card,
            Children =
            [
                new Column
                {
                    Anchor = Anchor.AcrossTop, Spacing = 20,
                    Children = [new Label("ناظر بازی") { Style = Styles.Caption }, list = new Column { Spacing = 16 }],
                },
            ],
        };
        var hud = new MasterWorkerWatchMenHud
        {
            watchMenView = view, parent = list, buttonWatchManShow = watchMenButton, backToLobbyButton = leaveButton,
        };
        hud.onBackToLobby.Add(() => GoToLobby(hud));
        huds.Add(hud);
        return view;
    }

    static void GoToLobby(Component from) => GoTo(LobbyScene.Name, from);

    static void GoTo(string scene, Component from)
    {
        MasterWorkerStaticsInitiator.UnInit();
        GameProcess.Current.Scenes.Load(scene).Detach(from);
    }
}
