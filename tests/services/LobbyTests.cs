namespace Tarnwick.Tests.Services;

public class LobbyTests
{
    readonly Town town = new();
    readonly LobbyPhone owner, helper, guest;

    public LobbyTests()
    {
        (owner, helper, guest) = (town.Phone(1), town.Phone(2), town.Phone(3));
        foreach (var phone in (LobbyPhone[])[owner, helper, guest])
        {
            phone.Hear<MessageJoinLobbySuccess>();
            phone.Hear<MessageJoinLobbyFailed>();
            phone.Hear<MessageLeaveLobbySuccess>();
            phone.Hear<MessageLobbySettingChanged>();
            phone.Hear<MessageLobbyCustomDataChanged>();
            phone.Hear<MessageLobbyPlayerCustomDataChanged>();
            phone.Hear<MessagePlayerStatusesChanged>();
            phone.Hear<MessageMatchPlayersChanged>();
            phone.Hear<MessagePlayerReadyStateChanged>();
            phone.Hear<MessageLobbyIgnoredListChanged>();
            phone.Hear<MessageCustomLobbySendMessage>();
            phone.Hear<MessageMatchStarted>();
            phone.Hear<MessageMatchStartFailed>();
        }
        Create();
        Join(helper);
        town.Until(() => Statuses(owner) is "0 2");
        Join(guest);
        town.Until(() => Statuses(owner) is "0 2 2");
        owner.Send(CustomCommandNames.LobbyPlayerPromote, Lobby, new("OtherUniqId", helper.Id), Key);
        town.Until(() => Statuses(guest) is "0 1 2");
    }

    CustomDynamicData Lobby => new("LobbyId", owner.Last<MessageJoinLobbySuccess>()!.LobbyId);
    CustomDynamicData Key => new("PermissionKey", owner.Last<MessagePlayerStatusesChanged>()!.PermissionKey);
    CustomDynamicData HostKey => new("HostKey", Key.value);

    static string Statuses(LobbyPhone phone) =>
        string.Join(' ', phone.Last<MessagePlayerStatusesChanged>()?.Statuses.OrderBy(pair => pair.Key).Select(pair => pair.Value) ?? []);

    static LobbyPlayerInfo[] Players(LobbyPhone phone) =>
        phone.Last<MessageMatchPlayersChanged>()!.LobbyPlayerGroupInfos.Single(group => group.GroupName == "Player").PlayerInfos;

    void Create()
    {
        owner.Connect(EnumConnectMatchType.Custom,
            new("Type", "Custom"), new("Action", "Create"), new("LobbyName", "چای‌خانه"), new("MaxPlayer", 10), new("MinPlayer", 2),
            new("MaxWatchMan", 2), new("HavePassword", true), new("Password", "گل"), new("SetupId", "Sniper"), new("Color", 3),
            new("Deck", """{"Name":"ما","Roles":[2,4,7,7]}"""), new("DataCount", 1), new("Key0", "MutePlayers"), new("Value0", false));
        town.Until(() => owner.Last<MessagePlayerReadyStateChanged>() is not null);
    }

    void Join(LobbyPhone phone, string password = "گل") => phone.Connect(EnumConnectMatchType.Custom,
        new("Type", "Custom"), new("Action", "Join"), Lobby, new("Password", password), new("MedalId", 4), new("Secret", "no"));

    /// <summary>Accounts know a player's groups. Here, without accounts, the phone says them itself.</summary>
    [Fact]
    public void OnlyGroupsOfAHighLevelCanReserveATable()
    {
        const string Groups = """{"Groups":[{"group":{"id":"old","own_tables":true}},{"group":{"id":"young","own_tables":false}}]}""";
        foreach (var (group, isKept) in new[] { ("young", false), ("foreign", false), ("old", true) })
        {
            var phone = town.Phone(group.Length + 10);
            phone.Hear<MessageCreateMatchFailed>();
            phone.Hear<MessageJoinLobbySuccess>();
            phone.Connect(EnumConnectMatchType.Custom,
                new("Type", "Custom"), new("Action", "Create"), new("LobbyName", group), new("MaxPlayer", 10), new("MinPlayer", 2),
                new("Deck", """{"Name":"ما","Roles":[2,4,7,7]}"""),
                new("HaveGroupLimit", true), new("TargetGroupLimit", group), new("Groups", Groups));
            town.Until(() => phone.Last<MessageCreateMatchFailed>() is not null || phone.Last<MessageJoinLobbySuccess>() is not null);
            Assert.Equal((group, isKept), (group, phone.Last<MessageJoinLobbySuccess>() is not null));
        }

        void Change(string group) => owner.Send(CustomCommandNames.ChangeLobbySetting, Lobby, HostKey,
            new("Deck", """{"Name":"ما","Roles":[2,4,7,7]}"""), new("HaveGroupLimit", group.Length > 0), new("TargetGroupLimit", group));
        Change("old");
        Change("");
        town.Until(() => helper.Last<MessageLobbySettingChanged>() is not null);
        Assert.False(helper.Last<MessageLobbySettingChanged>()!.LobbySetting.HaveGroupLimit);
    }

