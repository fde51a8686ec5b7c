namespace Tarnwick.Services;

/// <summary>The lobbies in which players gather for their own matches.</summary>
sealed class Lobbies(Matches matches, House house)
{
    readonly List<Lobby> open = [];

    public IReadOnlyList<OpenLobby> Open => [.. open.Where(static lobby => !lobby.IsEmpty).Select(static lobby => lobby.Summary)];

    /// <summary>Phones ask for the number first, but a stranger could change his.</summary>
    static bool IsStranger(Guest guest) => guest.Account is { HasNumber: false };

    public void Create(Guest guest, CustomDynamicDataHandler data)
    {
        open.RemoveAll(Ended);
        if (guest.Room is not null || IsStranger(guest) || !LobbyData.MayLimit(guest.Data.Text("Groups"), data)
            || Lobby.Open(data, matches, house) is not { } lobby)
        {
            guest.Tell(new MessageCreateMatchFailed { UniqId = guest.UniqId });
            return;
        }
        open.Add(lobby);
        lobby.Enter(guest);
    }

    static bool Ended(Lobby lobby)
    {
        if (lobby.IsEmpty && GameProcess.Current.Has<TalkSettings>(out var talk)) talk.Rooms.Close(lobby.Id);
        return lobby.IsEmpty;
    }

    public void Join(Guest guest, CustomDynamicDataHandler data)
    {
        var id = data.Text("LobbyId");
        var lobby = open.Find(lobby => lobby.Id == id && !lobby.IsEmpty);
        var error = guest.Room is not null
            ? CustomMatchErrors.PlayerIsInLobby
            : IsStranger(guest) ? CustomMatchErrors.JoinLobbyNotAllowed
            : lobby?.WhyNot(guest, data) ?? CustomMatchErrors.CantFindLobby;
        if (error == CustomMatchErrors.None) lobby!.Enter(guest);
        else guest.Tell(new MessageJoinLobbyFailed { LobbyId = id, UniqId = guest.UniqId, Errors = error });
    }
}
