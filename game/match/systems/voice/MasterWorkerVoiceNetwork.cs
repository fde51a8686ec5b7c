using System.Security.Cryptography;
using System.Text;
using Tarnwick.Voice;

namespace Tarnwick.Match.Systems;

/// <summary>
/// Carries voices over a connection of their own. The server relays them by its own rooms and flags, never by what a phone claims; a phone stays connected
/// until the match is over.
/// </summary>
public sealed class MasterWorkerVoiceNetwork : MasterWorkerNetworkAsync, IMasterWorkerOwnerId, IUpdated
{
    /// <summary>For match descriptions that name no port.</summary>
    const int Port = 9051;

    /// <summary>The server's frame rate once somebody speaks: a voice waits for the next frame to be relayed.</summary>
    const int FramesASecond = 60;

    const int IdentityKeyLength = 32;

    /// <summary>This phone's voice connection is open and has sent its key.</summary>
    public readonly MasterWorkerEvent<MapPlayerUniqIdEvent> mapPlayerUniqIdEvent = new();

    IEndpoint? endpoint;
    Routine? connector;

    public required MasterWorkerCommunicationLocal communication { get; init; }

    /// <summary>The phone's microphone and loudspeaker.</summary>
    public required VoiceLine line { get; init; }

    public string OwnerId { get; set; } = "";

    /// <summary>On the server, the players' voice connections.</summary>
    public VoiceConnections? Connections { get; private set; }

    /// <summary>On the server, raised for each frame from an open microphone: player, frame number, speech.</summary>
    public event Action<string, int, byte[]>? Spoken;

    public void Update() => endpoint?.Poll();

    // The match server.

    public override async Task ServerActiveMasterWorker()
    {
        var described = (await MasterJobManager.DoJob(new GetEnvironmentDataMasterJob())).Data?.VoicePort ?? 0;
        var port = described > 0 ? described : Port;
        var opened = Process.Network().Open();
        if (!opened.Listen(port))
        {
            Process.Log.Error("Voice", $"Port {port} can't be opened: nobody will be heard.");
            return;
        }
        var connections = Connections = new(opened);
        opened.Connected += connections.Open;
        opened.Disconnected += (peer, _) => connections.Close(peer);
        opened.Received += (peer, bytes, start, length) =>
        {
            if (length == IdentityKeyLength) connections.Hear(peer, Encoding.ASCII.GetString(bytes, start, length));
        };
        new VoiceRelay(opened, AudienceOf).Passed += (speaker, number, speech) =>
        {
            Process.FramesASecond = Math.Max(Process.FramesASecond, FramesASecond);
            if (communication.Of(speaker) is { } worker) Spoken?.Invoke(worker.Entity.ControllerId, number, speech.ToArray());
        };
        Run(me => me.EachSecond(() =>
        {
            connections.CloseUnowned();
            return true;
        }));
        endpoint = opened;
    }

    VoiceAudience? AudienceOf(int peer)
    {
        if (Connections!.OwnerOf(peer) is not { } owner || communication.Of(owner) is not { IsMute: false } speaker) return null;
        return new(speaker.Entity.EntityId, Connections.Owned
            .Where(other => other.Peer != peer && communication.Of(other.Owner) is { IsDeaf: false } listener && listener.RoomName == speaker.RoomName)
            .Select(static other => other.Peer));
    }

    public override Task ServerInactiveMasterWorker() => Stop();

    // A phone.

    public override Task ClientActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (NetworkConnectionDisconnected _) => Stop());
        MasterBroadcast.SubscripBroadcast(this, (GameOveredEvent _) => Stop());
        MasterBroadcast.SubscripBroadcast(this, (EventGameOverHyBirdSynced _) => Stop());
        MasterBroadcast.SubscripBroadcast(this, (CommunicationIoSetedEvent told) =>
        {
            // A phone is told about its own player only.
            if (told.Entity.ControllerId == OwnerId) line.IsOpen = !told.Microphone;
        });
        connector = Run(StayConnected);
        return Task.CompletedTask;
    }

    async Task StayConnected(Routine me)
    {
        var data = PublicData.Instance.dataHandler;
        var ip = data.GetValue(PublicDataKeys.Ip, out var told) ? told.stringValue : "127.0.0.1";
        var port = data.GetValue(PublicDataKeys.VoicePort, out told) && told.intValue > 0 ? told.intValue : Port;
        var opened = endpoint = Process.Network().Open();
        var isGone = true;
        opened.Disconnected += (_, _) => isGone = true;
        opened.Connected += _ => SendKey(opened);
        // The server accepts a claim to a voice connection only from a player whom it knows.
        await me.Until(() => OwnerId.Length > 0);
        while (true)
        {
            if (isGone) opened.Connect(ip, port);
            isGone = false;
            await me.Seconds(2);
        }
    }

    void SendKey(IEndpoint opened)
    {
        var word = RandomNumberGenerator.GetHexString(IdentityKeyLength);
        opened.Send(0, Encoding.ASCII.GetBytes(word));
        mapPlayerUniqIdEvent.Raise(new(word, OwnerId));
        line.Begin(opened);
    }

    public override Task ClientInactiveMasterWorker() => Stop();

    // Server and phone.

    Task Stop()
    {
        connector?.Stop();
        line.End();
        endpoint?.Stop();
        endpoint = null;
        return Task.CompletedTask;
    }
}

/// <summary>Sends the key of a phone's voice connection over the match's own connection, which proves whose it is.</summary>
public sealed class MasterWorkerLinkVoiceNetwork : MasterWorkerLink<MasterWorkerVoiceNetwork>
{
    public required MasterWorkerNetworkManager network { get; init; }

    protected override void OnSetup()
    {
        if (!Worker.IsServer) return;
        MessageManager.SubscribeNetSerializableByPeer<MessageMapPlayerUniqId>(this, (message, peer) =>
        {
            if (network.LinesHandler.FindPlayerLine(peer)?.OwnerId == message.UniqId) Worker.Connections?.Claim(message.UniqId, message.CommunicationId, peer);
        });
        MasterBroadcast.SubscripBroadcast(this, (NetworkAfterConnectionDisconnected gone) => { Worker.Connections?.Leave(gone.Peer); });
    }

    public void MapPlayerUniqIdCallback(MapPlayerUniqIdEvent told) =>
        network.LinesHandler.SendToGlobal(new MessageMapPlayerUniqId { CommunicationId = told.CommunicationId, UniqId = told.UniqId });
}
