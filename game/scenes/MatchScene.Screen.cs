namespace Tarnwick.Scenes;

/// <summary>The screen of a match: the room, the players around the table with the countdown in the middle, and at the foot what the player can do.</summary>
public sealed partial class MatchScene
{
    readonly List<MasterWorkerAsync> huds = [];

    /// <summary>False for scripted guests and the match server.</summary>
    static bool HasScreen => GameProcess.Current.Has<Screen>(out _);

    IEnumerable<SceneObject> Screens()
    {
        if (!HasScreen) return [];
        var (room, table, camera) = (new Room(), new Panel("Seats") { Anchor = Anchor.Fill }, new Camera());
        var mood = new Panel("Mood") { Anchor = Anchor.Fill, Opacity = 0, TouchPasses = true };
        var timer = new TimerPanel().Shaped(static (timer, _) =>
        {
            timer.Size = new(400, TablePlace.IsLying ? 430 : 480);
            timer.Offset = new(0, TablePlace.IsLying ? 80 : 150);
            timer.Scale = new(TablePlace.IsLying ? .8f : 1);
        });
        var pause = new PausePanel { Offset = new(0, 110) };
        // In a wide window, the button that opens the list is below the status.
        var watchMen = new WatchMenView(LobbyScene.PictureOfMedal).Shaped(static (view, isWide) =>
            (view.Anchor, view.Inset) = (isWide ? Anchor.TopRight : Anchor.TopLeft, new(24, isWide ? 340 : 160, 24, 0)));
        var (phone, leave) = (new PlayerStatsPanel(), new LeaveButton());
        var status = new StatusBar();
        var corner = new Row { Spacing = 24, Across = Across.Centre, Children = [reportButton, watchMen.buttonWatchManShow, leave] };
        var (turn, listener, query, vote, challenge, orders) =
            (new TurnPanel(), new ListenerPanel(), new StatusQueryPanel(), new VotePanel(), new ChallengeButton(), new RulingPanel());
        var (roles, rules, card, end, scores) = (new RolesView(), new AddonsView(), new UiContentCharacterCard(), new GameOverView(Talk()),
            new UiContentScoreTutorial());

        var seats = new MasterWorkerPlayersHud(table, timer, camera);
        var directions = new MasterWorkerDirectionHud(seats, table);
        var home = new MasterWorkerLeaveGameHud(leave)
        {
            EndsWithWindow = GameProcess.Current.Has<Lobby.Balancer.OriginAddress>(out var services) && services.IsOwn,
        };
        var character = new MasterWorkerCharacterHud(roles, rules, card);
        var over = new MasterWorkerGameOverHud(end, scores, seats) { Links = [new MasterWorkerLinkGameOverHud()] };
        character.onStatusChanged.Add(seats.ShowRoles);
        BindWaysOut(home, listener.again, over, end.buttonOptions);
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
            new MasterWorkerAnnouncementHud(seats, status),
            new MasterWorkerPlayerStatsHud(phone),
            new MasterWorkerWatchMenHud(watchMen),
            home,
            new MasterWorkerRulingHud(orders),
            new MasterWorkerTurnManagerHud(turn, listener, seats, directions),
            new MasterWorkerSpeakingHud(turn),
            new MasterWorkerStatusQueryHud(query, seats) { Needed = scriptSystems is [] ? RequestForStatuses.Needed : InstructionEndStatusQuery.Needed },
            new MasterWorkerPlayerVoteHud(vote, seats),
            new MasterWorkerPlayerRequestHud(challenge, seats),
            character,
            new MasterWorkerScoreHud(),
            over,
            new MasterWorkerSoundHud(seats),
        ]);
        ShowScriptedEnd(end, seats);
        var (abilities, powers, duels, addons) = Holdings(seats, character);
        var atHand = new Row { Spacing = 16, Children = [.. duels] };
        var (tonight, reactions, lids, choices) = Night(seats, table, orders, turn, atHand, abilities, character);
        var signs = new Row { Inset = new(24, 0), Along = Along.End, Across = Across.Centre, Spacing = 16, Children = [.. addons, listener.again, phone] };
        var byDay = new Row { Spacing = 16, Along = Along.End, Wraps = true, Children = [challenge] };
        var acts = new Column
        {
            Grow = 1, Inset = new(0, 0, 0, 20), Spacing = 16,
            Children = [orders, turn, listener, query, vote, reportVote, .. tonight, .. powers, byDay],
        };
        var hand = new Row
        {
            Spacing = 16, Across = Across.End,
            // Beside the table, because the speaker needs them too and there is little room above.
            Children = [new Column { Across = Across.Centre, Spacing = 8, Children = [reactions, OwnMicrophone(seats)] }, card],
        };
        var side = new Column { Spacing = 8, Across = Across.End, Children = [hand] };
        var own = Own(acts, side).Shaped((_, isWide) =>
        {
            // Below the table, another row of buttons would push the panels over the names of the nearest players.
            if (isWide) byDay.Add(atHand);
            else side.Insert(0, atHand);
            // In an upright window there is no room for it below the table.
            if (isWide) acts.Insert(listener.IndexInParent + 1, listener.again);
            else signs.Insert(addons.Length, listener.again);
            listener.again.Style = isWide ? Buttons.Second : ActionsPanel.Small;
        });
        return
        [
            new Canvas("Room") { Order = -1, Children = [room] },
            new SceneObject("Eye") { Children = [camera] },
            new Canvas("Table") { Children = [lids, new TablePlace(room, camera, Seats.Lying) { Children = [timer, pause, table] }] },
            new Canvas("Mood") { Order = 5, Children = [mood] },
            new Canvas("Hud")
            {
                Order = 10,
                KeepSafe = true,
                Escaped = () => home.AskToLeave(),
                Children = [Foot(), new Frame(Head(status, signs, corner), new Panel(), own) { Anchor = Anchor.Fill }, watchMen],
            },
            new Canvas("Roles") { Order = 12, KeepSafe = true, Children = [roles, rules] },
            choices,
            new Canvas("Report") { Order = 13, KeepSafe = true, Children = [Report(seats)] },
            new Canvas("End") { Order = 15, KeepSafe = true, Children = [end, scores, Profile()] },
            Steps(),
            Popups(seats),
        ];
    }

    /// <summary>Panels at the foot lie on it. In a wide window they are beside the table, and the room continues behind them.</summary>
    static Panel Foot() => new Panel("Foot") { Anchor = Anchor.AcrossBottom, Size = new(0, TablePlace.Rise), Style = Panels.Bar }
        .Shaped(static (foot, isWide) => foot.Opacity = isWide ? 0 : 1);

    /// <param name="signs">Below the status.</param>
    /// <param name="corner">Buttons for the upper corner.</param>
    static Column Head(StatusBar status, Row signs, Row corner) =>
        new Column("Head") { MaxSize = new(1400, float.PositiveInfinity), Spacing = 16, Children = [status, signs] }.Shaped((head, isWide) =>
        {
            head.Padding = isWide ? new(0, 24, 24, 0) : default;
            // Beside the table, the status needs its whole width for text.
            (isWide ? signs : status).Add(corner);
            corner.Style = isWide ? Panels.NamePlate : null;
        });

    /// <summary>The player's own panels: below the table, or beside it in a wide window.</summary>
    /// <param name="acts">Buttons for what he can do at the moment.</param>
    /// <param name="side">His role card, microphone and gestures, and in an upright window the buttons of guns and duels.</param>
    static Row Own(Column acts, Column side) =>
        new Row("Own") { MaxSize = LobbyLooks.Readable, Padding = new(20, 0, 36, 10), Spacing = 16, Children = [acts, side] }.Shaped(static (own, isWide) =>
        {
            own.Upright = isWide;
            own.Across = isWide ? Across.Stretch : Across.End;
        });

    /// <summary>Leads the player to the lobby, or to his next match.</summary>
    static void BindWaysOut(MasterWorkerLeaveGameHud home, Button leaveAndPlay, MasterWorkerGameOverHud over, Button options)
    {
        home.onBackToLobby.Add(() => GoToLobby(home));
        over.onBackToLobby.Add(() => GoToLobby(over));
        over.onPlayAgain.Add(() =>
        {
            PublicData.Instance.dataHandler.Add(PublicDataKeys.PlaysAgain, true);
            GoToLobby(over);
        });
        options.Pressed = () => Framework.Popups.Offer(options, "InGame", "PostGameOptions", "",
            () => MasterJobManager.DoJob(new MasterJobCommunicationHudReconnect()).Detach(over)).Detach(over);
        leaveAndPlay.Pressed = () => home.AskToPlayAgain(() =>
        {
            PublicData.Instance.dataHandler.Add(PublicDataKeys.PlaysAgain, true);
            home.LeaveForGood();
        });
    }

    static void GoToLobby(Component from) => GoTo(LobbyScene.Name, from);

    static void GoTo(string scene, Component from)
    {
        MasterWorkerStaticsInitiator.UnInit();
        GameProcess.Current.Scenes.Load(scene).Detach(from);
    }
}
