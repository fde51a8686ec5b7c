namespace Tarnwick.Services;

/// <summary>Brings players together: knows who is connected, and leads each to the queue, lobby or match that he asks for.</summary>
public sealed class LoadBalancer : Component
{
    readonly LoadBalancerSettings settings;
    readonly NetworkTransportUdp transport = new() { IsPatient = true };
    readonly Dictionary<int, Guest> guests = [];
    readonly Matches matches;
    readonly RandomQueue queue;
    readonly Lobbies lobbies;

    LoadBalancer(LoadBalancerSettings settings, IMatchServers servers, IRegulars regulars)
    {
        this.settings = settings;
        var house = new House(hasRegulars: settings.LongestWait > 0);
        matches = new(settings, servers, regulars, house);
        queue = new(settings, matches, house);
        lobbies = new(matches, house);
    }

    /// <summary>Makes a process the load balancer.</summary>
    public static void Begin(GameProcess process, LoadBalancerSettings settings, IMatchServers servers, IRegulars regulars)
    {
        process.FramesASecond = 30;
        var balancer = new LoadBalancer(settings, servers, regulars);
        process.Run(() => process.Scenes.Kept.Add(new SceneObject("Load balancer") { Components = [balancer.transport, balancer] }));
    }

    protected override void OnStart()
    {
        transport.OnServerConnectedEvent += AddPeer;
        transport.OnServerDisconnectedEvent += RemovePeer;
        MessageManager.SubscribeNetSerializableByPeer<MessageConnectionData>(this, Introduce);
        MessageManager.SubscribeNetSerializableByPeer<MessageReceivedCustomCommand>(this, Execute);
        Process.Ended.Add(matches.End);
        if (transport.StartListening((ushort)settings.Port)) Process.Log.Info("Load balancer", $"Port {settings.Port}");
        else Process.Quit(code: 1);
    }

    IAccounts? Accounts => Process.Has<IAccounts>(out var accounts) ? accounts : null;

    void AddPeer(int peer)
    {
        guests[peer] = new(peer, transport.NetManager);
        guests[peer].AwaitIntroduction().Detach(this);
    }

    void RemovePeer(int peer)
    {
        if (!guests.Remove(peer, out var guest)) return;
        guest.IsGone = true;
        guest.Room?.Leave(guest);
        Accounts?.SetOpenLobbies(lobbies.Open);
    }

    void Introduce(MessageConnectionData hello, int peer)
    {
        if (!guests.TryGetValue(peer, out var guest) || guest.IsKnown || guest.IsLeaving) return;
        var before = guests.Values.FirstOrDefault(other => !other.IsLeaving && other.UniqId == hello.UniqId);
        PlayerAccount? account = null;
        // With accounts, another phone of the same player may replace a connection; without, only the same phone.
        if (!Guest.HasValidIds(hello) || !(Accounts?.Knows(hello.UniqId, hello.DeviceId, out account) ?? (before is null || before.DeviceId == hello.DeviceId)))
        {
            Process.Log.Warning("Refused Guest", $"Connection {peer} is not who it claims to be.");
            guest.AskToLeave().Detach(this);
            return;
        }
        if (before is not null)
        {
            before.Room?.Leave(before);
            before.Room = null;
            before.AskToLeave(MessageClientDisconnectData.OtherWindow).Detach(this);
            transport.MarkUnidentified(before.Peer);
        }
        transport.MarkIdentified(peer);
        guest.Introduce(hello, account);
        Direct(guest);
        Accounts?.SetOpenLobbies(lobbies.Open);
    }

    void Direct(Guest guest)
    {
        var isAgent = matches.WelcomeAgent(guest);
        switch (guest.Data.Text("Type"))
        {
            // From the queue, an agent would be taken to a match and away from those that he can watch.
            case "Random" when isAgent && matches.AreRunning:
                break;
            case "Random":
                EnterQueue(guest);
                break;
            case "Custom" when guest.Data.Text("Action") == "Create":
                lobbies.Create(guest, guest.Data);
                break;
            case "Custom":
                lobbies.Join(guest, guest.Data);
                break;
            case "InProgress" or "Agent":
                matches.Join(guest, guest.Data.Text("MatchId"));
                break;
        }
        // Phones can only ask for something when they connect.
        if (guest.Room is null && !isAgent) guest.AskToLeave().Detach(this);
    }

    void EnterQueue(Guest guest)
    {
        if (guest is { Room: null, Account: not { MayQueue: false } }) queue.Enter(guest);
    }

    void Execute(MessageReceivedCustomCommand command, int peer)
    {
        if (!guests.TryGetValue(peer, out var guest) || !guest.IsKnown || guest.IsLeaving || !guest.MayAsk()) return;
        var data = new CustomDynamicDataHandler(command.Data);
        switch (command.CustomCommand)
        {
            case CustomCommandNames.CreateLobby:
                lobbies.Create(guest, data);
                break;
            case CustomCommandNames.JoinLobby:
                lobbies.Join(guest, data);
                break;
            case CustomCommandNames.JoinInProgressMatch:
                matches.Join(guest, data.Text("MatchId"));
                break;
            case CustomCommandNames.JoinRandom:
                EnterQueue(guest);
                break;
            case CustomCommandNames.RefreshInProgressMatches:
                matches.List(guest);
                break;
            default:
                guest.Room?.Execute(guest, command.CustomCommand, data);
                break;
        }
        Accounts?.SetOpenLobbies(lobbies.Open);
    }
}
