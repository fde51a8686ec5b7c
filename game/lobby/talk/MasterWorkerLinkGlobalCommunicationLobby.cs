namespace Tarnwick.Lobby;

/// <summary>Lets the members of a friends' table talk while they wait.</summary>
public sealed class MasterWorkerLinkGlobalCommunicationLobby : MasterWorkerLink<MasterWorkerGlobalCommunicationHud>
{
    public void JoinedLobbyCallback(JoinLobbySuccessEvent joined) => Worker.LoginAndJoinLobby(joined.LobbyId).Detach(Worker);
    public void LeavedLobbyCallback(IMasterWorkerArgs _) => Worker.LogOut().Detach(Worker);
}
