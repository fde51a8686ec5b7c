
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
        var pause = new PausePanel { Offset = new(0, 110) };
        var watchMen = new WatchMenView(LobbyScene.PictureOfMedal) { Anchor = Anchor.TopLeft, Inset = new(24, 160, 24, 0) };
        var (phone, leave) = (new PlayerStatsPanel(), new LeaveButton());
        var status = new StatusBar(reportButton, watchMen.buttonWatchManShow, leave);
        var (turn, listener, query, vote, challenge, orders) =
            (new TurnPanel(), new ListenerPanel(), new StatusQueryPanel(), new VotePanel(), new ChallengeButton(), new RulingPanel());
        var (roles, rules, card, end, scores) = (new RolesView(), new AddonsView(), new UiContentCharacterCard(), new GameOverView(Talk()), new UiContentScoreTutorial());

        var seats = new MasterWorkerPlayersHud(table);
        var directions = new MasterWorkerDirectionHud(seats, table);
        var home = new MasterWorkerLeaveGameHud(leave);
        var character = new MasterWorkerCharacterHud(roles, rules, card);
        var over = new MasterWorkerGameOverHud(end, scores) { Links = [new MasterWorkerLinkGameOverHud()] };
        character.onStatusChanged.Add(seats.ShowRoles);
        home.onBackToLobby.Add(() => GoToLobby(home));
        over.onBackToLobby.Add(() => GoToLobby(over));
        over.onPlayAgain.Add(() =>
        {
            PublicData.Instance.dataHandler.Add(PublicDataKeys.PlaysAgain, true);
            GoToLobby(over);
        });
        listener.again.Pressed = () =>
        {
            PublicData.Instance.dataHandler.Add(PublicDataKeys.PlaysAgain, true);
            home.GoForGood();
        };
        huds.AddRange(
        [
            new MasterWorkerRamAllocator(),
            .. Figures(),
            new MasterWorkerDayNightCycleHud(room),
            seats,
            directions,
            new MasterWorkerTargetController(seats),
            new MasterWorkerCharacterCatcherHud(),
            new MasterWorkerLeaveControllerHud(seats),
            new MasterWorkerTimerHud(timer),
            new MasterWorkerPauseManager(pause),
            new MasterWorkerGameStatusHud(status, mood, room, table),
            new MasterWorkerAnnouncementHud(seats),
            new MasterWorkerPlayerStatsHud(phone),
            new MasterWorkerWatchMenHud(watchMen),
            home,
            new MasterWorkerRulingHud(orders),
            new MasterWorkerTurnManagerHud(turn, listener, seats, directions),
            new MasterWorkerSpeakingHud(turn),
            new MasterWorkerStatusQueryHud(query, seats),
            new MasterWorkerPlayerVoteHud(vote, seats),
            new MasterWorkerPlayerRequestHud(challenge, seats),
            character,
            new MasterWorkerScoreHud(),
            over,
            new MasterWorkerSoundHud(seats),
        ]);
        ShowScriptedEnd(end);
        var (abilities, powers, byDay, addons) = Holdings(seats, character);
        var (tonight, atHand, reactions, lids, choices) = Night(seats, table, orders, abilities);
        return
        [
            new Canvas("Room") { Order = -1, Children = [room] },
            new Camera(),
            new Canvas("Table") { Children = [lids, timer, pause, table] },
            new Canvas("Mood") { Order = 5, Children = [mood] },
            new Canvas("Hud")
            {
                Order = 10,
                KeepSafe = true,
                Children =
                [
                    new Panel("Foot") { Anchor = Anchor.AcrossBottom, Size = new(0, Rise), Style = Panels.Bar },
                    new Column("Head")
                    {
                        Anchor = Anchor.AcrossTop, MaxSize = new(1400, float.PositiveInfinity), Spacing = 16, Across = Across.Stretch,
                        Children = [status, new Row { Inset = new(24, 0), Along = Along.End, Children = [.. addons, phone] }],
                    },
                    watchMen,
                    new Row("Own")
                    {
                        Anchor = Anchor.AcrossBottom, Inset = new(20, 0, 36, 10), MaxSize = new(1024, float.PositiveInfinity),
                        Spacing = 16, Across = Across.End,
                        Children =
                        [
                            new Column
                            {
                                Grow = 1, Inset = new(0, 0, 0, 20), Spacing = 16,
                                Children = [orders, turn, listener, query, vote, .. tonight, .. powers, new Row { Spacing = 16, Along = Along.End, Children = [challenge, .. byDay, .. atHand] }],
                            },
                            // Beside the table, not under it: the speaker needs them too, and there is little room above.
                            new Column { Across = Across.Centre, Spacing = 8, Children = [reactions, OwnMicrophone(seats)] },
                            card,
                        ],
                    },
                ],
            },
            new Canvas("Roles") { Order = 12, KeepSafe = true, Children = [roles, rules] },
            choices,
            new Canvas("Report") { Order = 13, KeepSafe = true, Children = [Report(seats)] },
            new Canvas("End") { Order = 15, KeepSafe = true, Least = new(1080, 1920), Children = [end, scores, Profile()] },
            Steps(),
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
