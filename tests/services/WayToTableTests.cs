using Tarnwick.Lobby;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Services;

/// <summary>Players press what they see, from the menu to their table, with all services.</summary>
public sealed class WayToTableTests : Quarter
{
    static QueueView Queue(GameProcess phone) => phone.Scenes.Find<MasterWorkerMatchMakeHud>()!.view;

    [Fact]
    public void TwoPlayersAndRegularsMeetInAMatch()
    {
        var (first, second) = (Phone("مهسا"), Phone("بابک"));
        Press(first, "Play");
        Town.Until(() => Queue(first).IsVisible);
        Town.Clock.Run(4);
        Press(second, "Play");
        Town.Until(() => Queue(second).State == ViewState.Visible);
        second.Do(() => Queue(second).messageInputField.Text = "سلام");
        Press(second, "Send");
        // Regulars greet, too: only the player's message counts.
        MyListItemModel? Said(GameProcess phone) => Enumerable.Range(0, Queue(phone).messageList.Count).Select(line => Queue(phone).messageList[line])
            .FirstOrDefault(static line => line.DisplayName == "بابک");
        Town.Until(() => Said(first) is not null && Said(second) is not null);
        Assert.Equal(("سلام", false, true), (Said(first)!.Message, Said(first)!.IsMine, Said(second)!.IsMine));
        Assert.True(Queue(first).messageList.Count > 1);
        Assert.True(Queue(second).messageInputField.HasFocus);

        Town.Until(() => IsInMatch(first) && IsInMatch(second), 40);
        Assert.True(Assert.Single(Town.Servers).Has<MatchData>(out var match));
        Assert.Equal(["مهسا", "بابک"], match.DisplayNames[..2]);
        Assert.Equal(10, match.DisplayNames.Distinct().Count());
        // No two players look the same.
        foreach (var phone in (GameProcess[])[first, second])
        {
            var worn = Town.Clock.Await(phone, () => VellApi.GetCustomData("CharacterCustomJson"))!;
            Assert.DoesNotContain(House.Content.Regulars, person => worn.Contains($"\"{person.Key}\"") && match.DisplayNames.Contains(person.Value));
        }
        Assert.Empty(Town.Errors);
    }

    /// <summary>The host or the player's network may let only the web API through. Neither his internet nor the host's address is to blame.</summary>
    [Fact]
    public void WhoeverIsWithoutUdpIsToldOfIt()
    {
        var phone = Phone("مهسا");
        phone.Use(new OriginAddress("192.0.2.7", 9500));
        Town.Network.Cut(Town.Balancer);
        Press(phone, "Play");
        Town.Until(() => phone.Scenes.All<Label>().Any(static label => label.Text.Contains("UDP", StringComparison.Ordinal)), 30);
    }

    /// <summary>Its writer may have written on at once, so that it wouldn't be among his last lines.</summary>
    [Fact]
    public void TheHostReadsWhatWasReportedInTheQueue()
    {
        var (accuser, accused) = (House.Guest("مهسا"), House.Guest("بابک"));
        House.Play("old", [accuser]);
        var (reader, writer) = (Phone("مهسا", accuser), Phone("بابک", accused));
        foreach (var phone in (GameProcess[])[reader, writer]) Press(phone, "Play");
        Town.Until(() => Queue(reader).IsVisible && Queue(writer).State == ViewState.Visible);
        foreach (var text in (string[])["ای دروغ‌گو", .. Enumerable.Repeat("سلام", 9)])
        {
            writer.Do(() => Queue(writer).messageInputField.Text = text);
            Press(writer, "Send");
            Town.Clock.Run(.1);
        }
        accuser.Report(accused, 20, "Unknown");
        Assert.Contains("ای دروغ‌گو", House.Complaints(HostKey), StringComparison.Ordinal);
    }

