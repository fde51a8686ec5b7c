using System.Text.Json;
using Tarnwick.Lobby;

namespace Tarnwick.Tests.Lobby;

/// <summary>Players put their own decks together, and play them with friends.</summary>
public sealed class DeckTests : IDisposable
{
    readonly SocialTown town = new();

    public void Dispose() => town.Dispose();

    static DeckWindow Window(SocialPhone phone) => phone.Process.Scenes.Loaded.SelectMany(static scene => scene.Below<DeckWindow>(alsoInactive: true)).First();

    /// <summary>Opens the decks from a new table, as its owner does.</summary>
    static void OpenFromTable(SocialPhone phone)
    {
        phone.Tap("Friends");
        phone.Town.Clock.Run(1);
        phone.CloseExplanations();
        phone.Tap("New table");
        phone.Tap("Deck editor");
    }

    void Refuses(SocialPhone phone, string why)
    {
        phone.Tap("Save deck");
        Hears(phone, why);
        Assert.True(Window(phone).Edits);
    }

    void Hears(SocialPhone phone, string message)
    {
        town.Until(() => phone.ShowsText(message), what: message);
        town.Clock.Run(.5);
        phone.Process.Do(() => phone.Process.The<Input>().Tap(new(5, 5)));
        town.Until(() => !phone.ShowsText(message));
    }

    static void Lay(SocialPhone phone, int place, CharacterNames role)
    {
        phone.Tap($"Place {place}");
        phone.Process.Do(() => phone.Seen<Button>().Last(one => one.Name == $"{role}").Press());
        phone.Town.Clock.Run(.4);
    }

    [Fact]
    public void UnsavedChangesEndWithTheWindow()
    {
        var phone = town.Phone("مهسا");
        OpenFromTable(phone);
        phone.Tap("New deck");
        phone.Type("Deck name", "نیمه‌کاره");
        phone.Tap("Back");
        town.Clock.Run(1);
        phone.Tap("Deck editor");
        town.Clock.Run(1);
        Assert.False(Window(phone).Edits);
    }

