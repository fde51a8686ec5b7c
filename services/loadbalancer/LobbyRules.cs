using System.Security.Cryptography;

namespace Tarnwick.Services;

/// <summary>
/// Checks the commands of a lobby's members. The sender is known by his connection. Commands that concern others need a rank, and the key that only members of
/// that rank are told.
/// </summary>
sealed class LobbyRules(Lobby lobby, Matches matches)
{
    const int MostIgnored = 100;

    readonly string key = RandomNumberGenerator.GetHexString(32, lowercase: true);

    public string KeyOf(LobbyMember member) => member.Status < LobbyStatus.Guest ? key : "";

    public void Obey(LobbyMember sender, string command, CustomDynamicDataHandler data)
    {
        if (data.Text("LobbyId") != lobby.Id) return;
        switch (command)
        {
            case CustomCommandNames.LeaveLobby:
                lobby.Remove(sender, kicked: false);
                sender.Guest!.Tell(new MessageLeaveLobbySuccess { UniqId = sender.Id, LobbyId = lobby.Id });
                break;
            case CustomCommandNames.SetReadyState:
                sender.IsReady = data.Bool("ReadyState");
                lobby.TellReadiness();
                break;
            case CustomCommandNames.SendMessageToLobby when sender.Guest!.MaySay(data.Text("Message")):
                sender.Guest.Wrote(data.Text("Message"), lobby.Guests);
                lobby.Tell(new MessageCustomLobbySendMessage
                {
                    UniqId = sender.Id, DisplayName = sender.Name, Message = data.Text("Message"),
                });
                break;
            case CustomCommandNames.ChangePlayerCustomData:
                foreach (var (id, name, value) in LobbyData.Pairs(data))
                    if (id == sender.Id) sender.Show(name, value);
                lobby.Tell(new MessageLobbyPlayerCustomDataChanged { LobbyId = lobby.Id, PlayerInfos = [sender.Info] });
                break;
            default:
                if (sender.Status < LobbyStatus.Guest && (data.Text("HostKey") == key || data.Text("PermissionKey") == key))
                    Rule(sender, command, data);
                break;
        }
    }

    void Rule(LobbyMember sender, string command, CustomDynamicDataHandler data)
    {
        switch (command)
        {
            case CustomCommandNames.KickPlayer when Below(sender, data.Text("KickId")) is { } member:
                lobby.Remove(member, kicked: true);
                member.Guest!.Tell(new MessageLeaveLobbySuccess { UniqId = member.Id, LobbyId = lobby.Id });
                member.Guest.AskToLeave().Detach(lobby.Id);
                break;
            case CustomCommandNames.ChangePlayerGroup:
                var target = data.Text("TargetUniqId");
                if ((target == sender.Id ? sender : Below(sender, target)) is { } moved) Move(moved, data.Text("GroupName"));
                break;
            case CustomCommandNames.LobbyPlayerPromote when Below(sender, data.Text("OtherUniqId")) is { } member:
                // Only the owner is above a helper, and there is only one owner.
                if (--member.Status == LobbyStatus.Owner) sender.Status = LobbyStatus.Helper;
                lobby.Tell(new MessageLobbyPlayerPromoted { LobbyId = lobby.Id, PlayerId = member.Id, Status = (int)member.Status });
                TellRanks();
                break;
            case CustomCommandNames.LobbyPlayerDemote when Below(sender, data.Text("OtherUniqId")) is { Status: LobbyStatus.Helper } member:
                member.Status = LobbyStatus.Guest;
                lobby.Tell(new MessageLobbyPlayerDemoted { LobbyId = lobby.Id, PlayerId = member.Id, Status = (int)member.Status });
                TellRanks();
                break;
            case CustomCommandNames.AddLobbyIgnoreId:
                var ignored = data.Text("IgnoredId");
                if (lobby.Find(ignored) is { } present && !sender.Outranks(present)) break;
                if (lobby.Ignored.Count < MostIgnored && ignored.Length <= MessageUserConnectionData.LongestId)
                    lobby.Ignored[ignored] = LobbyData.Short(data, "IgnoredName");
                TellIgnored();
                break;
            case CustomCommandNames.RemoveLobbyIgnoreId:
                lobby.Ignored.Remove(data.Text("IgnoredId"));
                TellIgnored();
                break;
            case CustomCommandNames.LobbyCustomDataChanged:
                foreach (var (_, name, value) in LobbyData.Table(data)) lobby.Data.Add(name, value);
                lobby.Tell(new MessageLobbyCustomDataChanged { LobbyId = lobby.Id, Data = [.. lobby.Data.data] });
                break;
            case CustomCommandNames.ChangeLobbySetting when sender.Status == LobbyStatus.Owner && MayLimit(sender.Guest!, data):
                Change(data);
                break;
            case CustomCommandNames.StartMatch when sender.Status == LobbyStatus.Owner:
                Start(sender);
                break;
        }
    }

