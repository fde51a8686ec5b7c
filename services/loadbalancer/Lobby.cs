namespace Tarnwick.Services;

/// <summary>Players who gather for a match of their own: who is there, and what they are told.</summary>
sealed class Lobby : IWaitingRoom
{
    readonly List<LobbyMember> members = [];
    readonly LobbyRules rules;
    readonly Variants variants;

    /// <summary>As many as whoever opened it wanted; a deck may need more.</summary>
    readonly int seats;

    Lobby(string name, int seats, Matches matches, Variants variants) => (Name, this.seats, this.variants, rules) = (name, seats, variants, new(this, matches));

    /// <summary>Null when what it is to play can't be played.</summary>
    public static Lobby? Open(CustomDynamicDataHandler told, Matches matches, Variants variants)
    {
        var setting = LobbyData.Setting(told);
        var lobby = new Lobby(LobbyData.Short(told, "LobbyName"), setting.MaxPlayer, matches, variants);
        if (!lobby.Play(setting)) return null;
        foreach (var (_, key, value) in LobbyData.Table(told)) lobby.Data.Add(key, value);
        return lobby;
    }

    public string Id { get; } = Guid.NewGuid().ToString("n");
    public string Name { get; }
    public LobbySetting Setting { get; private set; } = new();
    public CustomDynamicDataHandler Data { get; } = new();

    /// <summary>Who may not come in, by id and name.</summary>
    public Dictionary<string, string> Ignored { get; } = [];

    public bool IsEmpty => members.Count == 0;
    public IReadOnlyList<LobbyMember> Members => members;

    public OpenLobby Summary
    {
        get
        {
            var owner = members.Find(static member => member.Status == LobbyStatus.Owner)!.Guest;
            return new(
                Id, Name, Setting, owner.UniqId, owner.DisplayName, owner.Data.Int("MedalId"), owner.Data.Int("MedalLevel"), owner.Data.Int("Color"),
                owner.Data.Text("Groups"), owner.Data.Text("SelectedGroupId"), In(LobbyMember.Players).Length, In(LobbyMember.Moderators).Length);
        }
    }

    /// <summary>A deck brings along the variant that deals its roles, and a seat for each of them. False when it is none.</summary>
    public bool Play(LobbySetting setting)
    {
        if (variants.Fit(setting.Deck, setting.Setup) is not var (setup, deck)) return false;
        Setting = setting with { Setup = setup, Deck = deck.Write(), MaxPlayer = Math.Max(Math.Max(seats, deck.Roles.Length), In(LobbyMember.Players).Length) };
        return true;
    }

    public LobbyMember? Find(string id) => members.Find(member => member.Id == id);
    public LobbyMember[] In(string group) => [.. members.Where(member => member.Group == group)];

    public CustomMatchErrors WhyNot(Guest guest, CustomDynamicDataHandler data) =>
        Ignored.ContainsKey(guest.UniqId) ? CustomMatchErrors.JoinLobbyNotAllowed
        : Setting.HavePassword && data.Text("Password") != Setting.Password ? CustomMatchErrors.JoinLobbyWrongPassword
        : Setting is { HaveGroupLimit: true, TargetGroupLimit: { Length: > 0 } group } && !LobbyData.Lists(guest.Data.Text("Groups"), group)
            ? CustomMatchErrors.GroupNotValid
        : In(LobbyMember.Players).Length >= Setting.MaxPlayer ? CustomMatchErrors.LobbyIsFull
        : CustomMatchErrors.None;

    public void Enter(Guest guest)
    {
        guest.Room = this;
        members.Add(new(guest, IsEmpty ? LobbyStatus.Owner : LobbyStatus.Guest));
        guest.Tell(new MessageJoinLobbySuccess { LobbyName = Name, LobbyId = Id, LobbySetting = Setting, CustomData = [.. Data.data] });
        TellAll(joined: guest);
    }

    public void Obey(Guest guest, string command, CustomDynamicDataHandler data)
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
        member.Guest.Room = null;
        if (IsEmpty) return;
        if (member.Status == LobbyStatus.Owner) members.MinBy(static heir => heir.Status)!.Status = LobbyStatus.Owner;
        TellAll(left: member.Guest, kicked: kicked);
    }

    /// <summary>All go to their match.</summary>
    public void Close() => members.Clear();

    public void Tell(Message message)
    {
        foreach (var member in members) member.Guest.Tell(message);
    }

    /// <summary>Tells all who is there now.</summary>
    public void TellAll(Guest? joined = null, Guest? left = null, bool kicked = false)
    {
        if (GameProcess.Current.Has<TalkSettings>(out var talk)) talk.Rooms.Open(Id, members.Select(static member => member.Id));
        TellStatuses();
        TellMembers(joined, left, kicked);
        TellReadiness();
    }

    public void TellStatuses()
    {
        var statuses = members.ToDictionary(static member => member.Id, static member => (int)member.Status);
        foreach (var member in members)
            member.Guest.Tell(new MessagePlayerStatusesChanged { LobbyId = Id, PermissionKey = rules.KeyOf(member), Statuses = statuses });
    }

    void TellMembers(Guest? joined, Guest? left, bool kicked)
    {
        static Dictionary<string, string> Named(Guest? guest) => guest is null ? [] : new() { [guest.UniqId] = guest.DisplayName };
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
