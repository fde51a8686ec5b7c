using System.Net;

namespace Tarnwick.Lobby.Balancer;

/// <summary>Owns a phone's connection to the load balancer.</summary>
public sealed class MasterWorkerClientNetwork : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<NetworkConnectionDisconnected> disconnectEvent = new();

    public required NetworkTransportUdp transport { get; init; }

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobConnectToMatchMaker job) => ConnectToServer(job));
        MasterJobManager.SubscriptJob(this, (MasterJobDisconnectFromMatchMaker _) =>
        {
            Disconnect();
        });
        transport.OnClientDisconnectedEvent += () => disconnectEvent.RaiseAndBroadcast(new(-1)).Detach(this);
        transport.OnServerDisconnectedEvent += peer => disconnectEvent.RaiseAndBroadcast(new(peer)).Detach(this);
        return Task.CompletedTask;
    }

    public override Task InactiveMasterWorker()
    {
        Disconnect();
        return Task.CompletedTask;
    }

    async Task<MasterJobConnectToMatchMakerCallback> ConnectToServer(MasterJobConnectToMatchMaker job)
    {
        PublicData.Instance.dataHandler.Add(PublicDataKeys.MatchMakerTypeConnection, (int)job.ConnectMatchType);
        var link = string.IsNullOrEmpty(job.Ip)
            ? await VellApi.GetMatchMaker(job.UniqId, $"{job.ConnectMatchType}")
            : new(true, VellErrorCode.Ok, job.Ip, [], job.Port);
        var connected = link is { Success: true, Ip.Length: > 0, Port: > 0 and <= IPEndPoint.MaxPort } && await transport.Connect(link.Ip, link.Port);
        if (connected)
            SendMessageToOrigin(new MessageConnectionData
            {
                UniqId = job.UniqId, DisplayName = job.DisplayName, DeviceId = job.DeviceId, PublicIp = job.PublicIp,
                Score = job.Score, TotalMatch = job.TotalMatch, BlackList = [.. link.BlackList.Select(static player => player.UniqueId)], Data = job.Data,
            });
        return new(connected, link.ErrorCode, link.Ip ?? "", link.Port);
    }

    /// <summary>Lets other phones connect to this one, in place of the load balancer.</summary>
    public void StartListening(int port) => transport.StartListening((ushort)port);

    public void SendMessageToOrigin(Message message) => MessageManager.SendPacket(message, transport.NetManager);

    public void Disconnect() => transport.Disconnect();
}

/// <summary>Disconnects when the load balancer asks for it.</summary>
public sealed class MasterWorkerLinkClientNetwork : MasterWorkerLink<MasterWorkerClientNetwork>
{
    protected override void OnSetup() => MessageManager.SubscribeReusable<MessageClientDisconnectData>(this, told =>
    {
        if (told.Reason == MessageClientDisconnectData.OtherWindow) MasterBroadcast.Broadcast(new SeatTakenOverEvent()).Detach(this);
        DisconnectFromServer();
    });

    public void DisconnectFromServer() => Worker.Disconnect();
}
