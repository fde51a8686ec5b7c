using System.Net;
using System.Net.Sockets;
using Tarnwick.Lobby;
using Tarnwick.Scenes;
using Tarnwick.Services;
using Tarnwick.Services.Api;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Services;

/// <summary>Players who press what they see, from the menu to their table, with all services behind them.</summary>
public sealed class WayToTableTests : IDisposable
{
    readonly House house = new();
    readonly CancellationTokenSource end = new();
    readonly Town town;
    readonly string api;

    public WayToTableTests()
    {
        // The web API listens where the load balancer does, and tells phones so.
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        socket.Listen();
        var port = ((IPEndPoint)socket.LocalEndPoint!).Port;
        api = $"http://127.0.0.1:{port}/api/";
        town = new(new() { Port = port });
        town.Balancer.Do(() =>
        {
            town.Balancer.Use<IAccounts>(house.Backend);
            WebApi.Serve(socket, house.Backend, (request, error) => town.Errors.Add($"{request}: {error}"), end.Token).Detach("Web API");
        });
    }

    public void Dispose()
    {
        end.Cancel();
        end.Dispose();
        house.Dispose();
    }

    /// <summary>Somebody who has signed up and stands before the menu.</summary>
    /// <param name="account">His, if he has signed up before.</param>
    GameProcess Phone(string name, Guest? account = null)
    {
        var phone = town.Make(name);
        phone.Do(() =>
        {
            phone.The<Preferences>().Set("DeviceId", $"device of {name}");
            phone.The<Screen>().Resize(new(450, 1000));
            DataBaseManager.Setup(DataFile.Read<DataBaseUrls>("backend")! with { BaseUrl = api });
        });
        phone.Scenes.Define("Street", static () => []);
        Tarnwick.Scenes.Phone.Begin(phone, "Street");
        town.Clock.Add(phone);
        town.Clock.Run(.2);
        town.Clock.Await(phone, async () =>
        {
            PublicData.Instance.dataHandler.Add("ReleaseStore", "bazaar");
            var known = await VellApi.KnockKnock("-1");
            var key = known.DeviceStatusInfo!.RequestKey;
            Assert.True(account is null ? (await VellApi.TryToSignup(key, true, "Female", name)).Success : (await VellApi.DirectSignin(key, account.Key)).Success);
            PublicData.Instance.dataHandler.Add(PublicDataKeys.UniqId, VellApi.UniqueId);
            PublicData.Instance.dataHandler.Add(PublicDataKeys.DisplayName, name);
            await MasterJobManager.DoJob(new MasterJobInitAuthorizationManager());
            await GameProcess.Current.Scenes.Load(LobbyScene.Name);
        });
        town.Clock.Run(1);
        return phone;
    }

    static void Press(GameProcess phone, string button) =>
        phone.Do(() => phone.The<Input>().TapOn(phone.Scenes.All<Button>().First(one => one.Name == button)));

    static QueueView Queue(GameProcess phone) => phone.Scenes.Find<MasterWorkerMatchMakeHud>()!.view;

    static bool Sits(GameProcess phone) => phone.Scenes.Find<PublicData>()!.dataHandler.Text(PublicDataKeys.OwnerId).Length > 0;

    [Fact]
    public void TwoStrangersAndTheRegularsMeetAtATable()
    {
        var (first, second) = (Phone("مهسا"), Phone("بابک"));
        Press(first, "Play");
        town.Until(() => Queue(first).IsVisible);
        town.Clock.Run(4);
        Press(second, "Play");
        town.Until(() => Queue(second).State == ViewState.Visible);
        second.Do(() => Queue(second).messageInputField.Text = "سلام");
        Press(second, "Send");
        town.Until(() => Queue(first).messageList.Count == 1 && Queue(second).messageList.Count == 1);
        var said = Queue(first).messageList[0];
        Assert.Equal(("بابک", "سلام", false, true), (said.DisplayName, said.Message, said.IsMine, Queue(second).messageList[0].IsMine));

        town.Until(() => Sits(first) && Sits(second), 40);
        Assert.True(Assert.Single(town.Servers).Has<MatchData>(out var match));
        Assert.Equal(["مهسا", "بابک"], match.DisplayNames[..2]);
        Assert.Equal(10, match.DisplayNames.Distinct().Count());
        Assert.Empty(town.Errors);
    }

