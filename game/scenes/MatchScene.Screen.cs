
namespace Tarnwick.Scenes;

/// <summary>What a player sees of the match: the room, everybody around the table, the countdown in its middle, and at the foot what he can do now.</summary>
public sealed partial class MatchScene
{
    /// <summary>The room stands so much higher than in the lobby: the player's own buttons need its foot.</summary>
    const float Rise = 240;

    /// <summary>The player's own cards stay below the names of the two seats that are nearest to them.</summary>
    static readonly Edges flat = new(40, 20);

    readonly List<MasterWorkerAsync> huds = [];

    /// <summary>Scripted guests and the match server have nobody to show anything to.</summary>
    static bool HasScreen => GameProcess.Current.Has<Screen>(out _);

    IEnumerable<SceneObject> Screens()
    {
        if (!HasScreen) return [];
        var room = new Room { Inset = new(0, -Rise, 0, Rise) };
        var table = new Panel("Seats");
        var seats = new MasterWorkerPlayersHud { table = table };
        var mood = new Panel("Mood") { Anchor = Anchor.Fill, Opacity = 0, TouchPasses = true };
        huds.AddRange(
        [
            .. Figures(),
            new MasterWorkerDayNightCycleHud { room = room }, seats, new MasterWorkerDirectionHud { players = seats, table = table },
            new MasterWorkerTargetController { players = seats }, new MasterWorkerCharacterCatcherHud(),
            new MasterWorkerSoundHud { players = seats },
        ]);
        return
        [
            new Canvas("Room") { Order = -1, Children = [room] },
            new Camera(),
            new Canvas("Table") { Children = [table, Timer()] },
            new Canvas("Mood") { Order = 5, Children = [mood] },
            new Canvas("Hud")
            {
                Order = 10,
                KeepSafe = true,
                Children =
                [
                    new Panel("Foot") { Anchor = Anchor.AcrossBottom, Size = new(0, Rise), Style = Panels.Bar },
                    Status(mood, room, table),
                    WatchMen(),
                    new Row("Own")
                    {
                        Anchor = Anchor.AcrossBottom, Inset = new(20, 0, 36, 10), MaxSize = new(1024, float.PositiveInfinity),
                        Spacing = 16, Across = Across.End,
                        Children =
                        [
                            new Column
                            {
                                Grow = 1, Inset = new(0, 0, 0, 20), Spacing = 16, Across = Across.Stretch,
                                Children = [Turn(), Query(seats), Vote(seats), Challenge(seats)],
                            },
                            OwnMicrophone(seats),
                            ownCard,
                        ],
                    },
                ],
            },
            new Canvas("Roles") { Order = 12, KeepSafe = true, Children = [Roles(seats)] },
            new Canvas("Report") { Order = 13, KeepSafe = true, Children = [Report(seats)] },
            new Canvas("End") { Order = 15, KeepSafe = true, Children = [End()] },
            Popups(),
        ];
    }

    Widget Timer()
    {
        Label text, seconds;
        Image progress;
        Widget waiting;
        var view = new Panel("Timer")
        {
            Size = new(400, 480), Offset = new(0, 150),
            Children =
            [
                new Image("ornament/shamseh") { Size = new(360), Anchor = Anchor.TopCentre, Tint = Palette.Border },
                progress = new Image("ornament/shamseh") { Size = new(360), Anchor = Anchor.TopCentre, Tint = Palette.Saffron, FillWay = FillWay.Clockwise, Fill = 0 },
                new Panel
                {
                    Style = Panels.NamePlate, Size = new(170), Anchor = Anchor.TopCentre, Offset = new(0, 95),
                    Children = [seconds = new Label { Style = Styles.Counter with { Size = 76 } }, waiting = new Image("icons/hourglass") { Size = new(80), Tint = Palette.CreamMuted }],
                },
                text = new Label { Style = Styles.Small with { Colour = Palette.Cream }, Anchor = Anchor.BottomCentre, Side = TextSide.Centre, MaxSize = new(420, 100) },
            ],
        };
        huds.Add(new MasterWorkerTimerHud { timerView = view, textLabel = text, textTimer = seconds, imageProgress = progress, gameObjectTimerLoading = waiting });
        return view;
    }