    [Fact]
    public void MembersLearnOfEachOtherAndOfTheLobbysSettings()
    {
        var joined = guest.Last<MessageJoinLobbySuccess>()!;
        var (shown, data) = (joined.LobbySetting, Assert.Single(joined.CustomData));
        Assert.Equal(
            ("چای‌خانه", "Sniper", MatchType.Party, 10, "گل"),
            (joined.LobbyName, shown.Setup, shown.Type, shown.MaxPlayer, shown.Password));
        Assert.Equal(("MutePlayers", false), (data.key, data.value.boolValue));
        var members = Players(owner);
        Assert.Equal([owner.Name, helper.Name, guest.Name], members.Select(member => member.DisplayName));
        Assert.Equal(["MedalId"], members[2].Data.data.Select(entry => entry.key));

        guest.SendAs(owner.Id, CustomCommandNames.SendMessageToLobby, Lobby, new("DisplayName", owner.Name), new("Message", "سلام"));
        guest.Send(CustomCommandNames.ChangePlayerCustomData, Lobby, new("DataCount", int.MaxValue),
            new("UniqId0", guest.Id), new("Key0", "VoiceChat"), new("Value0", true),
            new("UniqId1", owner.Id), new("Key1", "VoiceChat"), new("Value1", true));
        town.Until(() => owner.Last<MessageLobbyPlayerCustomDataChanged>() is not null);
        var said = owner.Last<MessageCustomLobbySendMessage>()!;
        Assert.Equal((guest.Id, guest.Name), (said.UniqId, said.DisplayName));
        var changed = Assert.Single(owner.Last<MessageLobbyPlayerCustomDataChanged>()!.PlayerInfos);
        Assert.Equal((guest.Id, true), (changed.UniqId, changed.Data.Bool("VoiceChat")));
        Assert.Empty(town.Errors);
    }

    /// <summary>Every command that needs a rank, as the owner would send it.</summary>
    public static TheoryData<string, string[]> Privileges => new()
    {
        { CustomCommandNames.KickPlayer, ["KickId"] },
        { CustomCommandNames.ChangePlayerGroup, ["TargetUniqId"] },
        { CustomCommandNames.LobbyPlayerPromote, ["OtherUniqId"] },
        { CustomCommandNames.LobbyPlayerDemote, ["OtherUniqId"] },
        { CustomCommandNames.AddLobbyIgnoreId, ["IgnoredId"] },
        { CustomCommandNames.LobbyCustomDataChanged, [] },
        { CustomCommandNames.ChangeLobbySetting, [] },
        { CustomCommandNames.StartMatch, [] },
    };

    [Theory]
    [MemberData(nameof(Privileges))]
    public void ForgedCommandsChangeNothing(string command, string[] target)
    {
        CustomDynamicData[] wish(LobbyPhone at) =>
        [
            Lobby, .. target.Select(key => new CustomDynamicData(key, at.Id)), new("GroupName", "WatchMan"), new("Deck", """{"Roles":[2,4,7,7]}"""),
            new("DataCount", 1), new("Key0", "MutePlayers"), new("Value0", true),
        ];
        var before = owner.Count;

        // A guest who uses the owner's name and key, a guest with the key alone, the owner without it, and a helper against the owner.
        guest.SendAs(owner.Id, command, [.. wish(helper), HostKey, Key]);
        guest.Send(command, [.. wish(guest), HostKey, Key]);
        owner.Send(command, [.. wish(guest), new("HostKey", "guess"), new("PermissionKey", "guess")]);
        if (target.Length > 0) helper.Send(command, [.. wish(owner), HostKey, Key]);
        town.Clock.Run(0.5);

        Assert.Equal(before, owner.Count);
        Assert.Empty(town.Servers);
        Assert.Equal("", guest.Last<MessagePlayerStatusesChanged>()!.PermissionKey);
        owner.Send(command, [.. wish(helper), HostKey, Key]);
        town.Until(() => owner.Count > before);
    }