    [Fact]
    public void AnEditedDeckIsSavedAndPlayedAtThePlayersTable()
    {
        const string Name = "بچه‌های محله";
        var phone = town.Phone("مهسا");
        OpenFromTable(phone);
        // The built-in deck stays unchanged.
        phone.Tap("Edit deck");
        Refuses(phone, "این مال قهوه‌خانه است");
        phone.Tap("Discard deck");
        phone.Tap("New deck");
        Refuses(phone, "اسم ندارد");
        phone.Type("Deck name", "میز  ما");
        Refuses(phone, "فاصله");
        phone.Type("Deck name", "میز؟!");
        Refuses(phone, "این نشانه‌ها نمی‌شود");
        phone.Type("Deck name", Name);
        Lay(phone, 0, CharacterNames.MafiaNegotiator);
        Lay(phone, 11, CharacterNames.MafiaSimple);
        Lay(phone, 2, CharacterNames.Citizen);
        Refuses(phone, "نقش کم است");
        Lay(phone, 3, CharacterNames.Detective);
        Refuses(phone, "مافیا زیاد است");
        Lay(phone, 4, CharacterNames.Doctor);
        phone.Process.Do(() =>
        {
            // A look at another variant changes nothing.
            var setups = Window(phone).dropDownSetups;
            var mine = setups.Value;
            setups.Value = setups.Options.Count - 1;
            setups.Value = mine;
            phone.Seen<Slider>().First(static one => one.Name == "Speak time").Value = 15;
            phone.Seen<Toggle>().First(static one => one.Name == "Offers can be refused").IsOn = true;
        });
        phone.Tap("Save deck");
        town.Until(() => !Window(phone).Edits);
        phone.Process.Quit();

        phone = town.Phone(phone.Guest);
        OpenFromTable(phone);
        phone.Process.Do(() => phone.Seen<DropDown>().Last(static one => one.Name == "Decks").Value = 9);
        Assert.Equal(Name, Window(phone).inputDeckName.Text);
        // Once a changed deck is saved, it is selected.
        phone.Tap("Edit deck");
        phone.Tap("Save deck");
        town.Until(() => !Window(phone).Edits);
        phone.Tap("Back");
        phone.Tap("Create table");

        // A guest looks at the deck before he joins, and again at the table.
        var friend = town.Phone("بابک");
        friend.Tap("Friends");
        town.Clock.Run(1);
        friend.CloseExplanations();
        foreach (var way in (string[])["Show deck", "Table deck"])
        {
            friend.Tap(way);
            town.Until(() => friend.ShowsText(Name) && friend.ShowsText("15 ثانیه") && friend.ShowsText("نه گفتن به مافیا"), what: way);
            friend.Tap("Place 0");
            town.Until(() => friend.ShowsText("چرا بکشی وقتی می‌توانی بخری؟"));
            friend.Tap("CloseRole");
            friend.Tap("Back");
            if (way == "Show deck") friend.Tap("Join table");
        }
        friend.Tap("Ready");
        phone.Tap("Start");
        Hears(phone, "چند جا خالی مانده");
        phone.Tap("Start");
        town.Until(() => town.Servers.Count == 1, 20);

        Assert.True(town.Servers[0].Has<MatchData>(out var match));
        var deck = DeckInformation.Read(match.Deck);
        Assert.Equal(("Classic", Name, 15, true), (match.SetupName, deck.Name, deck.Settings.SpeakTime, deck.OffersCanBeRefused));
        Assert.Equal([CharacterNames.MafiaNegotiator, CharacterNames.MafiaSimple, CharacterNames.Citizen, CharacterNames.Detective,
            CharacterNames.Doctor], deck.Roles);
        var spoke = false;
        town.Servers[0].Do(() => MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent _) => spoke = true));
        town.Until(() => spoke, 200);
        Assert.Empty(town.Errors);
    }

    [Fact]
    public void UnreadableOrUnsavedDecksDoNotAffectTheOthers()
    {
        var guest = town.Member("مهسا");
        guest.Get("AddNewPlayerData", ("key", "Deck-List"), ("value", """[{"Name":5},7,null,{"Name":"خوب","Roles":[2,4,7,7,-1]}]"""));
        var phone = town.Phone(guest);
        OpenFromTable(phone);
        phone.Process.Do(() => MasterJobManager.DoJob(new MasterJobOpenDeckEditor("خوب")).Detach(this));
        phone.Tap("Edit deck");
        phone.Type("Deck name", "بهتر");
        DataBaseUrls? urls = null;
        phone.Process.Do(() =>
        {
            urls = DataBaseManager.Urls;
            DataBaseManager.Setup(urls with { BaseUrl = "http://127.0.0.1:9/" });
        });
        Refuses(phone, "وصل");
        phone.Process.Do(() => DataBaseManager.Setup(urls!));
        phone.Tap("Save deck");
        town.Until(() => !Window(phone).Edits);
        Assert.Equal(["خوب", "بهتر"], Kept());
        phone.Tap("Delete deck");
        town.Until(() => Kept() is ["خوب"]);
        phone.Tap("Delete deck");
        Hears(phone, "مال قهوه‌خانه است");

        string[] Kept() => [.. JsonSerializer.Deserialize<DeckInformation[]>(town.Clock.Await(phone.Process, () => VellApi.GetCustomData("Deck-List"))!)!
            .Select(static deck => deck.Name)];
    }

    [Fact]
    public void ANewDeckReplacesAnotherOneOnlyIfThePlayerAgrees()
    {
        var guest = town.Member("مهسا");
        guest.Get("AddNewPlayerData", ("key", "Deck-List"), ("value", """[{"Name":"ما","Roles":[2,4,7,7]}]"""));
        var phone = town.Phone(guest);
        OpenFromTable(phone);
        phone.Tap("New deck");
        phone.Type("Deck name", "ما");
        CharacterNames[] roles = [CharacterNames.MafiaSimple, CharacterNames.Citizen, CharacterNames.Detective, CharacterNames.Doctor];
        foreach (var (place, role) in roles.Index()) Lay(phone, place, role);
        Refuses(phone, "آن یکی پاک می‌شود");
        Assert.NotEqual(roles, Assert.Single(Kept()).Roles);

        phone.Tap("Save deck");
        town.Until(() => phone.ShowsText("پاک شود"));
        town.Clock.Run(.5);
        phone.Process.Do(() => phone.Seen<Button>().Last(static one => one.Text == "پاک شود").Press());
        town.Until(() => !Window(phone).Edits);
        Assert.Equal(roles, Assert.Single(Kept()).Roles);
        Assert.Empty(town.Errors);

        DeckInformation[] Kept() => JsonSerializer.Deserialize<DeckInformation[]>(town.Clock.Await(phone.Process, () => VellApi.GetCustomData("Deck-List"))!)!;
    }

    [Theory, InlineData(450, 1000), InlineData(360, 640), InlineData(1280, 800)]
    public void TwelveRolesFitOnTheScreen(int width, int height)
    {
        var phone = town.Phone("مهسا");
        phone.Process.Do(() => phone.Process.The<Screen>().Resize(new(width, height)));
        phone.CloseExplanations();
        phone.Process.Do(() => MasterJobManager.DoJob(new MasterJobOpenDeckEditor("کلاسیک ۱۲ نفره")).Detach(this));
        Shoot("look");
        phone.Tap("Edit deck");
        Assert.True(Window(phone).Edits);
        phone.Process.Do(() => Window(phone).board.Put(11, null));
        Shoot("edit");
        phone.Tap("Place 1");
        Shoot("roles");
        phone.Process.Do(() =>
            MasterJobManager.DoJob(new MasterJobViewDeck(Window(phone).board.Read("نقش‌های همیشگی بچه‌های محله") with { OffersCanBeRefused = true },
            static () => { })).Detach(this));
        Shoot("viewer");
        Assert.Empty(town.Errors);

        void Shoot(string what)
        {
            town.Clock.Run(1);
            var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "screens")).FullName;
            phone.SavePicture(Path.Combine(folder, $"deck-{what}-{width}x{height}.png"));
        }
    }
}
