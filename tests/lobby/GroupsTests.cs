using Tarnwick.Lobby;
using Tarnwick.Services.Api;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Lobby;

/// <summary>Players found a group, admit each other, talk and part again, all by touching and reading.</summary>
public sealed class GroupsTests : IDisposable
{
    static readonly ApiContent rich = House.Read(static () => new() { Codes = new([new("گنج", new("1", 500))]) });

    readonly SocialTown town = new(rich);

    public void Dispose() => town.Dispose();

    SocialPhone Rich(string name)
    {
        var phone = town.Phone(name);
        phone.Guest.Get("ClaimGiftCode", ("gift_code", "گنج"));
        phone.Guest.Unpack();
        phone.Tap("Social");
        phone.Tap("Groups");
        return phone;
    }

    static EnumGroupStat? StateOf(SocialPhone phone, string group) => phone.Client.Groups.GetValueOrDefault(group)?.Stat;

    /// <summary>Founds a group by touches, and returns its code.</summary>
    string Found(SocialPhone founder, string name, bool isOpen = false)
    {
        founder.Tap("Create group");
        founder.Type("Group name", name);
        founder.Type("Group description", "هر شب ساعت نه، بی‌تعارف.");
        if (isOpen) founder.Process.Do(() => founder.Seen<GroupForm>()[0].toggleOpen.IsOn = true);
        founder.Tap("Group rules");
        // The rules can't be accepted before there was time to read them.
        founder.Tap("Agree to rules");
        Assert.True(founder.Seen<GroupRules>().Count == 1);
        town.Clock.Run(5);
        founder.Tap("Agree to rules");
        // Several touches found and charge only one group.
        founder.Process.Do(() =>
        {
            for (var i = 0; i < 3; i++) founder.Seen<GroupForm>()[0].buttonSave.Press();
        });
        town.Until(() => founder.Client.Groups.Values.Any(known => known.Group.Name == name));
        return founder.Client.Groups.Values.First(known => known.Group.Name == name).Group.Id;
    }

    [Fact]
    public void ThreePlayersFoundUseUpgradeAndCloseAGroup()
    {
        var (a, b, c) = (Rich("مهسا"), Rich("بابک"), Rich("نگار"));
        var before = a.Guest.Balance.Gems;
        var id = Found(a, "رفیقان شب");
        Assert.Equal(before - 20, a.Guest.Balance.Gems);

        // Found by name and by code.
        var persianCode = string.Concat(id.ToLowerInvariant().Select(static c => char.IsDigit(c) ? (char)('۰' + c - '0') : c));
        foreach (var (phone, wanted) in new[] { (b, "رفيقان"), (c, persianCode) })
        {
            phone.Tap("Search groups");
            phone.Type("Search group", wanted);
            phone.Tap("Find group");
            phone.TapLine("رفیقان شب");
            phone.Tap("Join group");
            town.Until(() => StateOf(phone, id) == EnumGroupStat.JoinRequest);
        }
        town.Until(() => a.Client.NewsOf(id) == 2);
        a.TapLine("رفیقان شب");
        a.Tap("Members");
        a.Tap("Group requests");
        a.Tap("Yes", "بابک");
        a.Tap("Yes", "نگار");
        // Players who were waiting for admission are taken to the others at once.
        town.Until(() => b.Seen<ChatPage>().Count > 0 && c.Seen<ChatPage>().Count > 0);
        a.Tap("Back");
        a.Tap("Messages");
        b.Write("سلام به همه");
        town.Until(() => a.ShowsText("سلام به همه") && c.ShowsText("سلام به همه"));

        // Only leaders can post announcements. Absent members find them later.
        b.Tap("Shares");
        town.Clock.Run(1);
        Assert.DoesNotContain(b.Seen<Button>(), static button => button.Name == "Send");
        a.Tap("Members");
        a.TapLine("بابک");
        a.Answer("دستیارش کن");
        town.Until(() => StateOf(b, id) == EnumGroupStat.Admin && b.Seen<Button>().Any(static button => button.Name == "Send"));
        b.Write("جمعه میز می‌چینیم");
        town.Until(() => c.Client.Unread(id) == 1 && c.ShowsText("اعلان‌ها · 1"));
        c.Tap("Shares");
        town.Until(() => c.ShowsText("جمعه میز می‌چینیم") && c.Client.Unread(id) == 0);

        // One more level, charged once for several touches.
        var purse = b.Guest.Balance.Gems;
        b.Tap("Members");
        b.Tap("Offer upgrade");
        town.Until(() => b.Seen<UiContentUpgradeGroup>().Count == 1);
        town.Clock.Run(.4);
        // Nobody pays by a key.
        b.Process.Do(() => b.Process.The<Input>().KeyDown(Key.Enter));
        town.Clock.Run(1);
        Assert.Equal(purse, b.Guest.Balance.Gems);
        b.Process.Do(() =>
        {
            var buy = b.Seen<Button>().Last(static button => button.Name == "Upgrade");
            for (var i = 0; i < 3; i++) buy.Press();
        });
        town.Until(() => c.Client.Groups[id].Group is { Level: 2, MaxCount: 20 });
        Assert.Equal(purse - 50, b.Guest.Balance.Gems);

        // An expelled member's window closes, and the others read about it.
        a.TapLine("نگار");
        a.Answer("از گروه بردار");
        town.Until(() => c.Seen<UiContentDirectChat>().Count == 0 && StateOf(c, id) is null);
        a.Tap("Messages");
        town.Until(() => a.ShowsText("نگار به خواست مهسا از گروه رفت."));

        a.Tap("Chat options");
        a.Answer("گروه را ببند");
        a.Answer("ببندش");
        town.Until(() => a.Client.Groups.Count + b.Client.Groups.Count == 0
            && a.Seen<UiContentDirectChat>().Count + b.Seen<UiContentDirectChat>().Count == 0);
        Assert.Empty(town.Errors);
    }