    [Fact]
    public void AKickedPlayerCannotRejoin()
    {
        var stranger = town.Phone(4);
        stranger.Hear<MessageJoinLobbyFailed>();
        void Refused(LobbyPhone phone, CustomMatchErrors error, string password = "گل")
        {
            Join(phone, password);
            town.Until(() => phone.Last<MessageJoinLobbyFailed>()?.Errors == error);
            // The phone disconnects by itself.
            town.Until(() => phone.Find<NetworkTransportUdp>().GetClients().Length == 0);
        }

        Refused(stranger, CustomMatchErrors.JoinLobbyWrongPassword, "خار");
        helper.Send(CustomCommandNames.AddLobbyIgnoreId, Lobby, new("IgnoredId", guest.Id), new("IgnoredName", guest.Name), HostKey);
        helper.Send(CustomCommandNames.KickPlayer, Lobby, new("KickId", guest.Id), HostKey);
        town.Until(() => guest.Last<MessageLeaveLobbySuccess>() is not null);
        Assert.True(owner.Last<MessageMatchPlayersChanged>() is { Kick: true, Leaved.Count: 1 });
        town.Until(() => guest.Find<NetworkTransportUdp>().GetClients().Length == 0);
        Refused(guest, CustomMatchErrors.JoinLobbyNotAllowed);
        Assert.Equal([owner.Id, helper.Id], Players(owner).Select(player => player.UniqId));

        // The remaining player becomes the owner.
        owner.Send(CustomCommandNames.LeaveLobby, Lobby);
        town.Until(() => helper.Last<MessagePlayerStatusesChanged>()!.Statuses.Count == 1);
        Assert.Equal("0", Statuses(helper));
        Assert.Empty(town.Errors);
    }

    [Fact]
    public void APasswordCanBeTypedOnAnyKeyboard()
    {
        owner.Send(CustomCommandNames.ChangeLobbySetting, Lobby, HostKey, new("SetupId", "Sniper"), new("Deck", """{"Roles":[2,4,7,7]}"""),
            new("HasPassword", true), new("Password", "چای۱۲"));
        town.Until(() => guest.Last<MessageLobbySettingChanged>() is not null);
        var (wrong, friend) = (town.Phone(4), town.Phone(5));
        Join(wrong, "چای21");
        Join(friend, "چای12");
        town.Clock.Run(2);
        Assert.Equal([owner.Id, helper.Id, guest.Id, friend.Id], Players(owner).Select(static player => player.UniqId));
    }

    [Fact]
    public void APasswordCannotBeGuessed()
    {
        var stranger = town.Phone(4);
        stranger.Hear<MessageJoinLobbyFailed>();
        CustomMatchErrors Try(string password)
        {
            var before = stranger.Count;
            Join(stranger, password);
            town.Until(() => stranger.Count > before && stranger.Find<NetworkTransportUdp>().GetClients().Length == 0);
            return stranger.Last<MessageJoinLobbyFailed>()!.Errors;
        }

        for (var guess = 0; guess < 10; guess++) Assert.Equal(CustomMatchErrors.JoinLobbyWrongPassword, Try($"{guess}"));
        // Now even the right one is refused for a while.
        Assert.Equal(CustomMatchErrors.JoinLobbyDuplicate, Try("گل"));
        town.Clock.Run(5);
        Join(stranger);
        town.Until(() => Players(owner).Length == 4);
    }

    [Fact]
    public void AHelperInheritsTheTable()
    {
        owner.Send(CustomCommandNames.LobbyPlayerDemote, Lobby, new("OtherUniqId", helper.Id), Key);
        owner.Send(CustomCommandNames.LobbyPlayerPromote, Lobby, new("OtherUniqId", guest.Id), Key);
        town.Until(() => Statuses(guest) is "0 2 1");
        owner.Send(CustomCommandNames.LeaveLobby, Lobby);
        town.Until(() => Statuses(guest) is "2 0");
    }