    [Fact]
    public void OnlyPlayersOfTheSameVariantMeet()
    {
        var (first, second) = (Phone("مهسا"), Phone("بابک"));
        Press(first, "Hybird");
        foreach (var phone in (GameProcess[])[first, second]) Press(phone, "Play");
        Town.Until(() => IsInMatch(first) && IsInMatch(second), 40);

        var matches = Town.Servers.Select(static server => server.Has<MatchData>(out var match) ? match : null!).ToArray();
        Assert.Equal(["Classic بابک", "Hybird مهسا"], matches.Select(static match => $"{match.SetupName} {match.DisplayNames[0]}").Order());
        var deck = DeckInformation.Read(matches.First(static match => match.SetupName == "Hybird").Deck);
        Assert.Contains(CharacterNames.Hybird_Independent_Joker, deck.Roles);
        Assert.Equal((10, .4f), (deck.Roles.Length, deck.Pace));
        Assert.Empty(Town.Errors);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void BlockedPlayersDoNotMeet(int who, int whom)
    {
        Guest[] accounts = [House.Friend("مهسا"), House.Friend("بابک"), House.Friend("سارا")];
        accounts[who].Get("FriendRequest", ("request", "Block"), ("target_unique_id", accounts[whom].Id));
        GameProcess[] phones = [.. accounts.Select(account => Phone(account.Name, account))];
        foreach (var (phone, account) in phones.Zip(accounts))
        {
            phone.Do(() => MasterJobManager.DoJob(new MasterJobConnectToMatchMaker(
                EnumConnectMatchType.Random, account.Id, account.Name, account.Device, "", 0, 0, [new("Type", "Random"), new("MapId", 0)])).Detach(this));
            Town.Clock.Run(1);
        }
        Town.Until(() => phones.All(IsInMatch), 40);

        var tables = Town.Servers.Select(static server => server.Has<MatchData>(out var match) ? match.DisplayNames : []);
        Assert.Equal(["بابک", "مهسا سارا"], tables.Select(names => string.Join(' ', names.Intersect(accounts.Select(static account => account.Name)))).Order());
        Assert.Empty(Town.Errors);
    }

    /// <summary>A player who has paid for some matches and won nothing.</summary>
    Guest Loser(string name, int matches)
    {
        var account = House.Guest(name);
        for (var i = 0; i < matches; i++)
        {
            var id = $"{name} {i}";
            House.Backend.MatchBegan(new() { MatchId = id, Port = 0, UniqIds = [account.Id], deviceIds = [account.Device] }, new Dictionary<string, string>());
            House.Backend.MatchEnded(id, new(id, TeamNames.Mafia, 60, 1, Scored: true,
                [new() { UniqId = account.Id, Team = TeamNames.Citizen, CharacterName = CharacterNames.Citizen }], []));
        }
        return account;
    }

    [Fact]
    public void WithoutGoldABoosterOrAnAdvertOpensTheQueue()
    {
        var (payer, guest) = (Loser("مهسا", 10), Loser("بابک", 2));
        guest.Get("TryToBuy", guest.Offer("booster-3"));
        foreach (var account in (Guest[])[payer, guest])
        {
            Assert.True(account.Balance.Gold < 20);
            account.Get("CompleteProfileAge", ("birth_date", "1380-5-5"), ("age", 25));
            // The greeting news would cover the menu.
            foreach (var news in House.Content.News) account.Get("SeenNews", ("news_id", news.Id));
            account.Get("VersionGift", ("bundle_version_code", House.Content.BuildNumber));
            account.Unpack();
            var phone = Phone(account.Name, account);
            var seat = phone.Scenes.Find<MasterWorkerMatchMakeHud>()!.seat;
            Assert.Equal((20, account == guest), (seat.Price, seat.Guest.Length > 0));
            Press(phone, "Play");
            Town.Until(() => Queue(phone).IsVisible != phone.Scenes.All<NotEnoughGoldView>().Any(static view => view.IsVisible));
            Assert.Equal(account == guest, Queue(phone).IsVisible);
            if (account == guest) continue;
            // After two more touches he waits with the others.
            Town.Until(() => phone.Scenes.All<NotEnoughGoldView>().Single().buttonFreeGold is { IsActive: true, Interactable: true });
            Press(phone, "Free gold");
            Town.Until(() => phone.Scenes.All<PosterView>().Single().buttonDone is { IsActive: true, Interactable: true }, 8);
            Press(phone, "Seen");
            Town.Until(() => Queue(phone).IsVisible);
            Assert.InRange(account.Balance.Gold, 20, 40);
        }
        Assert.Empty(Town.Errors);
    }

    /// <param name="isImpatient">Whether he tries everything while his line is still cut.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverFellOutOfTheQueueAsHisMatchBeganIsLedThere(bool isImpatient)
    {
        var phone = Phone("مهسا");
        Button? Answer(string text) => phone.Scenes.All<Button>().FirstOrDefault(one => one.Canvas is not null && one.Text == text);
        void Touch(string answer)
        {
            Town.Until(() => Answer(answer) is not null, 30);
            Town.Clock.Run(.5);
            phone.Do(() => phone.The<Input>().TapOn(Answer(answer)!));
        }

        Town.ServersStartLate = true;
        Press(phone, "Play");
        Town.Until(() => phone.Scenes.Find<MasterWorkerMatchMakeHud>()!.IsMatchStarting, 40);
        Town.Network.Cut(phone);
        Town.Clock.Add(Town.Servers.Single());
        Town.Clock.Run(12);
        if (isImpatient)
        {
            var api = "";
            phone.Do(() => api = DataBaseManager.Urls.BaseUrl);
            phone.Do(() => DataBaseManager.SetUrl("http://127.0.0.1:1/api/"));
            foreach (var attempt in (string[])["دوباره می‌آیم", "دوباره امتحان کن"])
            {
                Touch(attempt);
                Town.Clock.Run(2);
                phone.Do(() => phone.The<Input>().Tap(new(5, 5)));
            }
            phone.Do(() => DataBaseManager.SetUrl(api));
        }
        Town.Network.Restore(phone);
        Touch(isImpatient ? "بنشین سر میز" : "دوباره می‌آیم");
        Touch("برمی‌گردم سر میز");
        Town.Until(() => IsInMatch(phone), 20);
        Assert.Single(Town.Servers);
    }

    [Fact]
    public void ALostPlaceInTheQueueCanBeTakenAgain()
    {
        var phone = Phone("مهسا");
        Button? Answer(string text) => phone.Scenes.All<Button>().FirstOrDefault(one => one.Canvas is not null && one.Text == text);
        void Again(string answer)
        {
            Town.Until(() => Answer(answer) is not null && Queue(phone).IsHidden, 45);
            Town.Clock.Run(.5);
            phone.Do(() => phone.The<Input>().TapOn(Answer(answer)!));
            Town.Until(() => Queue(phone).State == ViewState.Visible);
        }

        Town.ServersFail = true;
        Press(phone, "Play");
        Again("یک میز دیگر");
        Town.Network.Cut(Town.Balancer);
        Town.Until(() => Answer("دوباره می‌آیم") is not null, 30);
        Town.Network.Restore(Town.Balancer);
        Again("دوباره می‌آیم");
        Town.ServersFail = false;
        Town.Until(() => IsInMatch(phone), 40);
    }
}
