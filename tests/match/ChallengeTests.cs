namespace Tarnwick.Tests.Match;

public class ChallengeTests
{
    readonly Table table = new(4);
    readonly Dictionary<string, List<string>> heard = [];

    public ChallengeTests()
    {
        table.JoinAll();
        table.Deal(TeamNames.Citizen, TeamNames.Citizen, TeamNames.Mafia, TeamNames.Citizen);
        foreach (var phone in table.Phones) phone.Process.Do(() => Listen(heard[phone.Id] = []));
    }

    static void Listen(List<string> told)
    {
        MasterBroadcast.SubscripBroadcast(told, (SetPlayerRequestEvent e) =>
        {
            if (e.Request is { } request) told.Add($"{request.RequestMakerControllerId} asks {request.RequestAcceptor}");
        });
        MasterBroadcast.SubscripBroadcast(told, (AcceptRequestEvent e) => told.Add($"{e.ControllerId} is accepted"));
        MasterBroadcast.SubscripBroadcast(told, (ActiveChallengeRequestEvent e) => told.Add(e.Active ? "may ask" : "no more"));
    }

    Player Player(int number) => table.Ask(new MasterJobGetPlayer(Table.Id(number))).Player!;

    /// <summary>Kinds of the open requests that a process knows.</summary>
    static int[] Open(GameProcess process) =>
    [
        .. process.Scenes.Find<MasterWorkerPlayers>()!.GetAllPlayers(alive: false)
            .Select(static player => player.Entity.FindWorker<WorkerPlayerRequest>()!.Request).OfType<IPlayerRequest>()
            .Select(static request => request.RequestId),
    ];

    void Send(int sender, CommandNames command, params CustomDynamicData[] data)
    {
        table.Phones[sender - 1].Send(command, data);
        table.Clock.Run(0.2);
    }

    void Answer(int sender, int maker, int? acceptor = null, CommandNames answer = CommandNames.AcceptPlayerRequest) => Send(sender, answer,
        new("EntityId", Player(maker).EntityId), new("ControllerId", Table.Id(maker)),
        new("RequestAcceptor", Table.Id(acceptor ?? sender)));

    void Ask(int sender, int acceptor, int kind, int? maker = null, int? holder = null) => Send(sender, CommandNames.SetPlayerRequest,
        new("EntityId", Player(holder ?? sender).EntityId), new("ControllerId", Table.Id(maker ?? sender)),
        new("AcceptorId", Table.Id(acceptor)), new("RequestId", kind),
        new("SyncType", (int)SyncTargetType.Player), new("SyncTarget", Table.Id(acceptor)));

    [Fact]
    public void OnlyTheSpeakerAnswersChallengesAndOpenOnesEndWithHisTurn()
    {
        string? Challenger() => table.Ask(new MasterJobGetSpeakChallenger()).Player?.ConnectionId;
        RequestStatus? Status(int maker) => Player(maker).Entity.FindWorker<WorkerPlayerRequest>()!.Request?.Status;

        Player[] speakers = [.. Enumerable.Range(1, 4).Select(Player)];
        Ask(3, acceptor: 1, PlayerRequestsData.PLAYER_REQUEST_CHALLENGE);
        table.Server.Do(() => MasterJobManager.DoJob(
            new MasterJobTurnToPlayer(TurnTitle.Speaking, speakers, 15, 1, "", ChallengePermision: true, true, true)).Detach(this));
        Assert.True(table.Clock.Until(() => heard["player-2"].Contains("may ask"), 30));

        Send(2, CommandNames.ChallengeRequest, new CustomDynamicData("ControllerId", Table.Id(2)));
        Send(3, CommandNames.ChallengeRequest, new CustomDynamicData("ControllerId", Table.Id(3)));
        Ask(4, acceptor: 1, PlayerRequestsData.PLAYER_REQUEST_CHALLENGE);
        Answer(3, maker: 3);
        Answer(3, maker: 3, acceptor: 1);
        Answer(1, maker: 3, answer: CommandNames.RejectPlayerRequest);
        Assert.Equal((RequestStatus.Pending, RequestStatus.Rejected, null), (Status(2), Status(3), Challenger()));
        Answer(1, maker: 4);
        Answer(1, maker: 4);
        Answer(1, maker: 2);
        Assert.Equal((RequestStatus.Accepted, Table.Id(4)), (Status(4), Challenger()));
        Assert.True(table.Clock.Until(() => heard["player-2"].Contains("no more"), 30));
        table.Clock.Run(0.5);

        string[] expected =
        [
            "player-2 asks player-1", "player-3 asks player-1", "player-4 asks player-1", "player-4 is accepted", "no more",
        ];
        Assert.Equal(expected, heard["player-1"]);
        Assert.All(heard.Values.Skip(1), told => Assert.Equal(["may ask", .. expected], told));
        Assert.All(table.Phones.Select(static phone => phone.Process).Append(table.Server), process => Assert.Empty(Open(process)));
        Assert.Empty(table.Errors);
    }

