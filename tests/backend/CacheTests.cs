namespace Tarnwick.Tests.Backend;

/// <summary>What the phone keeps between requests, and when it asks again.</summary>
public sealed class CacheTests : IDisposable
{
    readonly BackendClient client = new();

    public void Dispose() => client.Dispose();

    /// <summary>Paths requested since the last call.</summary>
    string Asked()
    {
        var paths = client.Server.Requests.Select(static request => request.Path.Split('/')[^1].Replace(".php", "")).ToArray();
        client.Server.Requests.Clear();
        return string.Join(' ', paths);
    }

    void Answer(string response, int error = 0) => client.Reply = $$"""{"error_code":{{error}},"response":{{response}}}""";

    [Fact]
    public void ForbiddenWordsAreLoadedAgainOnlyAfterAChange()
    {
        void SignIn(int version) => client.SignIn($$"""
            "link_infos":[],"filter_version":{{version}},"filter_info":{"version":{{version}},"filters":[{"type":"Text","elements":["w{{version}}"]}]},
            """);
        string? Word() => client.Ask(VellApi.GetFilter)?.Filters[0].Words[0];

        SignIn(1);
        Assert.Equal(("Signin GetInGameLinks GetFilters", "w1"), (Asked(), Word()));
        client.Ask(async () =>
        {
            await VellApi.UnInitialize();
            VellApi.Initialize();
            return true;
        });
        Assert.Null(Word());
        SignIn(1);
        Assert.Equal(("Signin GetInGameLinks", "w1"), (Asked(), Word()));
        SignIn(2);
        Assert.Equal(("Signin GetInGameLinks GetFilters", "w2"), (Asked(), Word()));
    }

    /// <summary>Each host numbers its cases from 1.</summary>
    [Fact]
    public void TheRecordingOfACaseBelongsToOneAccount()
    {
        byte Hear(string player, byte said)
        {
            client.Reply = $$$"""{"error_code":0,"response":{"auth_key":"k1","profile":{{{BackendClient.Profile(player, "مهسا")}}}}}""";
            client.Ask(() => VellApi.DirectSignin("r", "k0"));
            client.Server.Reply = [.. Enumerable.Repeat(said, 2000)];
            return File.ReadAllBytes(client.Ask(() => VellApi.GetAudioFileInPath($"{client.Server.Root}voice", "1", isOwn: true)).Path)[0];
        }

        Assert.Equal((1, 2, 1), (Hear("here", 1), Hear("there", 2), Hear("here", 3)));
    }

    [Fact]
    public void ARefusedValueIsReplacedByTheLastSavedOne()
    {
        (bool, string?) Choose(string value) =>
            (client.Ask(() => VellApi.SetCustomData("Deck-List", value)).Success, client.Ask(() => VellApi.GetCustomData("Deck-List")));

        client.SignIn("""
            "custom_data":{"Deck-List":"a"},
            """);
        Answer("{}");
        Assert.Equal((true, "b"), Choose("b"));
        Answer("{}", error: 107);
        Assert.Equal((false, "b"), Choose("c"));
    }

    [Fact]
    public void AFollowedHintStaysGoneEvenIfTheBackendWasNotReached()
    {
        string? Hints(string by, string value) =>
            client.Ask(() => VellApi.GetHints(by, value)) is { } hints ? string.Concat(hints.Select(static hint => hint.Tag)) : null;

        Assert.Null(Hints("Scene", "menu"));
        Assert.Equal(new(false, VellErrorCode.Ok), client.Ask(() => VellApi.ReachHint("menu", "a")));
        Answer("""
            {"hints":{"player_hints":[{"id":1,"tag":"a","scene":"menu"},{"id":2,"tag":"b","scene":"queue"}],"public_hints":[{"id":3,"tag":"c","scene":"menu","version":"5"}]}}
            """);
        client.Ask(VellApi.SyncHints);
        Assert.Equal(("ac", "b", "c", "c", ""),
            (Hints("Scene", "menu"), Hints("Scene", "queue"), Hints("HintType", "Public"), Hints("Tag", "c"), Hints("Id", "1")));
        Assert.Equal("GetHints", Asked());

        Answer("{}", error: 107);
        Assert.False(client.Ask(() => VellApi.ReachHint("menu", "c")).Success);
        Assert.EndsWith("hint_type=Public&id=3", client.Form);
        Assert.Equal("a", Hints("Scene", "menu"));
        Assert.Equal("5", client.Process.The<Preferences>().Get("PublicHintVersion-c"));
    }

    [Fact]
    public void LeaderboardRowsAreLoadedOncePerListOfBoards()
    {
        LeaderboardInfo? Open(int id) => client.Ask(() => VellApi.SyncLeaderboard(id)).LeaderBoardInfo;
        void List()
        {
            Answer("""{"leaderboards":[{"id":3,"name":"n","activation_type":"Always","activation_status":{"active":1,"remaining_hours":1,"first_activation":0},"prizes":[]}]}""");
            client.Ask(() => VellApi.SyncLeaderboardsInfo(0));
        }

        client.SignIn();
        Assert.Null(Open(3));
        List();
        Asked();
        Assert.Null(Open(4));
        Answer("{}");
        Assert.Null(Open(3));
        Answer("""{"leaderboard_info":{"leaderboard":[{"display_name":"b","score":9},{"display_name":"a","score":12}],"own":{"score":null,"rank":null}}}""");
        var board = Open(3)!;
        Assert.Equal([new("b", 9, 1), new("a", 12, 2)], board.Ranks!);
        Assert.Equal(("مهسا", 600), (board.Owner!.DisplayName, board.Owner.Score));
        Assert.InRange(board.Owner.Rank, 10000, 19999);
        Assert.Same(board, Open(3));
        Assert.Same(board, client.Ask(() => VellApi.GetLeaderboard(3)));
        Assert.Equal("GetLeaderboard GetLeaderboard", Asked());

        List();
        Answer("""{"leaderboard_info":{"leaderboard":[],"own":{"score":7,"rank":1}}}""");
        Assert.Equal(new("مهسا", 7, 1), Open(3)!.Owner);
    }

