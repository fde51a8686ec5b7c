using System.Security.Cryptography.X509Certificates;

namespace Tarnwick.Services;

/// <summary>Keeps connections to players' phones, and sends them news of friends, groups and chats.</summary>
public sealed class SocialServer : Component
{
    const int LongestStatus = 300;

    /// <summary>Most connections for one player. A new one closes the oldest, whose phone may be gone.</summary>
    const int MostLines = 4;

    /// <summary>Seconds within which a new connection must show its ticket.</summary>
    const double TicketTimeout = 5;

    readonly ISociety society;
    readonly int port;
    readonly X509Certificate2? certificate;
    readonly MessageTransport transport;
    readonly Dictionary<int, Line> lines = [];
    readonly Dictionary<string, List<int>> peersOf = [];

    /// <param name="Changes">Limits how often the player changes his status.</param>
    sealed record Line(string Player, Allowance Changes);

    SocialServer(ISociety society, int port, X509Certificate2? certificate)
    {
        this.society = society;
        this.port = port;
        this.certificate = certificate;
        transport = new NetworkTransportWebSocket { Certificate = certificate };
    }

    /// <summary>Makes a process this server. It needs a process of its own, because other servers would take its connections for theirs.</summary>
    /// <param name="certificate">If set, connections are encrypted.</param>
    public static void Begin(GameProcess process, ISociety society, int port, X509Certificate2? certificate = null)
    {
        var server = new SocialServer(society, port, certificate);
        process.Run(() => process.Scenes.Kept.Add(new SceneObject("Social") { Components = [server.transport, server] }));
    }

    protected override void OnStart()
    {
        transport.OnServerConnectedEvent += peer => CloseIfSilent(peer).Detach(this);
        transport.OnServerDisconnectedEvent += Forget;
        MessageManager.SubscribeNetSerializableByPeer<MessageSocialLogin>(this, Login);
        MessageManager.SubscribeNetSerializableByPeer<MessageSocialStatus>(this, (told, peer) =>
        {
            if (!lines.TryGetValue(peer, out var line)) return;
            if (told.Details.Length <= LongestStatus && line.Changes.TryTake()) society.SetStatus(line.Player, told.Status, told.Details);
            else transport.Disconnect(peer);
        });
        // Called by threads of the web server, which belong to no process.
        var me = Process;
        society.OnNews = (player, kind, about) => me.Post(_ => Tell(player, kind, about), null);
        society.ServerAddress = (port, certificate is not null);
        if (transport.StartListening((ushort)port)) Process.Log.Info("Social", $"Port {port}");
        else Process.Quit(code: 1);
    }

    async Task CloseIfSilent(int peer)
    {
        await Wait.Seconds(TicketTimeout);
        if (!lines.ContainsKey(peer)) transport.Disconnect(peer);
    }

    void Login(MessageSocialLogin hello, int peer)
    {
        if (lines.ContainsKey(peer)) return;
        if (society.UseTicket(hello.Ticket) is not { } player)
        {
            transport.Disconnect(peer);
            return;
        }
        transport.MarkIdentified(peer);
        lines[peer] = new(player, new(atOnce: 20, TimeSpan.FromSeconds(1)));
        if (!peersOf.TryGetValue(player, out var peers)) peersOf[player] = peers = [];
        peers.Add(peer);
        if (peers.Count > MostLines) transport.Disconnect(peers[0]);
        society.PhoneConnected(player);
        MessageManager.SendPacketToTarget(new MessageSocialNews(), peer, transport.NetManager);
    }

    void Forget(int peer)
    {
        if (!lines.Remove(peer, out var line)) return;
        var peers = peersOf[line.Player];
        peers.Remove(peer);
        if (peers.Count == 0) peersOf.Remove(line.Player);
        society.PhoneDisconnected(line.Player);
    }

    void Tell(string player, string kind, string about)
    {
        foreach (var peer in peersOf.GetValueOrDefault(player, []))
            MessageManager.SendPacketToTarget(new MessageSocialNews { Kind = kind, About = about }, peer, transport.NetManager);
    }
}