    /// <summary>A leader can ban who keeps knocking, even a helper who wasn't one yet when the notices went out.</summary>
    [Fact]
    public void ANewHelperCanBanWhoAsksToJoin()
    {
        var (a, b, c) = (Rich("مهسا"), Rich("بابک"), town.Member("نگار"));
        var id = Found(a, "رفیقان شب");
        b.Guest.Get("GroupRequest", ("request", "Join"), ("group_id", id));
        a.Guest.Get("GroupRequest", ("request", "Accept"), ("group_id", id), ("target_unique_id", b.Guest.Id));
        c.Get("GroupRequest", ("request", "Join"), ("group_id", id));
        b.TapLine("رفیقان شب");
        b.Tap("Members");
        Assert.DoesNotContain(b.Seen<Button>(), static button => button.Name == "Group requests");
        a.Guest.Get("GroupRequest", ("request", "Promote"), ("group_id", id), ("target_unique_id", b.Guest.Id));
        b.Tap("Group requests");
        b.TapLine("نگار");
        b.Answer("دیگر راهش نده");
        town.Until(() => b.ShowsText("کسی پشت در نیست"));
        b.Tap("Banned");
        town.Until(() => b.ShowsText("نگار"));
        // Who is no longer a helper loses sight of the door.
        a.Guest.Get("GroupRequest", ("request", "Demote"), ("group_id", id), ("target_unique_id", b.Guest.Id));
        town.Until(() => b.Seen<GroupDoor>().Count == 0);
        Assert.Empty(town.Errors);
    }

    [Fact]
    public void ARequestCanBeRefusedAmongTheNews()
    {
        var (a, b, c) = (Rich("مهسا"), Rich("بابک"), Rich("نگار"));
        var id = Found(a, "رفیقان شب");
        foreach (var phone in new[] { b, c }) phone.Guest.Get("GroupRequest", ("request", "Join"), ("group_id", id));
        a.Tap("News");
        town.Until(() => a.Client.NewsOf(id) == 2);
        a.Tap("No", "بابک");
        a.Tap("Yes", "نگار");
        town.Until(() => StateOf(c, id) == EnumGroupStat.Member);
        town.Until(() => StateOf(b, id) is null);
        Assert.Empty(town.Errors);
    }

    /// <summary>Its leaders can still enlarge it, so they mustn't read that it takes no more members.</summary>
    [Fact]
    public void AFullGroupHasNoRoomForNow()
    {
        var a = Rich("مهسا");
        var id = Found(a, "رفیقان شب");
        var guests = Enumerable.Range(1, 10).Select(number => town.Member($"مهمان {number}")).ToArray();
        foreach (var guest in guests) guest.Get("GroupRequest", ("request", "Join"), ("group_id", id));
        foreach (var guest in guests[1..]) a.Guest.Get("GroupRequest", ("request", "Accept"), ("group_id", id), ("target_unique_id", guest.Id));
        a.TapLine("رفیقان شب");
        a.Tap("Members");
        a.Tap("Group requests");
        a.Tap("Yes", "مهمان 1");
        town.Until(() => a.ShowsText("فعلاً جا نیست"));
    }

