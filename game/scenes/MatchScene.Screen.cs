
namespace Tarnwick.Scenes;

/// <summary>What a player sees of the match: the room, everybody around the table, the countdown in its middle, and at the foot what he can do now.</summary>
public sealed partial class MatchScene
{
    /// <summary>The room stands so much higher than in the lobby: the player's own buttons need its foot.</summary>
    const float Rise = 240;

    readonly List<MasterWorkerAsync> huds = [];

    /// <summary>Scripted guests and the match server have nobody to show anything to.</summary>
    static bool HasScreen => GameProcess.Current.Has<Screen>(out _);

    IEnumerable<SceneObject> Screens()
    {
        if (!HasScreen) return [];
        var room = new Room { Inset = new(0, -Rise, 0, Rise) };
        var table = new Panel("Seats");
        var mood = new Panel("Mood") { Anchor = Anchor.Fill, Opacity = 0, TouchPasses = true };
        var timer = new TimerPanel { Offset = new(0, 150) };
        var watchMen = new WatchMenView { Anchor = Anchor.TopLeft, Inset = new(24, 140, 24, 0) };
        var status = new StatusBar(watchMen.buttonWatchManShow, watchMen.backToLobbyButton) { Anchor = Anchor.AcrossTop };
        var (turn, query, vote, challenge) = (new TurnPanel(), new StatusQueryPanel(), new VotePanel(), new ChallengeButton());
        var (roles, card, end) = (new RolesView(), new UiContentCharacterCard(), new GameOverView());

        var seats = new MasterWorkerPlayersHud(table);
        var moderators = new MasterWorkerWatchMenHud(watchMen);
        var character = new MasterWorkerCharacterHud(roles, card);
        var over = new MasterWorkerGameOverHud(end);
        character.onStatusChanged.Add(seats.ShowRoles);
        moderators.onBackToLobby.Add(() => GoToLobby(moderators));
        over.onBackToLobby.Add(() => GoToLobby(over));
        huds.AddRange(
        [
            .. Figures(),
            new MasterWorkerDayNightCycleHud(room),
            seats,
            new MasterWorkerDirectionHud(seats, table),
            new MasterWorkerTargetController(seats),
            new MasterWorkerCharacterCatcherHud(),
            new MasterWorkerTimerHud(timer),
            new MasterWorkerGameStatusHud(status, mood, room, table),
            moderators,
            new MasterWorkerTurnManagerHud(turn),
            new MasterWorkerSpeakingHud(turn),
            new MasterWorkerStatusQueryHud(query, seats),
            new MasterWorkerPlayerVoteHud(vote, seats),
            new MasterWorkerPlayerRequestHud(challenge, seats),
            character,
            over,
            new MasterWorkerSoundHud(seats),
        ]);
        return
        [
            new Canvas("Room") { Order = -1, Children = [room] },
            new Camera(),
            new Canvas("Table") { Children = [table, timer] },
            new Canvas("Mood") { Order = 5, Children = [mood] },
            new Canvas("Hud")
            {
                Order = 10,
                KeepSafe = true,
                Children =
                [
                    new Panel("Foot") { Anchor = Anchor.AcrossBottom, Size = new(0, Rise), Style = Panels.Bar },
                    status,
                    watchMen,
                    new Row("Own")
                    {
                        Anchor = Anchor.AcrossBottom, Inset = new(20, 0, 36, 10), MaxSize = new(1024, float.PositiveInfinity),
                        Spacing = 16, Across = Across.End,
                        Children =
                        [
                            new Column { Grow = 1, Inset = new(0, 0, 0, 20), Spacing = 16, Children = [turn, query, vote, challenge] },
                            card,
                        ],
                    },
                ],
            },
            new Canvas("Roles") { Order = 12, KeepSafe = true, Children = [roles] },
            new Canvas("End") { Order = 15, KeepSafe = true, Children = [end] },
            Popups(),
        ];
    }

    static void GoToLobby(Component from) => GoTo(LobbyScene.Name, from);

    static void GoTo(string scene, Component from)
    {
        MasterWorkerStaticsInitiator.UnInit();
        GameProcess.Current.Scenes.Load(scene).Detach(from);
    }
}