    /// <summary>While the speeches go on, a player can be shot, or leave for good and come back to watch.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoeverIsOutIsOfferedNoChallenge(bool dies)
    {
        table.Server.Do(() => MasterJobManager.DoJob(
            new MasterJobTurnToPlayer(TurnTitle.Speaking, [.. Enumerable.Range(1, 4).Select(Player)], 15, 1, "", ChallengePermision: true, true, true)).Detach(this));
        Assert.True(table.Clock.Until(() => heard["player-4"].Contains("may ask"), 30));
        if (dies) table.Ask(new MasterJobRemovePlayer(Table.Id(4)));
        else table.Ask(new MasterJobForceLeaveOnePlayer(Table.Id(4), LeaveReasons.Moderator));
        foreach (var told in heard.Values) told.Clear();
        Assert.True(table.Clock.Until(() => heard["player-3"].Contains("may ask"), 30));
        table.Clock.Run(1);
        Assert.DoesNotContain("may ask", heard["player-4"]);
        if (!dies)
        {
            table.Ask(new MasterJobUndoLeaveForOnePlayer(Table.Id(4)));
            Assert.True(table.Clock.Until(() => heard["player-4"].Contains("may ask"), 30));
        }
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void APhoneCanSendRequestsOnlyForItsPlayerAndToAnotherLivingOne()
    {
        const int vote = PlayerRequestsData.PLAYER_REQUEST_PLAYER_VOTE, dual = PlayerRequestsData.PLAYER_REQUEST_DUAL;
        table.Ask(new MasterJobRemovePlayer(Table.Id(4)));
        Ask(4, acceptor: 1, vote);
        Ask(1, acceptor: 4, vote);
        Ask(1, acceptor: 1, vote);
        Ask(1, acceptor: 2, vote, maker: 3, holder: 3);
        Ask(1, acceptor: 2, vote, holder: 3);
        Ask(1, acceptor: 2, PlayerRequestsData.PLAYER_REQUEST_CHALLENGE);
        Assert.Empty(Open(table.Server));

        Ask(1, acceptor: 2, vote);
        Ask(1, acceptor: 3, dual);
        foreach (var forbidden in new[] { PlayerRequestsData.PLAYER_REQUEST_NEGOTIATE, 7 }) Ask(1, acceptor: 2, forbidden);
        Assert.Equal([dual], Open(table.Server));
        Assert.Equal([[], [vote], [dual], []], table.Phones.Select(static phone => Open(phone.Process)));

        // The reset also reaches phones that know only a request which was replaced since.
        table.Clock.Await(table.Server, table.Server.Scenes.Find<MasterWorkerPlayerRequest>()!.ResetAllRequests);
        table.Clock.Run(0.5);
        Assert.All(table.Phones, static phone => Assert.Empty(Open(phone.Process)));
        Assert.Empty(table.Errors);
    }

    /// <summary>
    /// Only one challenge of a speech is accepted. A player who promises his vote to somebody takes none of them. Whoever asked for one still sees that when he
    /// returns.
    /// </summary>
    [Fact]
    public void AcceptingAVoteRequestKeepsTheSpeakersChallenges()
    {
        var speaker = table.Restart(0);
        speaker.Process.Run(static () => GameProcess.Current.The<Screen>());
        speaker.Join();
        table.Clock.Run(2);
        table.Server.Do(() => MasterJobManager.DoJob(
            new MasterJobTurnToPlayer(TurnTitle.Speaking, [.. Enumerable.Range(1, 4).Select(Player)], 15, 1, "", ChallengePermision: true, true, true)).Detach(this));
        Assert.True(table.Clock.Until(() => heard["player-2"].Contains("may ask"), 30));
        Send(2, CommandNames.ChallengeRequest, new CustomDynamicData("ControllerId", Table.Id(2)));
        Ask(3, acceptor: 1, PlayerRequestsData.PLAYER_REQUEST_PLAYER_VOTE);
        Answer(1, maker: 3);
        table.Clock.Run(1);
        Assert.Contains(speaker.Process.Scenes.All<Button>(), static button => button.Text == "چالش بده");

        var challenger = table.Restart(1);
        challenger.Process.Run(static () => GameProcess.Current.The<Screen>());
        challenger.Join();
        table.Clock.Run(3);
        Assert.Contains(challenger.Process.Scenes.All<Button>(), static button => button.Text == "چالش خواستی");
        Assert.Empty(table.Errors);
    }

    /// <summary>The button is smaller if its player makes gestures, too.</summary>
    [Fact]
    public void TheSpeakerAcceptsAChallengeByATouchOnItsButton()
    {
        var speaker = table.Restart(0);
        speaker.Process.Run(static () => GameProcess.Current.The<Screen>().Resize(new(1280, 800)));
        speaker.Join();
        table.Clock.Run(2);
        table.Server.Do(() => MasterJobManager.DoJob(
            new MasterJobTurnToPlayer(TurnTitle.Speaking, [.. Enumerable.Range(1, 4).Select(Player)], 15, 1, "", ChallengePermision: true, true, true)).Detach(this));
        Assert.True(table.Clock.Until(() => heard["player-2"].Contains("may ask"), 30));
        var challenger = table.Clock.Ask(speaker.Process, new MasterJobGetPlayer(Table.Id(2))).Player!;
        speaker.Process.Do(() =>
        {
            foreach (var gesture in new[] { "2-1-0-2", "2-1-0-3" })
                challenger.Entity.FindWorker<WorkerStatusEffect>()!.AddStatusEffect(new("me", gesture, ""), SyncInfo.Everybody);
        });
        Send(2, CommandNames.ChallengeRequest, new CustomDynamicData("ControllerId", Table.Id(2)));
        table.Clock.Run(1);
        var button = speaker.Process.Scenes.All<Button>().Single(static button => button.Text == "چالش بده");
        speaker.Process.Do(() =>
        {
            button.LayoutNow();
            Assert.True(button.Drawn().Width < button.Rect.Width);
            Assert.True(button.Rect.Height < 100, "Its words don't fit on a line.");
            speaker.Process.The<Input>().Tap(button.Canvas!.ToScreen(button.Drawn().Centre));
        });
        table.Clock.Run(1);
        // An accepted one shows only its hand.
        Assert.Equal("", button.Text);
        Assert.Empty(table.Errors);
    }
}
