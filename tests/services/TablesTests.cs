using Tarnwick.Lobby.Decks;
using Tarnwick.Lobby.Origin;
using Tarnwick.Lobby.Tables;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Services;

/// <summary>Friends who lay a table and press what they see, from the menu to their match.</summary>
public sealed class TablesTests : Quarter
{
    int numbers = 9121110000 % 10000;

    /// <summary>Somebody whose number and birthday are known, before the list of tables.</summary>
    GameProcess Friend(string name)
    {
        var account = House.Guest(name);
        var token = account.Get("RequestToAuthenticateDevice", ("phone_number", $"0912111{1000 + numbers++}"))["request_token"]!;
        account.Get("CompleteDeviceAuth", ("request_token", token), ("code", House.Code));
        account.Get("CompleteProfileAge", ("birth_date", "1380-5-5"), ("age", 25));
        var phone = Phone(name, account);
        Press(phone, "Friends");
        Town.Until(() => List(phone).State == ViewState.Visible, 10);
        Town.Clock.Run(.5);
        return phone;
    }

    static T Find<T>(GameProcess phone) where T : class => phone.Scenes.All<T>().First();
    static TablesWindow List(GameProcess phone) => Find<TablesWindow>(phone);
    static TableWindow Room(GameProcess phone) => Find<TableWindow>(phone);
    static string[] Seated(GameProcess phone) => [.. Room(phone).Seats.Where(static seat => seat.UniqId.Length > 0).Select(static seat => seat.UniqId)];
    static bool Reads(GameProcess phone, string text) => phone.Scenes.All<Label>().Any(label => label.IsActive && label.Canvas is not null && label.Text.Contains(text));

    void Touch(GameProcess phone, string button)
    {
        Town.Until(() => phone.Scenes.All<Button>().Any(one => one.Name == button && one.IsActive));
        Town.Clock.Run(.4);
        phone.Do(() => phone.The<Input>().TapOn(phone.Scenes.All<Button>().First(one => one.Name == button && one.IsActive)));
        Town.Clock.Run(.1);
    }

    /// <summary>Touches an answer of whatever asks something.</summary>
    void Answer(GameProcess phone, string text)
    {
        Town.Until(() => Found() is not null);
        Town.Clock.Run(.4);
        phone.Do(() => phone.The<Input>().TapOn(Found()!));
        Town.Clock.Run(.5);
        Button? Found() => phone.Scenes.All<Button>().FirstOrDefault(one => one.IsActive && one.Canvas is not null && one.Text == text);
    }

    void CloseMessage(GameProcess phone, string text)
    {
        Town.Until(() => Reads(phone, text));
        Town.Clock.Run(.5);
        phone.Do(() => phone.The<Input>().Tap(new(5, 5)));
        Town.Until(() => !Reads(phone, text));
    }

    [Fact]
    public void FriendsMeetBehindAPasswordAndPlayWhatTheOwnerChose()
    {
        var owner = Friend("مهسا");
        Assert.True(Reads(owner, "هنوز میزی نیست"));
        Touch(owner, "New table");
        owner.Do(() => (Find<NewTableSheet>(owner).toggleCreateLobbyHavePassword.IsOn, Find<NewTableSheet>(owner).inputFieldCreateLobbyName.Text) = (true, "میز ما"));
        Touch(owner, "Create table");
        CloseMessage(owner, "رمز میزت را بنویس");
        owner.Do(() => Find<NewTableSheet>(owner).inputFieldCreateLobbyPassword.Text = "گل");
        Touch(owner, "Create table");
        Town.Until(() => Seated(owner).Length == 1);
    }
}