    Widget Status(Panel mood, params Widget[] table)
    {
        Label message;
        Image icon;
        var bar = new Row("Status")
        {
            Anchor = Anchor.AcrossTop, Style = Panels.Bar, Padding = new(36, 26), Spacing = 24, Across = Across.Centre,
            Children =
            [
                icon = new Image("icons/sun") { Size = new(64), Tint = Palette.SaffronLight },
                message = new Label("دور میز می‌نشینند…") { Style = Styles.Body, Grow = 1, MaxLines = 2, SmallestSize = 32 },
                reportButton, watchMenButton, leaveButton,
            ],
        };
        huds.Add(new MasterWorkerGameStatusHud { statusMessage = message, statusIcon = icon, screen = mood, table = table });
        return bar;
    }

    Widget Turn()
    {
        Button next;
        Label locked;
        var panel = new Column("My turn")
        {
            Style = Panels.Card, Padding = flat, Spacing = 8, Across = Across.Stretch,
            Children =
            [
                new Label("نوبت توست؛ حرف بزن!") { Style = Styles.Heading with { Colour = Palette.SaffronLight }, Side = TextSide.Centre },
                locked = new Label { Style = Styles.Small, Side = TextSide.Centre },
                next = new Button("حرفم تمام شد") { Name = "Next", Style = Buttons.Primary, Icon = "icons/next" },
            ],
        };
        huds.Add(new MasterWorkerTurnManagerHud { panelSelfTurn = panel });
        huds.Add(new MasterWorkerSpeakingHud { nextButton = next, nextButtonTimerText = locked });
        return panel;
    }

    Widget Query(MasterWorkerPlayersHud seats)
    {
        Button ask;
        Label count;
        var panel = new Column("Status request")
        {
            Style = Panels.Card, Padding = flat, Spacing = 8, Across = Across.Stretch,
            Children =
            [
                new Label("می‌خواهی بدانی از هر گروه چند نفر رفته‌اند؟") { Style = Styles.Body, Side = TextSide.Centre },
                ask = new Button("وضعیت را بپرس") { Name = "Ask", Style = Buttons.Second, Icon = "icons/question" },
                count = new Label { Style = Styles.Small, Side = TextSide.Centre },
            ],
        };
        huds.Add(new MasterWorkerStatusQueryHud { players = seats, panelQuery = panel, buttonAsk = ask, textCount = count });
        return panel;
    }

    Widget Vote(MasterWorkerPlayersHud seats)
    {
        Label target;
        Button add, remove;
        var panel = new Column("Vote")
        {
            Style = Panels.Card, Padding = flat, Spacing = 8, Across = Across.Stretch,
            Children =
            [
                target = new Label { Style = Styles.Body, Side = TextSide.Centre },
                add = new Button("رأی می‌دهم") { Name = "Add vote", Style = Buttons.Danger, Icon = "icons/vote" },
                remove = new Button("رأیم را پس می‌گیرم") { Name = "Remove vote", Style = Buttons.Quiet },
            ],
        };
        huds.Add(new MasterWorkerPlayerVoteHud { players = seats, panelVote = panel, textTarget = target, buttonAddVote = add, buttonRemoveVote = remove });
        return panel;
    }

    Widget Challenge(MasterWorkerPlayersHud seats)
    {
        var button = new Button { Name = "Challenge", Style = Buttons.Quiet, Icon = "icons/hand-raised" };
        huds.Add(new MasterWorkerPlayerRequestHud { players = seats, requestButton = button });
        return button;
    }

    Widget End()
    {
        Image emblem;
        Label winner;
        Column roles;
        Button back;
        var view = new View("End")
        {
            Anchor = Anchor.Fill, Style = Panels.Curtain, Transition = Transition.Fade,
            Children =
            [
                new Column
                {
                    Style = Panels.Popup, Spacing = 26, Across = Across.Stretch, Size = new(960, 0),
                    Children =
                    [
                        emblem = new Image { Size = new(220) },
                        winner = new Label { Style = Styles.Title, Side = TextSide.Centre },
                        roles = new Column { Style = Panels.Well, Spacing = 10, Across = Across.Stretch },
                        Talk(),
                        back = new Button("دوباره بازی کنیم") { Name = "Again", Style = Buttons.Primary },
                    ],
                },
            ],
        };
        var hud = new MasterWorkerGameOverHud { view = view, emblem = emblem, textWinner = winner, roles = roles, buttonBack = back };
        hud.onBackToLobby.Add(() => GoToLobby(hud));
        huds.Add(hud);
        return view;
    }
}
