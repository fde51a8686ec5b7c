namespace Tarnwick.Services;

/// <summary>Players who gather for their own match: who is there, and what they are told.</summary>
sealed class Lobby : IWaitingRoom
{
    readonly List<LobbyMember> members = [];
    readonly House house;
    readonly LobbyRules rules;

    /// <summary>Limits how often a player may try to join: all members are told when he does, and he could guess the password.</summary>
    readonly Allowance<string> joins = new(atOnce: 10, TimeSpan.FromSeconds(5));

    /// <summary>Seats that the owner asked for; a deck may need more.</summary>
    readonly int seats;

    Lobby(string name, int seats, Matches matches, House house)
    {
        Name = name;
        this.seats = seats;
        this.house = house;
        rules = new(this, matches);
    }

    /// <summary>Opens a lobby; null if its deck can't be played.</summary>
    public static Lobby? Open(CustomDynamicDataHandler told, Matches matches, House house)
    {
        var setting = LobbyData.Setting(told);
        var lobby = new Lobby(LobbyData.Short(told, "LobbyName"), setting.MaxPlayer, matches, house);
        if (!lobby.Play(setting)) return null;
        foreach (var (_, key, value) in LobbyData.Table(told)) lobby.Data.Add(key, value);
        return lobby;
    }

    public string Id { get; } = Guid.NewGuid().ToString("n");
    public string Name { get; }
    public LobbySetting Setting { get; private set; } = new();
    public CustomDynamicDataHandler Data { get; } = new();

    /// <summary>The number of roles in the deck.</summary>
    public int Roles { get; private set; }

    /// <summary>Players who were removed, by id and name.</summary>
    public Dictionary<string, string> Ignored { get; } = [];

    public IEnumerable<Guest> Guests => members.Select(static member => member.Guest).OfType<Guest>();

    /// <summary>Whether only regulars remain.</summary>
    public bool IsEmpty => !Guests.Any();
    public IReadOnlyList<LobbyMember> Members => members;

    public OpenLobby Summary
    {
        get
        {
            var owner = members.Find(static member => member.Status == LobbyStatus.Owner)!.Guest!;
            return new(
                Id, Name, Setting, owner.UniqId, owner.DisplayName, owner.Data.Int("MedalId"), owner.Data.Int("MedalLevel"), owner.Data.Int("Color"),
                owner.Data.Text("Groups"), owner.Data.Text("SelectedGroupId"), People(LobbyMember.Players), People(LobbyMember.Moderators));
        }
    }

    /// <summary>Sets the deck, which also decides the variant and the number of seats. False if the deck is invalid.</summary>
    public bool Play(LobbySetting setting)
    {
        if (Variants.Fit(setting.Deck, setting.Setup) is not var (setup, deck)) return false;
        Roles = deck.Roles.Length;
        Setting = setting with { Setup = setup, Deck = deck.Write(), MaxPlayer = Math.Max(Math.Max(seats, Roles), People(LobbyMember.Players)) };
        return true;
    }

    public LobbyMember? Find(string id) => members.Find(member => member.Id == id);
    public LobbyMember[] In(string group) => [.. members.Where(member => member.Group == group)];

    /// <summary>Number of a group's members in the lobby, without regulars, who always give up their seats.</summary>
    public int People(string group) => members.Count(member => member.Group == group && member.Guest is not null);

    public CustomMatchErrors WhyNot(Guest guest, CustomDynamicDataHandler data) =>
        Ignored.ContainsKey(guest.UniqId) ? CustomMatchErrors.JoinLobbyNotAllowed
        : !joins.TryTake(guest.UniqId) ? CustomMatchErrors.JoinLobbyDuplicate
        : Setting.HavePassword && !IsPassword(LobbyData.Short(data, "Password")) ? CustomMatchErrors.JoinLobbyWrongPassword
        : Setting is { HaveGroupLimit: true, TargetGroupLimit: { Length: > 0 } group } && !LobbyData.Includes(guest.Data.Text("Groups"), group)
            ? CustomMatchErrors.GroupNotValid
        : People(LobbyMember.Players) >= Setting.MaxPlayer ? CustomMatchErrors.LobbyIsFull
        : CustomMatchErrors.None;