    [Fact]
    public void AMatchCanBeRejoinedUntilItIsGivenUp()
    {
        LastMatchInfo? Last() => client.Ask(VellApi.GetLastMatch);
        void SignIn(string match) => client.SignIn($$"""
            "last_match_data":{"match_id":"{{match}}","ip":"10.0.0.1","server_port":1,"player_port":2,"game_port":3,"voice_port":4},
            """);

        SignIn("");
        Assert.Null(Last());
        SignIn("m");
        Answer("{}", error: 107);
        client.Ask(() => VellApi.LeaveMatch("m"));
        Assert.Equal("m", Last()?.MatchId);
        Answer("{}");
        client.Ask(() => VellApi.LeaveMatch("m"));
        Assert.Null(Last());
    }

    [Fact]
    public void StoreItemsAreGroupedByShopInTheOrderOfTheReply()
    {
        static string Item(int id, string shop) => $$"""
            {"id":{{id}},"store_schedule_id":1,"item_id":1,"item_version":1,"catalog":"c","shop":"{{shop}}","gem":1,"gold":1,"money":1,"off":0,"purchase_currency":"GE","remaining_time":"1:0:0"}
            """;
        client.SignIn($"\"shop\":[{Item(1, "a")},{Item(2, "b")},{Item(3, "a")}],");
        var stores = client.Ask(VellApi.GetStoreItems);
        Assert.Equal("a1 a3 b2", string.Join(' ', stores.SelectMany(static store => store.StoreItems.Select(item => store.StoreId + item.ItemStoreId))));
    }

    [Fact]
    public void ACalendarIsLoadedOncePerTagUnlessForced()
    {
        int Day(string tag, bool force = false) => client.Ask(() => VellApi.GetDailyRewards(force, tag)).Responses!.LoginCountDay;
        void Reach(int day) => Answer($$"""{"login_count_day":{{day}},"max_login_count":7,"rewards":[]}""");

        Reach(1);
        Assert.Equal(1, Day("daily"));
        Reach(2);
        Assert.Equal((1, 2, 2, 2), (Day("daily"), Day("weekly"), Day("daily", force: true), Day("daily")));
    }

    [Fact]
    public void ALettersMessagesAreLoadedAgainAfterANewOne()
    {
        void List(string newest)
        {
            Answer($$"""{"convs":[{"id":1,"title_id":2,"status":"s","user_score":0,"open_at":"","last_ticket_sent_at":"{{newest}}","closed_at":"","open_by":"User"}]}""");
            client.Ask(VellApi.GetUserConversations);
        }
        string Read(string text)
        {
            Answer($$"""{"tickets":[{"id":1,"conv_id":1,"is_mine":false,"content_text":"{{text}}","content_file":"","created_at":""}]}""");
            return client.Ask(() => VellApi.GetConversationTickets(1)).Tickets[0].ContentText;
        }

        List("10:00");
        Assert.Equal("a", Read("a"));
        List("10:00");
        Assert.Equal("a", Read("b"));
        List("10:05");
        Assert.Equal("c", Read("c"));
        Answer("{}");
        client.Ask(() => VellApi.SendTicketToConversation(1, "t", "abc"u8.ToArray(), "txt"));
        Assert.Equal("d", Read("d"));
        var sent = client.Server.Requests.Single(static request => request.Path.EndsWith("send_ticket_to_conv")).Body;
        Assert.Contains("filename=file.txt", sent);
        Assert.Contains("\r\n\r\nabc\r\n", sent);
    }

    [Theory]
    [InlineData(1, 403)]
    [InlineData(2, 319)]
    [InlineData(999, 1)]
    [InlineData(1000, 0)]
    public void AReportsRecordingIsDownloadedOnceWhateverItsId(int bytes, int code)
    {
        VellJobGetAudioFromReportPathCallback Fetch() => client.Ask(() => VellApi.GetAudioFileInPath(client.Server.Root + "voices", "../../4"));

        client.Server.Reply = new byte[bytes];
        var answer = Fetch();
        Assert.Equal((code == 0, code), (answer.Success, (int)answer.ErrorCode));
        Assert.EndsWith("&data_id=../../4", client.Form);
        if (code != 0) return;
        Assert.Equal(bytes, new FileInfo(answer.Path).Length);
        Assert.Equal(answer, Fetch());
        Assert.Equal("voices", Asked());
    }

    [Fact]
    public void AJudgeWithoutACaseIsToldWhy()
    {
        Answer("""{"popup":{"title":"t","message":"m"}}""", error: 999);
        Assert.Equal(new(false, VellErrorCode.CustomMessage, null, "t", "m"), client.Ask(VellApi.PullReport));
    }
}