    /// <summary>Whether the owner may reserve the lobby like this. An owner who inherited it reserved may keep it so, even if he isn't in that group.</summary>
    bool MayLimit(Guest owner, CustomDynamicDataHandler data) =>
        lobby.Setting is { HaveGroupLimit: true, TargetGroupLimit: var group } && LobbyData.Short(data, "TargetGroupLimit") == group
            || LobbyData.MayLimit(owner.Groups, data);

    /// <summary>Regulars can't be commanded.</summary>
    LobbyMember? Below(LobbyMember sender, string id) => lobby.Find(id) is { Regular: null } member && sender.Outranks(member) ? member : null;

    void Move(LobbyMember member, string group)
    {
        var places = group switch
        {
            LobbyMember.Players => lobby.Setting.MaxPlayer,
            LobbyMember.Moderators => lobby.Setting.MaxWatchMan,
            _ => 0,
        };
        if (member.Group == group || lobby.People(group) >= places) return;
        member.Group = group;
        lobby.TellAll();
    }

    void TellRanks()
    {
        lobby.TellStatuses();
        lobby.TellReadiness();
        TellIgnored();
    }

    /// <summary>Tells the removed players to everybody who may admit them again.</summary>
    public void TellIgnored()
    {
        foreach (var member in lobby.Members)
            if (member.Status < LobbyStatus.Guest)
                member.Guest!.Tell(new MessageLobbyIgnoredListChanged { LobbyId = lobby.Id, IgnoredList = lobby.Ignored });
    }

    void Change(CustomDynamicDataHandler data)
    {
        var changed = lobby.Setting with
        {
            Setup = LobbyData.Short(data, "SetupId"),
            Deck = data.Text("Deck"),
            HaveGroupLimit = data.Bool("HaveGroupLimit"),
            TargetGroupLimit = LobbyData.Short(data, "TargetGroupLimit"),
            HavePassword = data.Bool("HasPassword"),
            Password = LobbyData.Short(data, "Password"),
        };
        if (!lobby.Play(changed)) return;
        lobby.Tell(new MessageLobbySettingChanged { LobbyId = lobby.Id, LobbySetting = lobby.Setting });
        lobby.TellAll();
    }

    void Start(LobbyMember owner)
    {
        var (setting, players, moderators) = (lobby.Setting, lobby.In(LobbyMember.Players), lobby.In(LobbyMember.Moderators));
        Guest[] guests = [.. players.Select(static member => member.Guest).OfType<Guest>()];
        var error =
            guests.Length == 0 || moderators.Length < setting.MinWatchMan ? CustomMatchErrors.LobbyMinPlayersNotFill
            : players.Length < lobby.Roles ? CustomMatchErrors.PlayersAreLessThatDeckRoles
            : players.Length < setting.MinPlayer ? CustomMatchErrors.LobbyMinPlayersNotFill
            : !setting.CanStart || lobby.Members.Any(static member => !member.IsReady) ? CustomMatchErrors.NotAllowed
            : matches.IsFull ? CustomMatchErrors.AllTablesAreTaken
            : CustomMatchErrors.None;
        if (error != CustomMatchErrors.None)
        {
            owner.Guest!.Tell(new MessageMatchStartFailed { LobbyId = lobby.Id, ErrorCode = error });
            // Regulars take the free seats first, and the owner must start again: he may prefer to wait for a friend. If he knows that, his phone does it.
            if (error == CustomMatchErrors.PlayersAreLessThatDeckRoles) lobby.AskRegulars();
            return;
        }
        lobby.Tell(new MessageMatchStarted { LobbyId = lobby.Id });
        lobby.Close();
        matches.Begin(new()
        {
            // A single person among regulars gets shorter times.
            Type = setting.Type, Setup = setting.Setup, Deck = guests.Length == 1 && players.Length > 1 ? House.WithShortTimes(setting.Deck) : setting.Deck,
            MapId = setting.MapId, Players = guests, Regulars = [.. players.Select(static member => member.Regular).OfType<Regular>()],
            Moderators = [.. moderators.Select(static member => member.Guest!)],
        });
    }
}
