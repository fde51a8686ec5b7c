namespace Tarnwick.Services;

/// <summary>The lobbies in which players gather for matches of their own.</summary>
sealed class Lobbies(Matches matches)
{
    readonly List<Lobby> open = [];

    public IReadOnlyList<OpenLobby> Open => [.. open.Where(static lobby => !lobby.IsEmpty).Select(static lobby => lobby.Summary)];

    public void Create(Guest guest, CustomDynamicDataHandler data)
    {
        open.RemoveAll(static lobby => lobby.IsEmpty);
        if (guest.Room is not null || LobbyData.Setting(data) is not { } setting)
        {
            guest.Tell(new MessageCreateMatchFailed { UniqId = guest.UniqId });
            return;
        }
        var lobby = new Lobby(data.Text("LobbyName"), setting, LobbyData.Pairs(data), matches);
        open.Add(lobby);
        lobby.Enter(guest);
    }

    public void Join(Guest guest, CustomDynamicDataHandler data)
    {
        var id = data.Text("LobbyId");
        var lobby = open.Find(lobby => lobby.Id == id && !lobby.IsEmpty);
        var error = guest.Room is not null
            ? CustomMatchErrors.PlayerIsInLobby
            : lobby?.WhyNot(guest, data) ?? CustomMatchErrors.CantFindLobby;
        if (error == CustomMatchErrors.None) lobby!.Enter(guest);
        else guest.Tell(new MessageJoinLobbyFailed { LobbyId = id, UniqId = guest.UniqId, Errors = error });
    }
}