    [Fact]
    public void AnHeirCanAdmitWhoeverWasRemovedBefore()
    {
        owner.Send(CustomCommandNames.AddLobbyIgnoreId, Lobby, new("IgnoredId", "player-4"), new("IgnoredName", "مهسا"), HostKey);
        helper.Send(CustomCommandNames.LeaveLobby, Lobby);
        town.Until(() => Statuses(owner) is "0 2");
        owner.Send(CustomCommandNames.LeaveLobby, Lobby);
        town.Until(() => Statuses(guest) is "0");
        town.Clock.Run(.5);
        Assert.Equal("player-4", guest.Last<MessageLobbyIgnoredListChanged>()?.IgnoredList.Keys.Single());
    }

    [Fact]
    public void TheOwnerStartsTheMatchOnceAllAreReady()
    {
        void Start() => owner.Send(CustomCommandNames.StartMatch, Lobby, HostKey);

        owner.Send(CustomCommandNames.ChangePlayerGroup, Lobby, new("TargetUniqId", helper.Id), new("GroupName", "WatchMan"), HostKey);
        LobbyPhone[] late = [town.Phone(4), town.Phone(5)];
        foreach (var phone in late)
        {
            Join(phone);
            town.Until(() => Players(owner).Any(player => player.UniqId == phone.Id));
        }
        Start();
        town.Until(() => owner.Last<MessageMatchStartFailed>()?.ErrorCode == CustomMatchErrors.NotAllowed);
        owner.Send(CustomCommandNames.ChangeLobbySetting, Lobby, HostKey, new("SetupId", "Sniper"), new("Deck", """{"Roles":[2,4,7,7,7]}"""));
        Start();
        town.Until(() => owner.Last<MessageMatchStartFailed>()?.ErrorCode == CustomMatchErrors.PlayersAreLessThatDeckRoles);
        owner.Send(CustomCommandNames.ChangeLobbySetting, Lobby, HostKey, new("SetupId", "Sniper"), new("Deck", """{"Roles":[2,4,7,7]}"""));
        foreach (var phone in (LobbyPhone[])[helper, guest, .. late]) phone.Send(CustomCommandNames.SetReadyState, Lobby, new("ReadyState", true));
        town.Until(() => owner.Last<MessagePlayerReadyStateChanged>()!.ReadyStats.Values.All(ready => ready));
        Start();
        town.Until(() => owner.IsInMatch && helper.IsInMatch && guest.IsInMatch);

        Assert.True(town.Servers.Single().Has<MatchData>(out var match));
        Assert.Equal([owner.Id, guest.Id, late[0].Id, late[1].Id], match.UniqIds);
        Assert.Equal([helper.Id], match.WatchMenUniqIds);
        Assert.Equal((MatchType.Party, "Sniper"), (match.MatchType, match.SetupName));
        Assert.Equal("Party", guest.Match!.Data.GetData("MatchType")!.value.stringValue);
        Assert.Empty(town.Errors);
    }

    /// <summary>Decks that a changed phone could write, and the roles that the match would get.</summary>
    public static TheoryData<string, string> Wishes => new()
    {
        {
            """{"Roles":[3,2,7,7,7],"Settings":{"SpeakingHeadType":-9,"SpeakTime":2147483647,"NighPhaseTime":0,"DefenceVotePercent":1e-9,"ExitVotePercent":1e39},"Pace":0,"OffersCanBeRefused":true,"Name":"a\n\u202Eb\u0000 and whoever reads on gets lost"}""",
            "a b and whoever reads on gets : Sniper 3 2 7 7 7: 0 120 10 0.1 1, 1, True"
        },
        { """{"Roles":[18,9,2,4,-1,999,7,7],"Settings":{"SpeakTime":1,"NighPhaseTime":99,"DefenceVotePercent":0.4,"ExitVotePercent":0.5},"Pace":-3}""",
            ": Sniper 2 4 7 7: 0 10 60 0.4 0.5, 1, False" },
        { """{"Roles":[7,7,7,7,7,7,7,7,7,2,2,2,2,2,2,2],"Addons":[{"Id":"Status-Query"},{"Id":null},{}]}""",
            ": Sniper 7 7 7 7 7 7 7 7 7 2 2 2: 1 30 20 0.4 0.5, 1, False" },
        { """{"Roles":[22,24,21,20,20],"Setup":"Classic","Addons":[{"Id":"Status-Query","Setting":"x"},{"Id":"Status-Query"},{"Id":"No-Night"}]}""",
            ": Hybird 22 24 21 20 20: 1 30 20 0.4 0.5, 1, False + Status-Query" },
        { """{"Roles":[2,4,7]}""", "" }, { """{"Roles":[2,2,7,7]}""", "" }, { """{"Roles":[7,7,7,7]}""", "" }, { """{"Roles":[2,2,2,2]}""", "" },
        { """{"Roles":null}""", "" }, { "null", "" }, { "[]", "" }, { """{"Roles":[2,4,7,7],"Settings":{"SpeakTime":1e99}}""", "" },
        { new string('[', 7000), "" },
    };