    /// <summary>Open groups are joined at once. The player chooses which of his groups is shown beside his name.</summary>
    [Fact]
    public void OneOfAPlayersGroupsIsShownBesideHisName()
    {
        var (a, b) = (Rich("مهسا"), Rich("بابک"));
        var open = Found(a, "چای خورها", isOpen: true);
        b.Tap("Search groups");
        b.TapLine("چای خورها");
        b.Tap("Join group");
        town.Until(() => b.Seen<ChatPage>().Count > 0);
        b.Tap("Back");
        b.Tap("Back");
        Found(b, "قندان");
        Found(b, "استکان ها");
        // A player can be in three groups.
        b.Tap("Create group");
        town.Until(() => b.ShowsText("برای گروه دیگری جا نداری"));
        town.Clock.Run(.4);
        b.Process.Do(() => b.Process.The<Input>().Tap(new(225, 900)));
        town.Clock.Run(.5);
        b.Tap("Back");

        b.Tap("Me");
        b.Tap("Shown group");
        b.TapLine("چای خورها");
        town.Until(() => b.Guest.Get("GetGroups")["selected_group_id"]!.GetValue<string>() == open);
        a.TapLine("چای خورها");
        a.Tap("Members");
        a.TapLine("بابک");
        a.Answer("نمایه‌اش");
        town.Until(() => a.Seen<UiContentUserGroup>().Any(static shown => shown.Below<Label>().Any(static label => label.Text == "چای خورها")));
        // From there he opens another of the player's groups, as a stranger.
        a.Tap("Shown group");
        a.TapLine("قندان");
        town.Until(() => a.Seen<Button>().Any(static button => button.Name == "Join group"));
        // The first group's page is still open below; this returns to it.
        void PressUppermost(string line)
        {
            town.Clock.Run(1);
            a.Process.Do(() => a.Seen<SocialLine>().Last(one => one.Below<Label>().Any(label => label.Text == line)).Press());
        }
        PressUppermost("بابک");
        a.Answer("نمایه‌اش");
        a.Tap("Shown group");
        PressUppermost("چای خورها");
        town.Until(() => a.Seen<UiContentDirectChat>()[^1].Title.Text == "چای خورها");
        Assert.Empty(town.Errors);
    }

    /// <summary>Old results would look like those of the new search.</summary>
    [Fact]
    public void AFailedSearchShowsNoOldResults()
    {
        var (a, b) = (town.Member("بابک"), town.Phone("مهسا"));
        a.Get("RequestToCreateGroup", ("group_name", "چای خورها"));
        b.Tap("Social");
        b.Tap("Groups");
        b.Tap("Search groups");
        town.Until(() => b.ShowsText("چای خورها"));
        b.Process.Do(static () => DataBaseManager.SetUrl("http://127.0.0.1:1/"));
        b.Type("Search group", "قندان");
        b.Tap("Find group");
        town.Until(() => b.ShowsText("اینترنت قطع است") && !b.ShowsText("چای خورها"));
    }

    /// <summary>No other window may cover the gems, and they must lie in the visible part of the bazaar.</summary>
    [Fact]
    public void APlayerWithoutGemsForAGroupIsLedToTheBazaar()
    {
        var a = town.Phone("مهسا");
        a.Guest.Get("RequestToCreateGroup", ("group_name", "قندان"));
        a.Tap("Social");
        a.Tap("Groups");
        a.Tap("Create group");
        a.Type("Group name", "رفیقان شب");
        a.Tap("Group rules");
        town.Clock.Run(6);
        a.Tap("Agree to rules");
        a.Tap("Save group");
        a.Answer("ببینم");
        town.Until(() => a.Seen<LobbyWindow>().Count == 0 && a.Seen<UiContentStore>().FirstOrDefault(static shop => shop.Shop == "Gem") is { } gems
            && a.Process.Shows(gems));
        Assert.Single(a.Client.Groups);
        Assert.Empty(town.Errors);
    }

    /// <summary>Leaders choose the emblem. What the group's level doesn't allow can be seen, but not chosen.</summary>
    [Fact]
    public void AnEmblemUsesOnlyPartsOfTheGroupsLevel()
    {
        var a = Rich("مهسا");
        var id = Found(a, "رفیقان شب");
        a.TapLine("رفیقان شب");
        a.Tap("Members");
        a.Tap("Edit group");
        a.Tap("Change emblem");
        a.Tap("SymbolIcon Crown");
        a.Tap("Take emblem");
        Assert.Single(a.Seen<SymbolPicker>());
        a.Tap("SymbolIcon Moon");
        a.Tap("SymbolBackground Tile");
        a.Tap("Take emblem");
        var purse = a.Guest.Balance.Gems;
        a.Tap("Save group");
        town.Until(() => a.Client.Groups[id].Group.AvatarUrl == """{"Background":"Tile","Frame":"Glass","Icon":"Moon"}""");
        Assert.Equal(purse, a.Guest.Balance.Gems);
        Assert.Empty(town.Errors);
    }
}
