namespace Tarnwick.Tests.Backend;

public sealed class LoginTests : IDisposable
{
    readonly BackendClient client = new();

    public void Dispose() => client.Dispose();

    string Balances() => string.Join(' ', client.Ask(VellApi.GetCurrencies).Select(static one => $"{one.CurrencyName}{one.Amount}"));
    string? Custom(string key) => client.Ask(() => VellApi.GetCustomData(key));

    const string Bundle = """
        "currency":{"gem":1,"gold":2,"energy":3},"custom_data":{"Deck-List":{"a":1},"EmojiCustomJson":null},
        """;

    [Fact]
    public void ASignInFillsAllCachesAndThePlayersDataForMatches()
    {
        Assert.Null(client.Ask(VellApi.GetProfile));
        var answer = client.SignIn(Bundle);

        Assert.Equal((true, "k1"), (answer.Success, answer.AuthKey));
        Assert.Equal("GE1 GO2 EG3", Balances());
        Assert.Equal("""{"a":1}""", Custom("Deck-List"));
        Assert.Equal("", Custom("EmojiCustomJson"));
        Assert.Equal("", Custom("unknown"));
        var profile = client.Ask(VellApi.GetProfile)!.Display;
        Assert.Equal(("1402/1/1", 2, true, true), (profile.CreatedAt, profile.YearsInGame(), profile.BirthDateConfirm, profile.FreeNameChange));
        client.Process.Do(() =>
        {
            var known = PublicData.Instance.dataHandler;
            Assert.Equal(("u1", "مهسا"), (known.Text("UniqId"), known.Text("DisplayName")));
        });
    }

    [Fact]
    public void AnUnreadablePartOfASignInLeavesTheOldData()
    {
        client.SignIn(Bundle);
        Assert.True(client.SignIn("""
            "currency":"none","custom_data":{"Deck-List":"b"},
            """).Success);
        Assert.Equal("GE1 GO2 EG3", Balances());
        Assert.Equal("b", Custom("Deck-List"));
    }

    [Fact]
    public void ASignInWithoutAProfileFailsButReturnsTheAccountsKey()
    {
        client.Reply = """{"error_code":0,"response":{"auth_key":"k2","profile":{}}}""";
        Assert.Equal(new(false, VellErrorCode.PostFailed, "k2"), client.Ask(() => VellApi.DirectSignin("r", "k")));
    }

    [Fact]
    public void ATakenNameIsAnsweredWithAFreeOne()
    {
        client.Reply = """{"error_code":109,"response":{"offered_name":"مهسا ۲"}}""";
        Assert.Equal(new(false, VellErrorCode.NameIsNotUniq, "", "مهسا ۲"), client.Ask(() => VellApi.TryToSignup("r", true, "Female", "مهسا")));
    }

    [Fact]
    public void AMatchKeepsTheAccountsDataAndARestartClearsIt()
    {
        client.SignIn(Bundle);
        client.Process.Do(MasterWorkerStaticsInitiator.UnInit);
        client.Process.Do(VellApi.Initialize);
        Assert.Equal("GE1 GO2 EG3", Balances());
        client.SignIn("""
            "currency":{"gem":7,"gold":8,"energy":9},
            """);
        Assert.Equal("GE7 GO8 EG9", Balances());

        client.Ask(async () =>
        {
            await VellApi.UnInitialize();
            VellApi.Initialize();
            return true;
        });
        Assert.Equal("", Balances());
        client.Process.Do(() => Assert.Equal("", VellApi.UniqueId));
        Assert.True(client.SignIn().Success);
    }

    [Fact]
    public void TheMatchHistoryIsLoadedByPagesAndStaysInOrder()
    {
        string Page(int offset, int count, string reply)
        {
            var matches = string.Join(',', reply.Select(static id => $$$"""{"MatchData":{"MatchId":"{{{id}}}"}}"""));
            client.Reply = $$"""{"error_code":0,"response":[{{matches}}]}""";
            var page = client.Ask(() => VellApi.GetMatchHistory(offset, count)).MatchHistoryInfos;
            return string.Concat(page.Select(static match => match.MatchData.MatchId));
        }

        Assert.Equal("abc", Page(0, 3, "abc"));
        Assert.Equal("xyz", Page(6, 3, "xyz"));
        Assert.Equal("bc", Page(1, 9, "not asked"));
        Assert.Equal("def", Page(3, 3, "def"));
        Assert.Equal("cd", Page(2, 2, "not asked"));
    }
}