    [Fact]
    public void OnlyWhoeverChoseTheSameGameMeets()
    {
        var (first, second) = (Phone("مهسا"), Phone("بابک"));
        Press(first, "Hybird");
        foreach (var phone in (GameProcess[])[first, second]) Press(phone, "Play");
        town.Until(() => Sits(first) && Sits(second), 40);

        var matches = town.Servers.Select(static server => server.Has<MatchData>(out var match) ? match : null!).ToArray();
        Assert.Equal(["Classic بابک", "Hybird مهسا"], matches.Select(static match => $"{match.SetupName} {match.DisplayNames[0]}").Order());
        var deck = DeckInformation.Read(matches.First(static match => match.SetupName == "Hybird").Deck);
        Assert.Contains(CharacterNames.Hybird_Independent_Joker, deck.Roles);
        Assert.Equal((10, .4f), (deck.Roles.Length, deck.Pace));
        Assert.Empty(town.Errors);
    }

    /// <summary>Pays for so many matches, and wins nothing there.</summary>
    Guest Loser(string name, int matches)
    {
        var account = house.Guest(name);
        for (var i = 0; i < matches; i++)
        {
            var id = $"{name} {i}";
            house.Backend.MatchBegan(new() { MatchId = id, Port = 0, UniqIds = [account.Id], deviceIds = [account.Device] }, new Dictionary<string, string>());
            house.Backend.MatchEnded(id, new(id, TeamNames.Mafia, 60, 1, Scored: true,
                [new() { UniqId = account.Id, Team = TeamNames.Citizen, CharacterName = CharacterNames.Citizen }], []));
        }
        return account;
    }

    [Fact]
    public void WithoutGoldOnlyAGuestOfTheHouseSitsDown()
    {
        var (payer, guest) = (Loser("مهسا", 10), Loser("بابک", 2));
        guest.Get("TryToBuy", guest.Offer("booster-3"));
        foreach (var account in (Guest[])[payer, guest])
        {
            Assert.True(account.Purse.Gold < 20);
            account.Get("CompleteProfileAge", ("birth_date", "1380-5-5"), ("age", 25));
            // What greets him would stand before the menu.
            foreach (var news in House.Content.News) account.Get("SeenNews", ("news_id", news.Id));
            account.Get("VersionGift", ("bundle_version_code", 32));
            account.Unpack();
            var phone = Phone(account.Name, account);
            var seat = phone.Scenes.Find<MasterWorkerMatchMakeHud>()!.seat;
            Assert.Equal((20, account == guest), (seat.Price, seat.Guest.Length > 0));
            Press(phone, "Play");
            town.Until(() => Queue(phone).IsVisible != phone.Scenes.All<NotEnoughGoldView>().Any(static view => view.IsVisible));
            Assert.Equal(account == guest, Queue(phone).IsVisible);
            if (account == guest) continue;
            // Two more touches, and he waits with the others.
            town.Until(() => phone.Scenes.All<NotEnoughGoldView>().Single().buttonFreeGold is { IsActive: true, Interactable: true });
            Press(phone, "Free gold");
            town.Until(() => phone.Scenes.All<PosterView>().Single().buttonDone is { IsActive: true, Interactable: true }, 8);
            Press(phone, "Seen");
            town.Until(() => Queue(phone).IsVisible);
            Assert.InRange(account.Purse.Gold, 20, 40);
        }
        Assert.Empty(town.Errors);
    }

    [Fact]
    public void WhoeverLosesHisPlaceIsOfferedAnother()
    {
        var phone = Phone("مهسا");
        Button? Answer(string text) => phone.Scenes.All<Button>().FirstOrDefault(one => one.Canvas is not null && one.Text == text);
        void Again(string answer)
        {
            town.Until(() => Answer(answer) is not null && Queue(phone).IsHidden, 45);
            town.Clock.Run(.5);
            phone.Do(() => phone.The<Input>().TapOn(Answer(answer)!));
            town.Until(() => Queue(phone).State == ViewState.Visible);
        }

        town.ServersFail = true;
        Press(phone, "Play");
        Again("یک میز دیگر");
        town.Network.Cut(town.Balancer);
        town.Until(() => Answer("دوباره می‌آیم") is not null, 30);
        town.Network.Restore(town.Balancer);
        Again("دوباره می‌آیم");
        town.ServersFail = false;
        town.Until(() => Sits(phone), 40);
    }
}
