using System.Security.Cryptography.X509Certificates;

namespace Tarnwick.Services;

/// <summary>Keeps a line open to every player, and tells him on it what concerns him.</summary>
public sealed class SocialServer : Component
{
    const int LongestStatus = 300;

    /// <summary>Lines that one player may have. The oldest ends for a new one: nobody may be at its other end any more.</summary>
    const int MostLines = 4;

    /// <summary>Seconds in which whoever calls must show his ticket.</summary>
    const double Patience = 5;

    readonly ISociety society;
    readonly int port;
    readonly X509Certificate2? certificate;
    readonly MessageTransport transport;
    readonly Dictionary<int, Line> lines = [];
    readonly Dictionary<string, List<int>> peersOf = [];

    /// <param name="Changes">What he shows of himself changes now and then, not all the time.</param>
    sealed record Line(string Player, Allowance Changes);

    SocialServer(ISociety society, int port, X509Certificate2? certificate) =>
        (this.society, this.port, this.certificate, transport) = (society, port, certificate, new NetworkTransportWebSocket { Certificate = certificate });

    /// <summary>Makes a process the keeper of the lines. It must be one of its own: to others, its connections would look like theirs.</summary>
    /// <param name="certificate">With one the lines are encrypted.</param>
    public static void Begin(GameProcess process, ISociety society, int port, X509Certificate2? certificate = null)
    {
        var server = new SocialServer(society, port, certificate);
        process.Run(() => process.Scenes.Kept.Add(new SceneObject("Social") { Components = [server.transport, server] }));
    }

    protected override void OnStart()
    {
        transport.OnServerConnectedEvent += peer => ShowOutTheSilent(peer).Detach(this);
        transport.OnServerDisconnectedEvent += Forget;
        MessageManager.SubscribeNetSerializableByPeer<MessageSocialLogin>(this, Login);
        MessageManager.SubscribeNetSerializableByPeer<MessageSocialStatus>(this, (told, peer) =>
        {
            if (!lines.TryGetValue(peer, out var line)) return;
            if (told.Details.Length <= LongestStatus && line.Changes.TryTake()) society.Say(line.Player, told.Status, told.Details);
            else transport.Disconnect(peer);
        });
        // The web's threads tell, and know no process.
        var me = Process;
        society.Told = (player, kind, about) => me.Post(_ => Tell(player, kind, about), null);
        society.Lines = (port, certificate is not null);
        if (transport.StartListening((ushort)port)) Process.Log.Info("Social", $"Port {port}");
        else Process.Quit(code: 1);
    }

    async Task ShowOutTheSilent(int peer)
    {
        await Wait.Seconds(Patience);
        if (!lines.ContainsKey(peer)) transport.Disconnect(peer);
    }

    void Login(MessageSocialLogin hello, int peer)
    {
        if (lines.ContainsKey(peer)) return;
        if (society.Take(hello.Ticket) is not { } player)
        {
            transport.Disconnect(peer);
            return;
        }
        transport.Know(peer);
        lines[peer] = new(player, new(atOnce: 20, TimeSpan.FromSeconds(1)));
        if (!peersOf.TryGetValue(player, out var peers)) peersOf[player] = peers = [];
        peers.Add(peer);
        if (peers.Count > MostLines) transport.Disconnect(peers[0]);
        society.Come(player);
        MessageManager.SendPacketToTarget(new MessageSocialNews(), peer, transport.NetManager);
    }

    void Forget(int peer)
    {
        if (!lines.Remove(peer, out var line)) return;
        var peers = peersOf[line.Player];
        peers.Remove(peer);
        if (peers.Count == 0) peersOf.Remove(line.Player);
        society.Go(line.Player);
    }

    void Tell(string player, string kind, string about)
    {
        foreach (var peer in peersOf.GetValueOrDefault(player, [])) MessageManager.SendPacketToTarget(new MessageSocialNews { Kind = kind, About = about }, peer, transport.NetManager);
    }
}