    [Theory]
    [MemberData(nameof(Wishes))]
    public void InvalidMatchSettingsAreRefusedOrCorrected(string wish, string told)
    {
        var before = owner.Count;
        owner.Send(CustomCommandNames.ChangeLobbySetting, Lobby, HostKey, new("SetupId", "Sniper"), new("Deck", wish));
        town.Clock.Run(.5);
        Assert.Equal(told.Length > 0, owner.Count > before);
        if (told.Length == 0) return;
        var setting = guest.Last<MessageLobbySettingChanged>()!.LobbySetting;
        var deck = DeckInformation.Read(setting.Deck);
        var (head, speak, night, defence, exit) = deck.Settings;
        var roles = string.Join(' ', deck.Roles.Select(role => (int)role));
        var addons = string.Concat(deck.Addons.Select(addon => $" + {addon.Id}{addon.Setting}"));
        Assert.Equal(told, string.Create(System.Globalization.CultureInfo.InvariantCulture,
            $"{deck.Name}: {setting.Setup} {roles}: {head} {speak} {night} {defence} {exit}, {deck.Pace}, {deck.OffersCanBeRefused}{addons}"));
        Assert.Empty(town.Errors);
    }

    /// <summary>All members are sent together: none may be able to make the message too long to be sent.</summary>
    [Fact]
    public void LongMemberDataDoesNotBlockTheListOfMembers()
    {
        foreach (var phone in (LobbyPhone[])[helper, guest])
            foreach (var key in (string[])["Groups", "SelectedGroupId", "CharacterCustom", "VoiceChat", "Color"])
            {
                phone.Send(CustomCommandNames.ChangePlayerCustomData, Lobby, new("DataCount", 1), new("UniqId0", phone.Id), new("Key0", key),
                    new("Value0", new string('x', 32_000)));
                town.Clock.Run(.5);
            }
        guest.Send(CustomCommandNames.SendMessageToLobby, Lobby, new("Message", new string('x', 32_000)));
        var late = town.Phone(4);
        Join(late);
        town.Until(() => Players(owner).Length == 4);
        Assert.Null(owner.Last<MessageCustomLobbySendMessage>());
        Assert.Empty(town.Errors);
    }

    /// <summary>Each change by a member is sent to all the others.</summary>
    [Fact]
    public void AFloodOfChangesIsSentOnAsAFew()
    {
        var told = 0;
        town.Network.Sent.Add(datagram => told += datagram.From == town.Balancer ? datagram.Bytes.Length : 0);
        for (var round = 0; round < 30; round++)
        {
            for (var i = 0; i < 20; i++)
                guest.Send(CustomCommandNames.ChangePlayerCustomData, Lobby, new("DataCount", 1), new("UniqId0", guest.Id), new("Key0", "CharacterCustom"),
                    new("Value0", new string('x', 4000)));
            town.Clock.Run(.1);
        }
        Assert.InRange(told, 1, 3 * 35 * 4500);
        helper.Send(CustomCommandNames.SetReadyState, Lobby, new("ReadyState", true));
        town.Until(() => owner.Last<MessagePlayerReadyStateChanged>()!.ReadyStats[helper.Id]);
        Assert.Empty(town.Errors);
    }
}