    /// <summary>Digits of all keyboards are equal: who hears the password from a friend can't know which ones he typed.</summary>
    bool IsPassword(string told) => told.Length == Setting.Password.Length && told.Zip(Setting.Password).All(static pair =>
        pair.First == pair.Second || char.IsDigit(pair.First) && char.GetNumericValue(pair.First) == char.GetNumericValue(pair.Second));

    public void Enter(Guest guest)
    {
        guest.Room = this;
        var member = new LobbyMember(guest, IsEmpty ? LobbyStatus.Owner : LobbyStatus.Guest);
        members.Add(member);
        guest.Tell(new MessageJoinLobbySuccess { LobbyName = Name, LobbyId = Id, LobbySetting = Setting, CustomData = [.. Data.data] });
        TellAll(joined: member);
    }

    /// <summary>Fills the free seats with regulars.</summary>
    public void AskRegulars()
    {
        while (house.HasRegulars && In(LobbyMember.Players).Length < Roles)
        {
            var regular = house.Invite(members.Select(static member => member.Regular).OfType<Regular>(), Guests);
            members.Add(new(regular, house.OutfitOf(regular)));
        }
        TellAll();
    }

    public void Execute(Guest guest, string command, CustomDynamicDataHandler data)
    {
        if (Find(guest.UniqId) is { } sender) rules.Obey(sender, command, data);
    }

    public void Leave(Guest guest)
    {
        if (Find(guest.UniqId) is { } member) Remove(member, kicked: false);
    }

    public void Remove(LobbyMember member, bool kicked)
    {
        members.Remove(member);
        if (member.Guest is { } guest) guest.Room = null;
        if (IsEmpty) return;
        if (member.Status == LobbyStatus.Owner)
        {
            members.Where(static heir => heir.Guest is not null).MinBy(static heir => heir.Status)!.Status = LobbyStatus.Owner;
            rules.TellIgnored();
        }
        TellAll(left: member, kicked: kicked);
    }

    /// <summary>Empties the lobby when its match begins.</summary>
    public void Close() => members.Clear();

    public void Tell(Message message)
    {
        foreach (var guest in Guests) guest.Tell(message);
    }

    /// <summary>Tells everybody who is there now. Regulars leave if another person wants to play.</summary>
    public void TellAll(LobbyMember? joined = null, LobbyMember? left = null, bool kicked = false)
    {
        while (In(LobbyMember.Players).Length > Roles && members.FindLast(static member => member.Regular is not null) is { } regular) members.Remove(regular);
        if (GameProcess.Current.Has<TalkSettings>(out var talk)) talk.Rooms.Open(Id, Guests.Select(static guest => (guest.UniqId, guest.DisplayName)));
        TellStatuses();
        TellMembers(joined, left, kicked);
        TellReadiness();
    }

    /// <summary>Regulars aren't listed, so phones offer no commands for them.</summary>
    public void TellStatuses()
    {
        var statuses = members.Where(static member => member.Guest is not null).ToDictionary(static member => member.Id, static member => (int)member.Status);
        foreach (var member in members)
            member.Guest?.Tell(new MessagePlayerStatusesChanged { LobbyId = Id, PermissionKey = rules.KeyOf(member), Statuses = statuses });
    }

    void TellMembers(LobbyMember? joined, LobbyMember? left, bool kicked)
    {
        static Dictionary<string, string> Named(LobbyMember? member) => member is null ? [] : new() { [member.Id] = member.Name };
        LobbyPlayerGroupInfo Group(string name, int least, int most) =>
            new(name, [.. In(name).Select(static member => member.Info)], least, most);
        Tell(new MessageMatchPlayersChanged
        {
            LobbyPlayerGroupInfos =
            [
                Group(LobbyMember.Moderators, Setting.MinWatchMan, Setting.MaxWatchMan),
                Group(LobbyMember.Players, Setting.MinPlayer, Setting.MaxPlayer),
            ],
            Joined = Named(joined), Leaved = Named(left), Kick = kicked,
        });
    }

    public void TellReadiness() => Tell(new MessagePlayerReadyStateChanged
    {
        LobbyName = Id, ReadyStats = members.ToDictionary(static member => member.Id, static member => member.IsReady),
    });
}
