namespace Tarnwick.Services;

/// <summary>Keeps a line open to every player, and tells him on it what concerns him.</summary>
public sealed class SocialServer : Component
{
    const int LongestStatus = 300;

    /// <summary>Seconds in which whoever calls must show his ticket.</summary>
    const double Patience = 5;

    readonly ISociety society;
    readonly int port;
    readonly MessageTransport transport = new NetworkTransportWebSocket();
    readonly Dictionary<int, string> players = [];

    SocialServer(ISociety society, int port) => (this.society, this.port) = (society, port);

    /// <summary>Makes a process the keeper of the lines. It must be one of its own: to others, its connections would look like theirs.</summary>
    public static void Begin(GameProcess process, ISociety society, int port)
    {
        var server = new SocialServer(society, port);
        process.Run(() => process.Scenes.Kept.Add(new SceneObject("Social") { Components = [server.transport, server] }));
    }

    protected override void OnStart()
    {
        transport.OnServerConnectedEvent += peer => ShowOutTheSilent(peer).Detach(this);
        transport.OnServerDisconnectedEvent += peer =>
        {
            if (players.Remove(peer, out var gone)) society.Go(gone);
        };
        MessageManager.SubscribeNetSerializableByPeer<MessageSocialLogin>(this, Login);
        MessageManager.SubscribeNetSerializableByPeer<MessageSocialStatus>(this, (told, peer) =>
        {
            if (told.Details.Length <= LongestStatus && players.TryGetValue(peer, out var player)) society.Say(player, told.Status, told.Details);
        });
        // The web's threads tell, and know no process.
        var me = Process;
        society.Told = (player, kind, about) => me.Post(_ => Tell(player, kind, about), null);
        society.Port = port;
        if (transport.StartListening((ushort)port)) Process.Log.Info("Social", $"Port {port}");
        else Process.Quit(code: 1);
    }

    async Task ShowOutTheSilent(int peer)
    {
        await Wait.Seconds(Patience);
        if (!players.ContainsKey(peer)) transport.Disconnect(peer);
    }

    void Login(MessageSocialLogin hello, int peer)
    {
        if (players.ContainsKey(peer)) return;
        if (society.Take(hello.Ticket) is not { } player)
        {
            transport.Disconnect(peer);
            return;
        }
        players[peer] = player;
        society.Come(player);
        MessageManager.SendPacketToTarget(new MessageSocialNews(), peer, transport.NetManager);
    }

    void Tell(string player, string kind, string about)
    {
        foreach (var (peer, who) in players)
            if (who == player) MessageManager.SendPacketToTarget(new MessageSocialNews { Kind = kind, About = about }, peer, transport.NetManager);
    }
}
